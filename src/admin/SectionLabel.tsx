import type {PropsWithChildren} from 'react';
import {StyleSheet, Text} from 'react-native';
import {Font} from '@/kit/Font';
import {A} from './A';

/** A small heading, written in capitals. */
export function SectionLabel({children}: PropsWithChildren) {
  return (
    <Text role="heading" style={styles.label}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  label: {fontFamily: Font.black, fontSize: 11, letterSpacing: 1.4, color: A.faint, marginTop: 18, marginBottom: 8},
});
