import {type Href, router} from 'expo-router';

/**
 * Closes every screen that lies over the tabs and shows this one in place of the open one. The browser's own back button
 * leads to the one before, not out of the app.
 */
export function openTab(tab: Href): void {
  window.history.pushState(null, '', window.location.href);
  if (router.canDismiss()) router.dismissAll();
  router.replace(tab);
}
