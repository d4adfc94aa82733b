import {StyleSheet, Text} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {Ic} from '@/kit/Ic';

const turned = (degrees: number) => ({transform: [{rotateZ: `${degrees}deg`}]});

/** Four turns of 140 ms, one back to rest, then a pause. */
const WAVING = {
  animationName: {
    '0%': turned(2),
    '6.67%': turned(22),
    '13.33%': turned(-18),
    '20%': turned(22),
    '26.67%': turned(-18),
    '33.33%': turned(2),
    '100%': turned(2),
  },
  animationDuration: 2100,
  animationIterationCount: 'infinite',
  animationTimingFunction: cubicBezier(0.45, 0, 0.55, 1),
} as const;

export function WavingHand() {
  const still = useReducedMotion();
  return (
    <Animated.View style={[styles.wrist, !still && WAVING]}>
      <Text style={styles.hand}>
        <Ic name="hand-left" size={15} />
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  /** It turns about the wrist, not about the middle of the palm. */
  wrist: {transformOrigin: '50% 68%'},
  hand: {color: color.accent},
});
