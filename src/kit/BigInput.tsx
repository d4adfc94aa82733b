import {type Ref, useImperativeHandle, useRef, useState} from 'react';
import {StyleSheet, TextInput, type TextInputProps} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {useFocusedField} from './FormScroll';

interface Props extends TextInputProps {
  /** For the one answer of a page. */
  big?: boolean;
  ref?: Ref<TextInput>;
}

/** A large text field on a thin line, which lights up while it is typed in. */
export function BigInput({big = false, ref, style, onFocus, onBlur, ...props}: Props) {
  const field = useRef<TextInput>(null);
  useImperativeHandle(ref, () => field.current as TextInput);
  const [focused, setFocused] = useState(false);
  const tellForm = useFocusedField();
  return (
    <TextInput
      placeholderTextColor="rgba(255,255,255,0.3)"
      cursorColor={color.accent}
      selectionColor={color.accent}
      // A caller who listens moves the focus on; a refused answer keeps the keyboard.
      blurOnSubmit={!props.onSubmitEditing}
      {...props}
      ref={field}
      onFocus={event => {
        setFocused(true);
        tellForm(field);
        onFocus?.(event);
      }}
      onBlur={event => {
        setFocused(false);
        tellForm(null);
        onBlur?.(event);
      }}
      style={[styles.input, big && styles.big, fitted(props.value, big), focused && styles.focused, style]}
    />
  );
}

/** Long answers get smaller type, so that a wrong letter in an address can be seen. */
function fitted(text = '', big = false) {
  const [size, room, smallest] = big ? [44, 13, 18] : [26, 20, 16];
  return text.length > room && {fontSize: Math.max(smallest, Math.floor((size * room) / text.length))};
}

const styles = StyleSheet.create({
  input: {
    minHeight: 52,
    paddingVertical: 8,
    paddingHorizontal: 0,
    fontFamily: Font.extrabold,
    fontSize: 26,
    color: color.text,
    borderBottomWidth: 1.5,
    borderBottomColor: 'rgba(255,255,255,0.22)',
    outlineWidth: 0, // the line shows the focus, in a browser too
  },
  big: {minHeight: 72, fontFamily: Font.displayBlack, fontSize: 44, lineHeight: 60},
  focused: {borderBottomColor: color.accent},
});
