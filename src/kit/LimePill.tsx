import type {PropsWithChildren} from 'react';
import {ActivityIndicator, type StyleProp, StyleSheet, Text, type TextStyle, type ViewStyle} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {Pressable} from './Pressable';

interface Props {
  onPress?: () => void;
  disabled?: boolean;
  /** A spinner takes the text's place and the button can't be pressed. */
  busy?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** The full-width button with which a prompt goes on. Its content is text and icons. */
export function LimePill({onPress, disabled, busy, style, textStyle, children}: PropsWithChildren<Props>) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{busy, disabled: disabled || busy}}
      disabled={disabled || busy}
      onPress={onPress}
      needsOffscreenAlphaCompositing // a caller may fade it though it can be pressed
      style={({pressed}) => [styles.pill, pressed && styles.pressed, style]}
    >
      {busy ? <ActivityIndicator color={color.onAccent} /> : <Text style={[styles.text, textStyle]}>{children}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    alignSelf: 'stretch',
    minHeight: 54,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderRadius: 27,
    backgroundColor: color.accent,
  },
  pressed: {opacity: 0.85, transform: [{scale: 0.98}]},
  text: {fontFamily: Font.black, fontSize: 16, color: color.onAccent, textAlign: 'center'},
});
