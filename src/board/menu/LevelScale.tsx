import {StyleSheet, Text, View} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {useMatches} from '@/matches/MatchesProvider';
import {levelOf} from './levelOf';

/** Which level the member's points are in, and how far into it. */
export function LevelScale() {
  const points = useMatches(state => state.playerPoints);
  const still = useReducedMotion();
  if (points === null) return null;
  const {label, min, max, percent} = levelOf(points);
  return (
    <View style={styles.scale}>
      <View style={styles.track}>
        <View style={[styles.fill, {width: `${percent}%`}]}>
          {!still && <Animated.View style={[styles.glint, GLINT]} />}
        </View>
        <View style={[styles.marker, {left: `${percent}%`}]}>
          {!still && <Animated.View style={[styles.halo, HALO]} />}
          <Animated.View style={[styles.dot, !still && DOT]} />
        </View>
      </View>
      <View style={styles.texts}>
        <Text style={styles.label}>{label}</Text>
        <Text style={styles.range}>
          {grouped(min)} — {grouped(max)}
        </Text>
      </View>
    </View>
  );
}

const OUT = cubicBezier(0.5, 1, 0.89, 1);
const IN = cubicBezier(0.11, 0, 0.5, 0);
const HALO = {
  animationName: {
    '0%': {opacity: 0.65, transform: [{scale: 1}], animationTimingFunction: OUT},
    '50%': {opacity: 0.08, transform: [{scale: 1.85}], animationTimingFunction: IN},
    '100%': {opacity: 0.65, transform: [{scale: 1}]},
  },
  animationDuration: 1700,
  animationIterationCount: 'infinite',
} as const;
const DOT = {
  animationName: {
    '0%': {transform: [{scale: 1}], animationTimingFunction: OUT},
    '50%': {transform: [{scale: 1.14}], animationTimingFunction: IN},
    '100%': {transform: [{scale: 1}]},
  },
  animationDuration: 1700,
  animationIterationCount: 'infinite',
} as const;
// It waits 0.3 s, crosses in 1.15 s and is away for 0.55 s.
const GLINT = {
  animationName: {
    '0%': {opacity: 0, transform: [{translateX: -15}]},
    '15%': {opacity: 0, transform: [{translateX: -15}], animationTimingFunction: cubicBezier(0.65, 0, 0.35, 1)},
    '25%': {opacity: 0.75},
    '61%': {opacity: 0.85},
    '72.5%': {opacity: 0, transform: [{translateX: 62}]},
    '100%': {opacity: 0, transform: [{translateX: 62}]},
  },
  animationDuration: 2000,
  animationIterationCount: 'infinite',
} as const;

const MARKER = 14;
/** The ball in the photo is as light as the letters over it. */
const SHADE = {textShadowColor: 'rgba(12,16,20,0.9)', textShadowRadius: 8} as const;
const styles = StyleSheet.create({
  scale: {width: '78%', marginTop: 20},
  track: {height: 5, borderRadius: 3, backgroundColor: 'rgba(255,255,255,0.2)'},
  fill: {height: 5, borderRadius: 3, overflow: 'hidden', backgroundColor: color.accent},
  glint: {width: 15, height: 5, opacity: 0, backgroundColor: '#FFFFFF'},
  marker: {position: 'absolute', top: (5 - MARKER) / 2, width: MARKER, height: MARKER, marginLeft: -MARKER / 2},
  halo: {...StyleSheet.absoluteFill, borderRadius: MARKER, backgroundColor: color.accent},
  dot: {
    ...StyleSheet.absoluteFill,
    borderRadius: MARKER,
    borderWidth: 2.5,
    borderColor: '#FFFFFF',
    backgroundColor: color.accent,
  },
  texts: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12, marginTop: 12},
  label: {fontFamily: Font.bold, fontSize: 14, color: color.text, ...SHADE},
  range: {fontFamily: Font.medium, fontSize: 13.5, color: color.text, ...SHADE},
});
