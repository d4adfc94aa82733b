import {router} from 'expo-router';

/** Shows another tab in place of the open one. The browser's own back button leads to the one before, not out of the app. */
export function switchTab(path: string) {
  window.history.pushState(null, '', window.location.href);
  router.replace(path);
}
