import {StyleSheet, Text} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {Ic} from '@/kit/Ic';

/** Turned about the wrist, not about the middle of the palm. */
const turned = (degrees: number) => ({
  transform: [{translateY: 3}, {rotateZ: `${degrees}deg`}, {translateY: -3}],
});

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
    <Animated.View style={!still && WAVING}>
      <Text style={styles.hand}>
        <Ic name="hand-left" size={15} />
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({hand: {color: color.accent}});
