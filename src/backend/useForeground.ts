import {useEffect, useEffectEvent} from 'react';
import {AppState} from 'react-native';

/** Runs `onReturn` each time the app comes back to the foreground. */
export function useForeground(onReturn: () => unknown) {
  const returned = useEffectEvent(() => void onReturn());
  useEffect(() => {
    const listener = AppState.addEventListener('change', state => {
      if (state === 'active') returned();
    });
    return () => listener.remove();
  }, []);
}
