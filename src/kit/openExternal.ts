import {Linking} from 'react-native';

/** What a member typed as a web page's address, as one that opens a web page and nothing else: no app, no script. */
export const webAddress = (typed: string): string => (/^https?:\/\//i.test(typed) ? typed : `https://${typed}`);

/** Hands an address to the phone: a web page, a map, a number to call. One that nothing can open stays without effect. */
export const openExternal = (url: string): void => {
  Linking.openURL(url).catch(() => {});
};
