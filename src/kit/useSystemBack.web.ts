import {useFocusEffect} from 'expo-router';
import {useCallback, useEffect, useRef} from 'react';
import {type Leavable, leaveFirst, settle} from './browserBack.web';

/**
 * While this screen is in front, the browser's back button does `onBack`; without one it leaves the screen. `steps` says how
 * often the button may be pressed until the screen is left, as on the pages of a form.
 */
export function useSystemBack(onBack?: () => void, steps = 1): void {
  const leavable = useRef<Leavable>({back: () => {}, steps});
  const takesBack = onBack !== undefined;
  useEffect(() => {
    leavable.current.back = () => onBack?.();
  }, [onBack]);
  useEffect(() => {
    leavable.current.steps = steps;
    settle();
  }, [steps]);
  useFocusEffect(useCallback(() => (takesBack ? leaveFirst(leavable.current) : undefined), [takesBack]));
}
