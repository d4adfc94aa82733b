import type {PropsWithChildren} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated, {type SharedValue, useAnimatedStyle, useDerivedValue, withSpring} from 'react-native-reanimated';
import {color} from '@/kit/color';
import type {LineupSlot} from './lineup';
import {type LineupDrag, PLACE} from './lineupDrag';

interface Props {
  slot: LineupSlot;
  drag: LineupDrag;
  /** Comes and goes between 0 and 1 while a piece looks for its place. */
  breath: SharedValue<number>;
  /** Nobody stands here. */
  empty: boolean;
}

/** The ring of one place on the court: it opens up under a piece and breathes while one may come. */
export function SlotTarget({slot, drag, breath, empty, children}: PropsWithChildren<Props>) {
  const over = useDerivedValue(() => withSpring(drag.hovered.get() === slot ? 1 : 0, {damping: 12}));
  const growing = useAnimatedStyle(() => ({
    transform: [{scale: 1 + 0.22 * over.get() + (empty ? 0.06 * breath.get() : 0)}],
  }));
  const inviting = useAnimatedStyle(() => ({opacity: empty ? breath.get() : 0}));
  const open = useAnimatedStyle(() => ({opacity: over.get()}));
  return (
    <Animated.View style={[styles.place, empty && styles.empty, growing]}>
      {empty && <Animated.View style={[styles.ring, inviting]} />}
      {children}
      <Animated.View style={[styles.ring, styles.open, open]} />
    </Animated.View>
  );
}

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
  open: {backgroundColor: 'rgba(221,244,0,0.35)', boxShadow: '0px 0px 14px rgba(221,244,0,0.9)'},
});
