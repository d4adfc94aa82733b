import type {PropsWithChildren} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';

interface Props {
  /** Milliseconds before it begins. */
  delay?: number;
  style?: StyleProp<ViewStyle>;
}

/** Fades its content in and lifts it into place when it first shows. A new key plays it again. */
export function StepIn({delay = 0, style, children}: PropsWithChildren<Props>) {
  const still = useReducedMotion();
  return (
    <Animated.View style={[style, !still && ENTRANCE, !still && {animationDelay: delay}]}>{children}</Animated.View>
  );
}

const ENTRANCE = {
  animationName: {
    from: {opacity: 0, transform: [{translateY: 18}]},
    to: {opacity: 1, transform: [{translateY: 0}]},
  },
  animationDuration: 520,
  animationTimingFunction: cubicBezier(0.33, 1, 0.68, 1),
  animationFillMode: 'both',
} as const;
