import {type Href, router} from 'expo-router';

/** Closes every screen that lies over the tabs and shows this one in place of the open one. */
export function openTab(tab: Href): void {
  if (router.canDismiss()) router.dismissAll();
  router.replace(tab);
}
