import {useSyncExternalStore} from 'react';
import {Dimensions} from 'react-native';

/** A browser's own bars take less than this, in points, and every keyboard more. */
const LEAST = 150;
/** A keyboard goes a little later than the focus. */
const CLOSES_MS = 500;

/** The window without a keyboard. */
let whole = Dimensions.get('window');
let open = false;
const isOpen = () => open;

/** No browser tells of its keyboard, but its window gets lower while somebody types. */
function look() {
  const now = Dimensions.get('window');
  const typing = document.activeElement?.matches('input, textarea');
  if (!typing || now.width !== whole.width || now.height > whole.height) whole = now;
  open = whole.height - now.height > LEAST;
}

function subscribe(changed: () => void) {
  function lookAgain() {
    look();
    changed();
  }
  const lookLater = () => setTimeout(lookAgain, CLOSES_MS);
  look();
  const resizes = Dimensions.addEventListener('change', lookAgain);
  document.addEventListener('focusout', lookLater);
  return () => {
    resizes.remove();
    document.removeEventListener('focusout', lookLater);
  };
}

export const useKeyboardOpen = (): boolean => useSyncExternalStore(subscribe, isOpen, isOpen);
