import {StyleSheet, View} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';

/** A band of light that crosses the window every few seconds. */
export function LightSweep({width, height}: {width: number; height: number}) {
  if (useReducedMotion()) return null;
  const at = (share: number) => [{translateX: share * width}, {rotate: '18deg'}];
  // It waits 0.9 s, crosses in 3 s and is away for 1.2 s.
  const crossing = {
    animationName: {
      '0%': {opacity: 0, transform: at(-0.45)},
      '17.6%': {opacity: 0, transform: at(-0.45), animationTimingFunction: cubicBezier(0.65, 0, 0.35, 1)},
      '43%': {opacity: 0.08},
      '51.1%': {opacity: 0.12},
      '76.5%': {opacity: 0, transform: at(1.15)},
      '100%': {opacity: 0, transform: at(1.15)},
    },
    animationDuration: 5100,
    animationIterationCount: 'infinite',
  } as const;
  // Cut off in a box of its own: a browser would scroll to what stands over the window's edge.
  return (
    <View style={styles.box}>
      <Animated.View style={[styles.band, {top: -height, height: 3 * height}, crossing]} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  band: {position: 'absolute', left: 0, width: 54, opacity: 0, backgroundColor: '#FFFFFF'},
});
