import {type Href, router} from 'expo-router';
import {goBackTo} from './browserBack.web';

/**
 * Leaves a screen: back to where the member came from, or to `parent` when a link opened the screen. If the link was followed
 * from there, the browser goes back to it: put in this screen's place, the next step back would show the same page again.
 */
export function goBack(parent: Href = '/'): void {
  if (router.canGoBack()) router.back();
  else if (!goBackTo(String(parent))) router.replace(parent);
}
