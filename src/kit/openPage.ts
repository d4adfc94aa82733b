import {type Href, router} from 'expo-router';
import {openTab} from './openTab';

export const TAB_PATHS = ['/', '/explore', '/matches', '/profile'] as const;

/**
 * Follows an address that may be a tab's: that one is shown in its place, any other page above the open one, unless it is the
 * open one.
 */
export function openPage(address: Href): void {
  const [path] = String(address).split('?');
  if (TAB_PATHS.some(tab => tab === path)) openTab(address);
  else router.navigate(address);
}
