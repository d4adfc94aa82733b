import ballPhoto from '@assets/images/ball-small.jpg';
import {Image} from 'expo-image';
import {StyleSheet, View} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';
import Svg, {Defs, Ellipse, RadialGradient, Rect, Stop} from 'react-native-svg';
import {BALL, JUMP} from './dockLayout';

// As the ground pulls: slower towards the top, faster towards the dock.
const up = {animationTimingFunction: cubicBezier(1 / 3, 2 / 3, 2 / 3, 1)};
const down = {animationTimingFunction: cubicBezier(1 / 3, 0, 2 / 3, 1 / 3)};
// Of its 1.6 s the ball is in the air for the first 0.76 and lies still after the squash of its landing.
const loop = {animationDuration: 1600, animationIterationCount: 'infinite'} as const;
const high = {transform: [{translateY: -JUMP}]};
const low = {transform: [{translateY: 0}]};
const round = {transform: [{translateY: 0}, {scaleX: 1}, {scaleY: 1}]};
const flat = {transform: [{translateY: 0.05 * BALL}, {scaleX: 1.08}, {scaleY: 0.9}]};
const near = {opacity: 1, transform: [{scaleX: 1}, {scaleY: 1}]};
const far = {opacity: 0.35, transform: [{scaleX: 0.55}, {scaleY: 0.7}]};

const jumping = {
  ...loop,
  animationName: {'0%': {...low, ...up}, '23.75%': {...high, ...down}, '47.5%': low, '100%': low},
};
const landing = {
  ...loop,
  animationName: {
    '0%': round,
    '47.2%': {...round, ...up},
    '50.3%': {...flat, ...up},
    '60.3%': round,
    '100%': round,
  },
};
const shading = {
  ...loop,
  animationName: {'0%': {...near, ...up}, '23.75%': {...far, ...down}, '47.5%': near, '100%': near},
};

/** A felt ball that bounces on the dock; it lies still for members who asked for less motion. */
export function BouncingBall() {
  const moves = !useReducedMotion();
  return (
    <View style={styles.place}>
      <Animated.View style={[styles.shadow, moves && shading]}>
        <Svg width={52} height={14}>
          <Defs>
            <RadialGradient id="ball-ground" cx="0.5" cy="0.5" r="0.5">
              <Stop offset={0} stopColor="#000000" stopOpacity={0.85} />
              <Stop offset={0.55} stopColor="#000000" stopOpacity={0.45} />
              <Stop offset={1} stopColor="#000000" stopOpacity={0} />
            </RadialGradient>
          </Defs>
          <Ellipse cx={26} cy={7} rx={26} ry={7} fill="url(#ball-ground)" />
        </Svg>
      </Animated.View>
      <Animated.View style={moves && jumping}>
        <Animated.View style={[styles.ball, moves && landing]}>
          <Image source={ballPhoto} style={StyleSheet.absoluteFill} contentFit="cover" />
          <Svg width={BALL} height={BALL}>
            <Defs>
              <RadialGradient id="ball-light" cx="0.34" cy="0.28" r="0.8">
                <Stop offset={0} stopColor="#FFFFFF" stopOpacity={0.3} />
                <Stop offset={0.45} stopColor="#FFFFFF" stopOpacity={0} />
                <Stop offset={0.8} stopColor="#000000" stopOpacity={0.12} />
                <Stop offset={1} stopColor="#000000" stopOpacity={0.45} />
              </RadialGradient>
            </Defs>
            <Rect width={BALL} height={BALL} fill="url(#ball-light)" />
          </Svg>
        </Animated.View>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: {alignItems: 'center', width: BALL, height: BALL + 15},
  ball: {
    width: BALL,
    height: BALL,
    borderRadius: BALL / 2,
    overflow: 'hidden',
    boxShadow: '0 3px 4px rgba(0,0,0,0.3)',
  },
  shadow: {position: 'absolute', top: BALL + 1, width: 52, height: 14},
});
