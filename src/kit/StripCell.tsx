import {StyleSheet, Text} from 'react-native';
import {Font} from './Font';
import {P} from './P';
import {Pressable} from './Pressable';

/** What a `Strip` of these cells is told. */
export const CELL_WIDTH = 66;

interface Props {
  selected: boolean;
  disabled?: boolean;
  onPress: () => void;
  /** In one or more lines. */
  children: string;
}

/** One of the choices of a `Strip`, in the colours of `P`. */
export function StripCell({selected, disabled, onPress, children}: Props) {
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityState={{checked: selected, selected, disabled}}
      disabled={disabled}
      style={[styles.cell, selected && styles.on, disabled && styles.disabled]}
      onPress={onPress}
    >
      <Text style={[styles.text, selected && styles.textOn]}>{children}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  cell: {
    width: CELL_WIDTH,
    minHeight: 42,
    justifyContent: 'center',
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: P.line,
    backgroundColor: P.card,
  },
  on: {borderColor: P.lime, backgroundColor: P.lime},
  disabled: {opacity: 0.3},
  text: {fontFamily: Font.semibold, fontSize: 14, lineHeight: 20, color: P.text, textAlign: 'center'},
  textOn: {color: P.limeText},
});
