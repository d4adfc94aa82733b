import {useFocusEffect} from 'expo-router';
import {useCallback} from 'react';

/** Loads again each time the member comes to this screen, also back from one that was opened on top of it. */
export function useFocusReload(refetch: (options: {cancelRefetch: boolean}) => unknown) {
  useFocusEffect(
    useCallback(() => {
      refetch({cancelRefetch: false}); // the first load may still run
    }, [refetch]),
  );
}
