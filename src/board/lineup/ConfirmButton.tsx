import {ActivityIndicator, StyleSheet, Text} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

interface Props {
  /** Every place is filled. Before that a press says what is missing. */
  ready: boolean;
  busy: boolean;
  label: string;
  onPress: () => void;
}

/** Settles the lineup. */
export function ConfirmButton({ready, busy, label, onPress}: Props) {
  const still = useReducedMotion();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{busy, disabled: busy}}
      disabled={busy}
      style={[styles.button, ready && styles.ready]}
      onPress={onPress}
    >
      {ready && !still && <Animated.View style={[styles.shine, SWEEPING]} />}
      {busy ? (
        <ActivityIndicator color={color.onAccent} />
      ) : (
        <Text style={[styles.text, ready && styles.readyText]}>
          <Ic name={ready ? 'checkmark-circle' : 'lock-closed'} size={17} />
          {`  ${label}`}
        </Text>
      )}
    </Pressable>
  );
}

const SWEEPING = {
  animationName: {
    from: {transform: [{translateX: -220}, {rotate: '18deg'}]},
    to: {transform: [{translateX: 308}, {rotate: '18deg'}]},
  },
  animationDuration: 1600,
  animationIterationCount: 'infinite',
  animationTimingFunction: cubicBezier(0.455, 0.03, 0.515, 0.955),
} as const;

const styles = StyleSheet.create({
  button: {
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 28,
    borderWidth: 1.5,
    borderColor: 'rgba(255,255,255,0.2)',
    backgroundColor: 'rgba(255,255,255,0.1)',
  },
  ready: {
    borderColor: color.accent,
    backgroundColor: 'rgba(221,244,0,0.2)',
    boxShadow: '0px 0px 22px rgba(221,244,0,0.4)',
  },
  shine: {
    position: 'absolute',
    top: -20,
    bottom: -20,
    left: -60,
    width: 40,
    opacity: 0.55,
    backgroundColor: '#FFFFFF',
    pointerEvents: 'none',
  },
  text: {fontFamily: Font.black, fontSize: 16, color: 'rgba(255,255,255,0.5)'},
  readyText: {color: color.accent},
});
