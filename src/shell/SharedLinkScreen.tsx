import {Redirect, useLocalSearchParams} from 'expo-router';
import {redirectSystemPath} from './redirectSystemPath';

/** A shared link in a browser, "/ilan/?id=…". A phone turns it into a route before the app opens. */
export function SharedLinkScreen() {
  const values = new URLSearchParams(useLocalSearchParams() as Record<string, string>);
  return <Redirect href={redirectSystemPath({path: `/ilan/?${values}`, initial: true})} />;
}
