import {useIsFocused} from 'expo-router';
import {useSyncExternalStore} from 'react';
import {AppState} from 'react-native';

function subscribe(changed: () => void) {
  const listener = AppState.addEventListener('change', changed);
  return () => listener.remove();
}
const inFront = () => AppState.currentState === 'active';

/** Whether the member has this screen before them: no other one lies over it, and the app is in the foreground. */
export function useWatched(): boolean {
  const isFocused = useIsFocused();
  const isInFront = useSyncExternalStore(subscribe, inFront, inFront);
  return isFocused && isInFront;
}
