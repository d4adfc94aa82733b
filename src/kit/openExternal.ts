import {Linking} from 'react-native';

/** Hands an address to the phone: a web page, a map, a number to call. One that nothing can open stays without effect. */
export const openExternal = (url: string): void => {
  Linking.openURL(url).catch(() => {});
};
