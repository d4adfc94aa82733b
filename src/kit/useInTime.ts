import {useFocusEffect} from 'expo-router';
import {useCallback, useState} from 'react';

const PATIENCE = 1000;

/**
 * What stands above a screen's content, such as a strip that loads by itself. The first picture waits for it, a second at
 * most. What comes later stays out until the next visit: it would push the content away under the member's finger.
 */
export function useInTime(known: boolean): 'waiting' | 'shown' | 'late' {
  const [late, setLate] = useState(false);
  const [over, setOver] = useState(false);
  if (over && !known && !late) setLate(true);
  useFocusEffect(
    useCallback(() => {
      setLate(false);
      const timer = setTimeout(() => setOver(true), PATIENCE);
      return () => clearTimeout(timer);
    }, []),
  );
  return late ? 'late' : known ? 'shown' : 'waiting';
}
