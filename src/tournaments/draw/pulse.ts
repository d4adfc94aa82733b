import type {CSSAnimationKeyframes, CSSAnimationProperties} from 'react-native-reanimated';
import {cubicBezier} from 'react-native-reanimated';

/** Swings between two looks on the display thread for as long as it is seen. */
export const pulse = (from: object, to: object): CSSAnimationProperties => ({
  animationName: {from, to} as CSSAnimationKeyframes,
  animationDuration: 700,
  animationTimingFunction: cubicBezier(0.45, 0, 0.55, 1),
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
});
