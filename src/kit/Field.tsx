import {useRef} from 'react';
import {StyleSheet, TextInput, type TextInputProps} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {useFocusedField} from './FormScroll';

type Passed = 'placeholder' | 'multiline' | 'keyboardType' | 'maxLength' | 'autoFocus' | 'autoCapitalize';

interface Props extends Pick<TextInputProps, Passed> {
  value: string;
  onChange: (text: string) => void;
  /** Names it where the placeholder doesn't. */
  label?: string;
  /** The colour of the cursor. */
  accent?: string;
}

/** A text field. Two in one row share it. */
export function Field({value, onChange, accent = color.accent, multiline, label, ...props}: Props) {
  const field = useRef<TextInput>(null);
  const tellForm = useFocusedField();
  return (
    <TextInput
      {...props}
      ref={field}
      value={value}
      onChangeText={onChange}
      accessibilityLabel={label ?? props.placeholder}
      placeholderTextColor="rgba(255,255,255,0.42)"
      selectionColor={accent}
      cursorColor={accent}
      multiline={multiline}
      onFocus={() => tellForm(field)}
      onBlur={() => tellForm(null)}
      style={[styles.field, multiline && styles.tall]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    flexGrow: 1,
    flexBasis: 0,
    minWidth: 0,
    minHeight: 48,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.18)',
    backgroundColor: 'rgba(255,255,255,0.06)',
    fontFamily: Font.medium,
    fontSize: 15,
    color: '#FFFFFF',
  },
  tall: {flexBasis: 'auto', minHeight: 96, paddingTop: 13, paddingBottom: 13, textAlignVertical: 'top'},
});
