import {Redirect, useLocalSearchParams} from 'expo-router';
import {ComingSoonScreen} from '@/kit/ComingSoonScreen';

/** The region map; asked for a match it leads on to the matches tab, which needs no map. */
export function MapSelectionScreen() {
  const {mode} = useLocalSearchParams<{mode?: string}>();
  return mode === 'match' ? <Redirect href="/matches" /> : <ComingSoonScreen />;
}
