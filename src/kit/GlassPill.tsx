import type {ReactNode} from 'react';
import {StyleSheet, Text} from 'react-native';
import {ENERGY} from './ENERGY';
import {Font} from './Font';
import {IconLabel} from './IconLabel';
import {Pressable} from './Pressable';

interface Props {
  label: string;
  icon?: ReactNode;
  onPress?: () => void;
}

/** A small button with a lime outline. */
export function GlassPill({label, icon, onPress}: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({pressed}) => [styles.pill, pressed && styles.pressed]}
    >
      <Text style={styles.text}>
        <IconLabel icon={icon} label={label} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 19,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.6)',
    borderTopColor: 'rgba(240,255,140,0.9)',
    backgroundColor: 'rgba(221,244,0,0.12)',
  },
  pressed: {transform: [{scale: 0.96}]},
  text: {fontFamily: Font.black, fontSize: 13, color: ENERGY.neon},
});
