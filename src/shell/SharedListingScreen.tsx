import {Redirect, useLocalSearchParams} from 'expo-router';

/** A shared match listing opens the matches tab, by way of the region map. */
export function SharedListingScreen() {
  const {id = ''} = useLocalSearchParams<{id?: string}>();
  return <Redirect href={`/map-selection?mode=match&post=${encodeURIComponent(id)}`} />;
}
