import {type Href, router} from 'expo-router';
import {openTab} from './openTab';

/** Shows a tab in place of a screen that only leads there. A browser's back button doesn't meet that screen again. */
export function redirectToTab(tab: Href): void {
  if (router.canDismiss()) openTab(tab);
  else router.replace(tab);
}
