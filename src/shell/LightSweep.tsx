import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

/** A band of light that crosses the window every few seconds. */
export function LightSweep({width, height}: {width: number; height: number}) {
  const sweep = useSharedValue(0);
  useEffect(() => {
    const cross = withDelay(900, withTiming(1, {duration: 3000, easing: Easing.inOut(Easing.cubic)}));
    sweep.set(withRepeat(withSequence(cross, withDelay(1200, withTiming(0, {duration: 0}))), -1));
    return () => cancelAnimation(sweep);
  }, [sweep]);
  const band = useAnimatedStyle(() => ({
    opacity: interpolate(sweep.get(), [0, 0.32, 0.68, 1], [0, 0.08, 0.12, 0]),
    transform: [{translateX: interpolate(sweep.get(), [0, 1], [-0.45 * width, 1.15 * width])}, {rotate: '18deg'}],
  }));
  // Cut off in a box of its own: a browser would scroll to what stands over the window's edge.
  return (
    <View style={styles.box}>
      <Animated.View style={[styles.band, {top: -height, height: 3 * height}, band]} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  band: {position: 'absolute', left: 0, width: 54, backgroundColor: '#FFFFFF'},
});
