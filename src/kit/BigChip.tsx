import {StyleSheet, Text} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {Pressable} from './Pressable';

interface Props {
  label: string;
  selected: boolean;
  onPress: () => void;
}

/** One of a few short answers. */
export function BigChip({label, selected, onPress}: Props) {
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityState={{selected, checked: selected}}
      onPress={onPress}
      style={({pressed}) => [styles.chip, selected && styles.on, pressed && styles.pressed]}
    >
      <Text style={[styles.text, selected && styles.textOn]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 21,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.2)',
    backgroundColor: color.fill,
  },
  on: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.14)'},
  pressed: {transform: [{scale: 0.96}]},
  text: {fontFamily: Font.semibold, fontSize: 15, color: color.text},
  textOn: {fontFamily: Font.bold, color: color.accent},
});
