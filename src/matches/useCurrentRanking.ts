import {useFocusEffect} from 'expo-router';
import {useCallback} from 'react';
import {queryClient} from '@/backend/queryClient';

/** For screens that show places: everybody's points are read again each time the member comes there, unless that has just been. */
export function useCurrentRanking() {
  useFocusEffect(
    useCallback(() => {
      for (const queryKey of [['players'], ['rating-history', 'week']]) {
        // The first load may still run
        queryClient.refetchQueries({queryKey, type: 'active', stale: true}, {cancelRefetch: false});
      }
    }, []),
  );
}
