import {TextInput, type TextInputProps} from 'react-native';
import {A} from './A';
import {adminStyles} from './adminStyles';

type Props = TextInputProps & {value: string; onChangeText: (text: string) => void};

/** A field of an operators' form. Its placeholder names it, unless it has a label of its own. */
export function TextField({style, maxLength, onChangeText, ...props}: Props) {
  return (
    <TextInput
      accessibilityLabel={props.placeholder}
      {...props}
      onChangeText={text => onChangeText(maxLength ? text.slice(0, maxLength) : text)} // pasted text, too, keeps its beginning
      placeholderTextColor={A.faint}
      style={[adminStyles.input, props.multiline && adminStyles.inputMulti, style]}
    />
  );
}
