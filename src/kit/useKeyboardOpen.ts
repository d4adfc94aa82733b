import {useSyncExternalStore} from 'react';
import {Keyboard} from 'react-native';

function subscribe(changed: () => void) {
  const shown = Keyboard.addListener('keyboardDidShow', changed);
  const hidden = Keyboard.addListener('keyboardDidHide', changed);
  return () => {
    shown.remove();
    hidden.remove();
  };
}
const isOpen = () => Keyboard.isVisible();

/** Whether the keyboard takes its part of the screen, so that what can be done without gives way to the rest. */
export const useKeyboardOpen = (): boolean => useSyncExternalStore(subscribe, isOpen, isOpen);
