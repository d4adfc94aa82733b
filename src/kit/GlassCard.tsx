import type {PropsWithChildren} from 'react';
import {type ColorValue, StyleSheet, Text, View} from 'react-native';
import {Font} from './Font';
import {Ic, type IconName} from './Ic';

interface Props {
  title?: string;
  /** Stands before the title. */
  icon?: IconName;
  /** The icon's colour. */
  accent?: ColorValue;
}

/** A translucent card over a mode screen's photo. */
export function GlassCard({title, icon, accent = '#FFFFFF', children}: PropsWithChildren<Props>) {
  return (
    <View style={styles.card}>
      {title && (
        <Text role="heading" style={styles.title}>
          {icon && (
            <Text style={{color: accent}}>
              <Ic name={icon} size={15} />
              {'  '}
            </Text>
          )}
          {title}
        </Text>
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 10,
    padding: 16,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.16)',
    backgroundColor: 'rgba(10,13,17,0.42)',
  },
  title: {fontFamily: Font.semibold, fontSize: 15, color: '#FFFFFF'},
});
