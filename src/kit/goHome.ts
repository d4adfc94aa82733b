import {router} from 'expo-router';

/** Closes every screen that lies over the tabs and shows the feed. */
export function goHome(): void {
  if (router.canDismiss()) router.dismissAll();
  router.navigate('/');
}
