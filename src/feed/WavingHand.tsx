import {useEffect} from 'react';
import {StyleSheet, Text} from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {Ic} from '@/kit/Ic';

const STEP = {duration: 140, easing: Easing.inOut(Easing.quad)};
const PAUSE_MS = 1400;

export function WavingHand() {
  const turn = useSharedValue(0);
  const still = useReducedMotion();
  useEffect(() => {
    if (still) return;
    const steps = [1, -1, 1, -1, 0].map(to => withTiming(to, STEP));
    turn.set(withRepeat(withSequence(...steps, withDelay(PAUSE_MS, withTiming(0, {duration: 0}))), -1));
  }, [turn, still]);
  // About the wrist, not the middle of the palm
  const waving = useAnimatedStyle(() => ({
    transform: [{translateY: 3}, {rotateZ: `${interpolate(turn.get(), [-1, 1], [-18, 22])}deg`}, {translateY: -3}],
  }));
  return (
    <Animated.View style={waving}>
      <Text style={styles.hand}>
        <Ic name="hand-left" size={15} />
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({hand: {color: color.accent}});
