import type {PropsWithChildren} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated, {
  cubicBezier,
  useAnimatedReaction,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import {color} from '@/kit/color';
import type {LineupSlot} from './lineup';
import {type LineupDrag, PLACE} from './lineupDrag';

interface Props {
  slot: LineupSlot;
  drag: LineupDrag;
  /** Nobody stands here. */
  empty: boolean;
  /** A piece looks for its place. */
  inviting: boolean;
}

/** The ring of one place on the court: it opens up under a piece and breathes while one may come. */
export function SlotTarget({slot, drag, empty, inviting, children}: PropsWithChildren<Props>) {
  const still = useReducedMotion();
  const over = useSharedValue(0);
  useAnimatedReaction(
    () => drag.hovered.get() === slot,
    (hovered, before) => {
      // It opens with a bounce, and is closed by the time the next one has opened.
      if (hovered) over.set(withSpring(1, {damping: 12}));
      else if (before) over.set(withTiming(0, {duration: 120}));
    },
  );
  const growing = useAnimatedStyle(() => ({transform: [{scale: 1 + 0.22 * over.get()}]}));
  const open = useAnimatedStyle(() => ({opacity: over.get()}));
  return (
    <Animated.View style={[styles.place, empty && styles.empty, growing]}>
      {empty && inviting && <Animated.View style={[styles.ring, !still && BREATHING]} />}
      {children}
      <Animated.View style={[styles.ring, styles.open, open]} />
    </Animated.View>
  );
}

const BREATHING = {
  animationName: {from: {opacity: 0.45, transform: [{scale: 1}]}, to: {opacity: 0.9, transform: [{scale: 1.06}]}},
  animationDuration: 700,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: cubicBezier(0.455, 0.03, 0.515, 0.955),
} as const;

/** A place that nobody can be put on. */
export const FixedPlace = ({children}: PropsWithChildren) => <View style={styles.place}>{children}</View>;

const styles = StyleSheet.create({
  place: {
    width: PLACE,
    height: PLACE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: PLACE / 2,
  },
  empty: {
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: 'rgba(255,255,255,0.55)',
    backgroundColor: 'rgba(12,16,20,0.35)',
  },
  ring: {
    position: 'absolute',
    width: PLACE,
    height: PLACE,
    borderRadius: PLACE / 2,
    borderWidth: 2,
    borderColor: color.accent,
    boxShadow: '0px 0px 14px rgba(221,244,0,0.4)',
    pointerEvents: 'none',
  },
  open: {
    backgroundColor: 'rgba(221,244,0,0.35)',
    boxShadow: '0px 0px 14px rgba(221,244,0,0.9)',
  },
});
