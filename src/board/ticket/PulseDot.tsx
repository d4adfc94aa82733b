import {StyleSheet, View} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';
import {LIVE} from './ticketTexts';

interface Props {
  size?: number;
  color?: string;
}

/** Says that something is going on right now. */
export function PulseDot({size = 8, color = LIVE}: Props) {
  const still = useReducedMotion();
  const dot = {width: size, height: size, borderRadius: size / 2, backgroundColor: color};
  return (
    <View style={styles.dot} aria-hidden>
      {!still && <Animated.View style={[styles.halo, dot, HALO]} />}
      <View style={dot} />
    </View>
  );
}

/** Runs on the display thread for as long as the ticket is live. */
export function LiveFrame() {
  const still = useReducedMotion();
  return <Animated.View style={[styles.frame, !still && GLOW]} />;
}

const HALO = {
  animationName: {from: {opacity: 0.7, transform: [{scale: 1}]}, to: {opacity: 0, transform: [{scale: 2.6}]}},
  animationDuration: 1200,
  animationTimingFunction: cubicBezier(0.5, 1, 0.89, 1),
  animationIterationCount: 'infinite',
} as const;

const GLOW = {
  animationName: {from: {opacity: 0.35}, to: {opacity: 1}},
  animationDuration: 900,
  animationTimingFunction: cubicBezier(0.37, 0, 0.63, 1),
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const;

const styles = StyleSheet.create({
  dot: {alignItems: 'center', justifyContent: 'center'},
  halo: {position: 'absolute'},
  frame: {
    ...StyleSheet.absoluteFill,
    borderWidth: 1.5,
    borderColor: LIVE,
    borderRadius: 18,
    pointerEvents: 'none',
  },
});
