import {useFocusEffect} from 'expo-router';
import {useCallback} from 'react';
import {AppState} from 'react-native';
import {onAppRefresh} from './appRefresh';

/**
 * Loads again each time the member comes to this screen, also back from one that was opened on top of it or from another app, or
 * pulls it down.
 */
export function useFocusReload(refetch: (options: {cancelRefetch: boolean}) => unknown) {
  useFocusEffect(
    useCallback(() => {
      refetch({cancelRefetch: false}); // the first load may still run
      const stopPulls = onAppRefresh(() => refetch({cancelRefetch: true}));
      const foreground = AppState.addEventListener('change', state => {
        if (state === 'active') refetch({cancelRefetch: true});
      });
      return () => {
        stopPulls();
        foreground.remove();
      };
    }, [refetch]),
  );
}
