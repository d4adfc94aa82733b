import type {PropsWithChildren} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';

interface Props {
  /** The item's place: each one comes a little after the one before it. */
  index?: number;
  style?: StyleProp<ViewStyle>;
}

/** Fades its content in and lifts it into place. */
export function Rise({index = 0, style, children}: PropsWithChildren<Props>) {
  const still = useReducedMotion();
  return (
    <Animated.View style={[style, !still && RISING, !still && {animationDelay: 80 + 90 * index}]}>
      {children}
    </Animated.View>
  );
}

const RISING = {
  animationName: {
    from: {opacity: 0, transform: [{translateY: 24}]},
    to: {opacity: 1, transform: [{translateY: 0}]},
  },
  animationDuration: 480,
  // Passes its end by a little and settles back.
  animationTimingFunction: cubicBezier(1 / 3, 1.467, 2 / 3, 1),
  animationFillMode: 'both',
} as const;
