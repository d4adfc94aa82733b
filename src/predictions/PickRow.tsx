import {useEffect} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import Animated, {
  cubicBezier,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {usePlayers} from '@/matches/PlayersProvider';
import type {PredictionPlayer} from './predictionMatches';

interface Props {
  players: PredictionPlayer[];
  /** Of all predictions, from 0 to 1. */
  share: number;
  percent: number;
  picked: boolean;
  /** A new one plays the ripple of a tap, or the chip of a point; 0 for none. */
  rippleKey: number;
  rewardKey: number;
  onPress: () => void;
}

const SPRING = {stiffness: 303, damping: 22, mass: 1};

/** One side of a match to predict. Behind it grows how many expect it to win. */
export function PickRow({players, share, percent, picked, rippleKey, rewardKey, onPress}: Props) {
  const still = useReducedMotion();
  const shown = useSharedValue(share);
  useEffect(() => shown.set(still ? share : withSpring(share, SPRING)), [shown, share, still]);
  const fill = useAnimatedStyle(() => ({transform: [{scaleX: Math.max(0, shown.get())}]}));

  const names = players.map(({name}) => name.trim().split(/\s+/)[0]).join(' & ');
  const findPlayer = usePlayers(state => state.findPlayer);
  const known = players.flatMap(({id, points}) => findPlayer(id)?.points ?? points ?? []);
  const points = known.length > 0 && Math.round(known.reduce((sum, one) => sum + one, 0) / known.length);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${names} kazanır, yüzde ${percent}`}
      accessibilityState={{selected: picked}}
      quick={false}
      style={({pressed}) => [styles.row, picked && styles.picked, pressed && styles.pressed]}
      onPress={onPress}
    >
      {/* Cut off in a box of its own: a browser could scroll the row to what stands over its edge. */}
      <View style={styles.ground}>
        <Animated.View style={[styles.fill, picked && styles.pickedFill, fill]} />
        {!still && (
          <Animated.View style={[styles.fill, styles.sweep, SWEEP]}>
            <View style={styles.band} />
          </Animated.View>
        )}
        {!still && rippleKey > 0 && <Animated.View key={rippleKey} style={[styles.ripple, RIPPLE]} />}
      </View>
      <View style={styles.faces}>
        {players.map(({id, name, avatar}, place) => (
          <MemberPhoto
            key={id}
            name={name}
            url={avatar}
            size={38}
            style={[styles.face, place > 0 && styles.covered, {zIndex: -place}]}
          />
        ))}
      </View>
      <View style={styles.copy}>
        <Text numberOfLines={1} style={[styles.names, picked && styles.lime]}>
          {picked && (
            <>
              <Ic name="checkmark" size={15} />{' '}
            </>
          )}
          {names}
        </Text>
        {points !== false && <Text style={styles.points}>{`${grouped(points)} puan`}</Text>}
      </View>
      <Text style={[styles.percent, picked && styles.lime]}>{`%${percent}`}</Text>
      {rewardKey > 0 && (
        <Animated.View key={rewardKey} style={[styles.reward, REWARD]}>
          <Text style={styles.rewardText}>
            <Ic name="add-circle" size={14} />
            {'  +1 puan'}
          </Text>
        </Animated.View>
      )}
    </Pressable>
  );
}

const EASE_OUT = cubicBezier(0.33, 1, 0.68, 1);
const EASE_IN_OUT = cubicBezier(0.65, 0, 0.35, 1);

/** Crosses the row in 1.5 s and rests for 1.8 s. */
const SWEEP = {
  animationName: {
    '0%': {transform: [{translateX: '-40%'}], animationTimingFunction: EASE_IN_OUT},
    '45.5%': {transform: [{translateX: '120%'}]},
    '100%': {transform: [{translateX: '120%'}]},
  },
  animationDuration: 3300,
  animationIterationCount: 'infinite',
} as const;

const RIPPLE = {
  animationName: {
    '0%': {opacity: 0, transform: [{scale: 0.2}]},
    '10%': {opacity: 0.9},
    '100%': {opacity: 0, transform: [{scale: 16}]},
  },
  animationDuration: 850,
  animationTimingFunction: EASE_OUT,
  animationFillMode: 'both',
} as const;

const REWARD = {
  animationName: {
    '0%': {opacity: 0, transform: [{translateY: 6}, {scale: 0.6}]},
    '15%': {opacity: 1},
    '20%': {transform: [{translateY: -0.4}, {scale: 1.1}]},
    '70%': {opacity: 1},
    '100%': {opacity: 0, transform: [{translateY: -26}, {scale: 1}]},
  },
  animationDuration: 1500,
  animationTimingFunction: EASE_OUT,
  animationFillMode: 'both',
} as const;

const styles = StyleSheet.create({
  row: {
    minHeight: 62,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: 'rgba(255,255,255,0.05)',
  },
  picked: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.07)'},
  pressed: {transform: [{scale: 0.98}]},
  ground: {...StyleSheet.absoluteFill, overflow: 'hidden', borderRadius: 15, pointerEvents: 'none'},
  fill: {...StyleSheet.absoluteFill, transformOrigin: 'left', backgroundColor: 'rgba(255,255,255,0.08)'},
  pickedFill: {backgroundColor: 'rgba(221,244,0,0.16)'},
  sweep: {backgroundColor: 'transparent'},
  band: {
    width: 34,
    height: '140%',
    marginTop: -8,
    backgroundColor: 'rgba(255,255,255,0.05)',
    transform: [{rotate: '16deg'}],
  },
  ripple: {
    position: 'absolute',
    left: 20,
    top: 18,
    width: 24,
    height: 24,
    borderRadius: 12,
    opacity: 0,
    backgroundColor: 'rgba(221,244,0,0.3)',
  },
  faces: {flexDirection: 'row', zIndex: 0},
  face: {borderWidth: 2, borderColor: color.raised},
  covered: {marginLeft: -12},
  copy: {flex: 1, minWidth: 0},
  names: {fontFamily: Font.extrabold, fontSize: 15, lineHeight: 20, color: color.text},
  lime: {color: color.accent},
  points: {fontFamily: Font.medium, fontSize: 12, lineHeight: 16, color: color.faint},
  percent: {fontFamily: Font.displayBlack, fontSize: 20, color: color.text},
  reward: {
    position: 'absolute',
    right: 10,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: 999,
    backgroundColor: color.accent,
    pointerEvents: 'none',
  },
  rewardText: {fontFamily: Font.extrabold, fontSize: 13, color: color.onAccent},
});
