import {StyleSheet, Text, View} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {Toggle} from './Toggle';

interface Props {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
}

/** A line of a form that is on or off. */
export function SwitchRow({label, value, onChange}: Props) {
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      <Toggle accessibilityLabel={label} value={value} onValueChange={onChange} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12, minHeight: 44},
  label: {flex: 1, fontFamily: Font.semibold, fontSize: 15, color: color.text},
});
