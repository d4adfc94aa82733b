import type {PropsWithChildren} from 'react';
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {A} from './A';

export function Card({style, children}: PropsWithChildren<{style?: StyleProp<ViewStyle>}>) {
  return <View style={[styles.card, style]}>{children}</View>;
}

const styles = StyleSheet.create({
  card: {
    gap: 4,
    marginBottom: 10,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: A.line,
    backgroundColor: A.card,
  },
});
