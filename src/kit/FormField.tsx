import type {PropsWithChildren} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from './color';
import {Font} from './Font';

interface Props {
  label: string;
  /** At the right of the label. */
  value?: string;
  help?: string;
}

/** One question of a form, with what its answer means. */
export function FormField({label, value, help, children}: PropsWithChildren<Props>) {
  return (
    <View style={styles.field}>
      <View style={styles.head}>
        <Text style={styles.label}>{label}</Text>
        {value && <Text style={styles.value}>{value}</Text>}
      </View>
      {children}
      {help && <Text style={styles.help}>{help}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  field: {gap: 9},
  head: {flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 12},
  label: {fontFamily: Font.bold, fontSize: 15.5, color: color.text},
  value: {flexShrink: 1, fontFamily: Font.semibold, fontSize: 14, color: color.accent, textAlign: 'right'},
  help: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: color.soft},
});
