import {StyleSheet, View} from 'react-native';
import Animated, {useReducedMotion} from 'react-native-reanimated';

/** Three dots that light up and hop one after the other. */
export function TypingDots() {
  const still = useReducedMotion();
  return (
    <View style={styles.dots}>
      {WAVES.map((wave, place) => (
        <Animated.View key={DOTS[place]} style={[styles.dot, !still && wave]} />
      ))}
    </View>
  );
}

const DOTS = ['first', 'second', 'third'] as const;

/** Each dot has a third of the time: up until its middle, and back. */
const WAVES = DOTS.map((_, place) => {
  const rest = {opacity: 0.3, transform: [{translateY: 0}]};
  const percent = (part: number) => `${((place + part) / 3) * 100}%`;
  const steps = {[percent(0)]: rest, [percent(0.5)]: {opacity: 1, transform: [{translateY: -3}]}, [percent(1)]: rest};
  return {
    animationName: {'0%': rest, ...steps, '100%': rest},
    animationDuration: 1100,
    animationTimingFunction: 'linear',
    animationIterationCount: 'infinite',
  } as const;
});

const styles = StyleSheet.create({
  dots: {flexDirection: 'row', gap: 4},
  dot: {width: 7, height: 7, borderRadius: 4, opacity: 0.3, backgroundColor: '#FFFFFF'},
});
