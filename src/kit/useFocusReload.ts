import {useFocusEffect} from 'expo-router';
import {useCallback} from 'react';
import {onAppRefresh} from './appRefresh';

/** Loads again each time the member comes to this screen, also back from one that was opened on top of it, or pulls it down. */
export function useFocusReload(refetch: (options: {cancelRefetch: boolean}) => unknown) {
  useFocusEffect(
    useCallback(() => {
      refetch({cancelRefetch: false}); // the first load may still run
      return onAppRefresh(() => refetch({cancelRefetch: true}));
    }, [refetch]),
  );
}
