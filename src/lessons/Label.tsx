import {StyleSheet, Text} from 'react-native';
import {Font} from '@/kit/Font';
import {SKY} from './lessons';

/** Stands above a group of inputs, in capitals. */
export function Label({children}: {children: string}) {
  return <Text style={styles.label}>{children}</Text>;
}

const styles = StyleSheet.create({
  label: {marginTop: 8, fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1.4, color: SKY},
});
