import {useRef} from 'react';
import {Platform} from 'react-native';

/** By then a sheet is gone, also where the system doesn't say so. In browsers fading alone takes 250 ms. */
const CLOSED_AFTER_MS = Platform.OS === 'web' ? 350 : 250;

/**
 * For what a sheet opens in its place: two sheets, or a sheet and an alert, don't bear each other. `closeThen` closes the
 * sheet and runs the action once it is gone; give the sheet `onDismiss`.
 */
export function useCloseThen(close: () => void) {
  const pending = useRef<(() => void) | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  function onDismiss() {
    clearTimeout(timer.current); // or it would call the next action before its sheet is gone
    const action = pending.current;
    pending.current = null;
    action?.();
  }
  function closeThen(action: () => void) {
    pending.current = action;
    close();
    timer.current = setTimeout(onDismiss, CLOSED_AFTER_MS);
  }
  return {closeThen, onDismiss};
}
