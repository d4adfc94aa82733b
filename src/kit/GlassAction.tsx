import type {ReactNode} from 'react';
import {type StyleProp, StyleSheet, Text, View, type ViewStyle} from 'react-native';
import Svg, {Defs, LinearGradient, Rect, Stop} from 'react-native-svg';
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
  const gloss = `ga${color.slice(1)}${solid ? 's' : ''}`;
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
          boxShadow: `0px 4px 10px ${tint(0.35)}`,
        },
        pressed && styles.pressed,
        style,
      ]}
    >
      <View style={styles.gloss}>
        <Svg width="100%" height="100%" viewBox="0 0 100 10" preserveAspectRatio="none">
          <Defs>
            <LinearGradient id={gloss} x1="0" y1="0" x2="0" y2="1">
              <Stop offset={0} stopColor="#FFFFFF" stopOpacity={solid ? 0.42 : 0.24} />
              <Stop offset={0.5} stopColor="#FFFFFF" stopOpacity={solid ? 0.08 : 0.05} />
              <Stop offset={1} stopColor="#FFFFFF" stopOpacity={0} />
            </LinearGradient>
          </Defs>
          <Rect width="100" height="10" fill={`url(#${gloss})`} />
        </Svg>
      </View>
      <View style={styles.rim} />
      <Text numberOfLines={1} style={[styles.text, {color: solid ? '#0C1014' : color}]}>
        <IconLabel icon={icon} label={label} />
      </Text>
    </Pressable>
  );
}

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
  gloss: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  rim: {
    ...StyleSheet.absoluteFill,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.22)',
    borderBottomColor: 'rgba(255,255,255,0.04)',
    pointerEvents: 'none',
  },
  text: {fontFamily: Font.black, fontSize: 13},
});
