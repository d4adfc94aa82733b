import type {ReactNode} from 'react';
import {ActivityIndicator, type StyleProp, StyleSheet, Text, type ViewStyle} from 'react-native';
import {ENERGY} from './ENERGY';
import {Font} from './Font';
import {IconLabel} from './IconLabel';
import {Pressable} from './Pressable';

interface Props {
  label: string;
  icon?: ReactNode;
  onPress?: () => void;
  disabled?: boolean;
  /** A spinner takes the label's place and the button can't be pressed. */
  busy?: boolean;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  /** "#RRGGBB": the colour of everything but the top edge, which is `to`. */
  from?: string;
  to?: string;
}

/** The large glass button of full-screen moments. */
export function EnergyButton({
  label,
  icon,
  onPress,
  disabled,
  busy,
  style,
  accessibilityLabel = label,
  from = ENERGY.neon,
  to = ENERGY.teal,
}: Props) {
  const idle = disabled || busy;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{busy, disabled: idle}}
      disabled={idle}
      onPress={onPress}
      style={({pressed}) => [
        styles.button,
        {
          backgroundColor: `${from}26`,
          borderColor: `${from}B3`,
          borderTopColor: `${to}F2`,
          boxShadow: `0px 6px 14px ${from}4D`,
        },
        idle && styles.idle,
        pressed && styles.pressed,
        style,
      ]}
    >
      {busy ? (
        <ActivityIndicator color={from} />
      ) : (
        <Text style={[styles.text, {color: from}]}>
          <IconLabel icon={icon} label={label} />
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 999,
    borderWidth: 1,
  },
  idle: {opacity: 0.45},
  pressed: {transform: [{scale: 0.96}]},
  text: {fontFamily: Font.black, fontSize: 16, letterSpacing: 0.3},
});
