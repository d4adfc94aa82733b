import type {ReactNode} from 'react';
import {type StyleProp, StyleSheet, Text, type ViewStyle} from 'react-native';
import {Font} from './Font';
import {IconLabel} from './IconLabel';
import {Pressable} from './Pressable';

interface Props {
  label: string;
  icon?: ReactNode;
  /** "#RRGGBB" */
  color: string;
  /** Filled with the colour, for the action that matters most. */
  solid?: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

/** A glass button in any colour. */
export function GlassAction({label, icon, color, solid = false, onPress, style, accessibilityLabel = label}: Props) {
  const parts = [1, 3, 5].map(at => Number.parseInt(color.slice(at, at + 2), 16)).join(',');
  const tint = (alpha: number) => `rgba(${parts},${alpha})`;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      style={({pressed}) => [
        styles.button,
        {
          borderColor: tint(solid ? 0.9 : 0.5),
          backgroundColor: tint(solid ? 0.78 : 0.14),
          boxShadow: `0px 4px 10px ${tint(0.35)}, ${GLOSS[solid ? 'solid' : 'clear']}`,
        },
        pressed && styles.pressed,
        style,
      ]}
    >
      <Text numberOfLines={1} style={[styles.text, {color: solid ? '#0C1014' : color}]}>
        <IconLabel icon={icon} label={label} />
      </Text>
    </Pressable>
  );
}

/** Light that falls on the upper half. */
const GLOSS = {
  solid: 'inset 0px 14px 12px -8px rgba(255,255,255,0.42)',
  clear: 'inset 0px 14px 12px -8px rgba(255,255,255,0.22)',
};

const styles = StyleSheet.create({
  button: {
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    overflow: 'hidden',
    borderRadius: 999,
    borderWidth: 1,
  },
  pressed: {transform: [{scale: 0.96}]},
  text: {fontFamily: Font.black, fontSize: 13},
});
