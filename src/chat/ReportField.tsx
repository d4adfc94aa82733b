import {useRef} from 'react';
import {StyleSheet, Text, TextInput} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {useFocusedField} from '@/kit/FormScroll';

const LONGEST = 2000;

interface Props {
  value: string;
  onChangeText: (text: string) => void;
  placeholder: string;
}

/** The large text field of the report form, with a count of what was typed. */
export function ReportField({value, ...props}: Props) {
  const field = useRef<TextInput>(null);
  const tellForm = useFocusedField();
  return (
    <>
      <TextInput
        {...props}
        ref={field}
        value={value}
        multiline
        maxLength={LONGEST}
        accessibilityLabel="Mesajın"
        placeholderTextColor={color.faint}
        cursorColor={color.accent}
        selectionColor={color.accent}
        onFocus={() => tellForm(field)}
        onBlur={() => tellForm(null)}
        style={styles.input}
      />
      <Text style={styles.count}>{`${value.length}/${LONGEST}`}</Text>
    </>
  );
}

const styles = StyleSheet.create({
  input: {
    minHeight: 150,
    padding: 16,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.card,
    fontFamily: Font.regular,
    fontSize: 16,
    lineHeight: 22,
    color: color.text,
    textAlignVertical: 'top',
  },
  count: {alignSelf: 'flex-end', fontFamily: Font.regular, fontSize: 12.5, color: color.faint, marginTop: 6},
});
