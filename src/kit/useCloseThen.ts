import {useRef} from 'react';

/** By then a sheet is gone, also where the system doesn't say so. */
const CLOSED_AFTER_MS = 250;

/**
 * For what a sheet opens in its place: two sheets, or a sheet and an alert, don't bear each other. `closeThen` closes the
 * sheet and runs the action once it is gone; give the sheet `onDismiss`.
 */
export function useCloseThen(close: () => void) {
  const pending = useRef<(() => void) | null>(null);

  function onDismiss() {
    const action = pending.current;
    pending.current = null;
    action?.();
  }
  function closeThen(action: () => void) {
    pending.current = action;
    close();
    setTimeout(onDismiss, CLOSED_AFTER_MS);
  }
  return {closeThen, onDismiss};
}
