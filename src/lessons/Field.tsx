import {useRef} from 'react';
import {StyleSheet, Text, TextInput, type TextInputProps} from 'react-native';
import {Font} from '@/kit/Font';
import {useFocusedField} from '@/kit/FormScroll';
import {SKY} from './lessons';

interface Props extends Pick<TextInputProps, 'placeholder' | 'multiline' | 'keyboardType' | 'maxLength'> {
  value: string;
  onChange: (text: string) => void;
  /** The colour of the cursor. */
  accent?: string;
}

/** A text field. Two in one row share it. */
export function Field({value, onChange, accent = SKY, multiline, ...props}: Props) {
  const field = useRef<TextInput>(null);
  const tellForm = useFocusedField();
  return (
    <TextInput
      {...props}
      ref={field}
      value={value}
      onChangeText={onChange}
      accessibilityLabel={props.placeholder}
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

/** Stands above a group of inputs, in capitals. */
export function Label({children}: {children: string}) {
  return <Text style={styles.label}>{children}</Text>;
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
  label: {marginTop: 8, fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1.4, color: SKY},
});
