import {type ColorValue, StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';

interface Figure {
  value: string | number;
  label: string;
  tone?: ColorValue;
}

/** A few figures side by side, each over its label. */
export function Figures({figures}: {figures: Figure[]}) {
  return (
    <View style={styles.row}>
      {figures.map(({value, label, tone = color.text}, place) => (
        <View key={label} style={[styles.cell, place > 0 && styles.divided]}>
          <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.value, {color: tone}]}>
            {value}
          </Text>
          <Text numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row'},
  // As wide as its word: on small phones the longest takes what the others leave.
  cell: {flexGrow: 1, flexShrink: 1, minWidth: 0, alignItems: 'center', gap: 3, paddingHorizontal: 3},
  divided: {borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: color.line},
  value: {fontFamily: Font.displayBlack, fontSize: 21, lineHeight: 26},
  label: {fontFamily: Font.bold, fontSize: 9.5, letterSpacing: 0.2, color: color.faint},
});
