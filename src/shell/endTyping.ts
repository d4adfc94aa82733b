import {AppState, Keyboard, TextInput} from 'react-native';

// The back key of an Android phone hides the keyboard and leaves the focus in the field, which goes on as if typed in.

/** A field that takes the focus in a new window hides the keyboard for so long at most. */
const COMES_BACK_MS = 400;

let ending: ReturnType<typeof setTimeout> | undefined;

Keyboard.addListener('keyboardDidHide', () => {
  const field = TextInput.State.currentlyFocusedInput();
  clearTimeout(ending);
  ending = setTimeout(() => {
    if (!Keyboard.isVisible() && TextInput.State.currentlyFocusedInput() === field) field?.blur();
  }, COMES_BACK_MS);
});
// Whoever looks something up in another app goes on typing afterwards.
AppState.addEventListener('change', () => clearTimeout(ending));
