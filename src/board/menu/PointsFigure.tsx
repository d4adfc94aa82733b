import {StyleSheet, Text, useWindowDimensions, View} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {useMatches} from '@/matches/MatchesProvider';

/** The member's points, as large as the page bears. */
export function PointsFigure() {
  const points = useMatches(state => state.playerPoints);
  const name = useMatches(state => state.playerName);
  const still = useReducedMotion();
  const size = Math.min(76, 0.19 * useWindowDimensions().width);
  const figure = [styles.figure, {fontSize: size, lineHeight: 1.08 * size}];
  return (
    <Animated.View style={[styles.row, !still && POPPING]}>
      <View>
        <Text style={figure}>{grouped(points)}</Text>
        <Animated.Text aria-hidden style={[figure, styles.glow, !still && GLOWING]}>
          {grouped(points)}
        </Animated.Text>
      </View>
      <View style={styles.side}>
        <Text style={styles.unit}>puan</Text>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
      </View>
    </Animated.View>
  );
}

const POPPING = {
  animationName: {
    '0%': {opacity: 0.4, transform: [{translateY: 12}, {scale: 0.82}]},
    '36%': {opacity: 0.85, transform: [{translateY: 3}, {scale: 1.06}]},
    '100%': {opacity: 1, transform: [{translateY: 0}, {scale: 1}]},
  },
  animationDuration: 1050,
  animationTimingFunction: cubicBezier(0.33, 1, 0.68, 1),
  animationFillMode: 'both',
} as const;
const GLOWING = {
  animationName: {from: {opacity: 0}, to: {opacity: 1}},
  animationDuration: 1250,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: cubicBezier(0.37, 0, 0.63, 1),
} as const;

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 18},
  figure: {
    fontFamily: Font.displayBlack,
    letterSpacing: -2,
    color: color.text,
    textShadowColor: 'rgba(221,244,0,0.45)',
    textShadowRadius: 8,
  },
  glow: {...StyleSheet.absoluteFill, opacity: 0.5, textShadowColor: 'rgba(221,244,0,0.7)', textShadowRadius: 20},
  side: {flexShrink: 1, maxWidth: 110},
  unit: {fontFamily: Font.displayBlack, fontSize: 22, lineHeight: 25, color: color.accent},
  name: {fontFamily: Font.medium, fontSize: 14, lineHeight: 18, color: color.soft},
});
