import {type Ref, useState} from 'react';
import {StyleSheet, TextInput, type TextInputProps} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';

interface Props extends TextInputProps {
  /** For the one answer of a page. */
  big?: boolean;
  ref?: Ref<TextInput>;
}

/** A large text field on a thin line, which lights up while it is typed in. */
export function BigInput({big = false, style, onFocus, onBlur, ...props}: Props) {
  const [focused, setFocused] = useState(false);
  return (
    <TextInput
      placeholderTextColor="rgba(255,255,255,0.3)"
      cursorColor={color.accent}
      selectionColor={color.accent}
      // The caller moves the focus on; a refused answer keeps the keyboard.
      blurOnSubmit={false}
      {...props}
      onFocus={event => {
        setFocused(true);
        onFocus?.(event);
      }}
      onBlur={event => {
        setFocused(false);
        onBlur?.(event);
      }}
      style={[styles.input, big && styles.big, fitted(props.value, big), focused && styles.focused, style]}
    />
  );
}

/** Long answers get smaller type, so that a wrong letter in an address can be seen. */
function fitted(text = '', big = false) {
  const [size, room, smallest] = big ? [44, 13, 28] : [26, 20, 17];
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
    // The line shows the focus, in a browser too.
    ...({outlineStyle: 'none'} as object),
  },
  big: {minHeight: 72, fontFamily: Font.displayBlack, fontSize: 44},
  focused: {borderBottomColor: color.accent},
});
