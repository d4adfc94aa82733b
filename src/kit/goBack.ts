import {type Href, router} from 'expo-router';

/** Leaves a screen: back to where the member came from, or to `parent` when a link opened the screen. */
export function goBack(parent: Href = '/'): void {
  if (router.canGoBack()) router.back();
  else router.replace(parent);
}
