import ballPhoto from '@assets/images/ball-felt.jpg';
import {Image} from 'expo-image';
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import Svg, {Defs, Ellipse, RadialGradient, Rect, Stop} from 'react-native-svg';
import {BALL, JUMP} from './dockLayout';

const up = {duration: 380, easing: Easing.out(Easing.quad)};
const down = {duration: 380, easing: Easing.in(Easing.quad)};

/** A felt ball that bounces on the dock; it lies still for members who asked for less motion. */
export function BouncingBall() {
  const still = useReducedMotion();
  const lift = useSharedValue(0);
  const squash = useSharedValue(0);

  useEffect(() => {
    if (still) return;
    lift.set(
      withRepeat(
        withSequence(withTiming(-JUMP, up), withTiming(0, down), withDelay(840, withTiming(0, {duration: 0}))),
        -1,
      ),
    );
    const flatten = withDelay(755, withTiming(1, {duration: 50, easing: Easing.out(Easing.quad)}));
    const recover = withTiming(0, {duration: 160, easing: Easing.out(Easing.quad)});
    squash.set(withRepeat(withSequence(flatten, recover, withDelay(635, withTiming(0, {duration: 0}))), -1));
    return () => {
      cancelAnimation(lift);
      cancelAnimation(squash);
    };
  }, [still, lift, squash]);

  const ball = useAnimatedStyle(() => ({
    transform: [
      {translateY: lift.get() + 0.05 * BALL * squash.get()},
      {scaleX: 1 + 0.08 * squash.get()},
      {scaleY: 1 - 0.1 * squash.get()},
    ],
  }));
  const shadow = useAnimatedStyle(() => {
    const nearness = 1 + lift.get() / JUMP;
    return {
      opacity: 0.35 + 0.65 * nearness,
      transform: [{scaleX: 0.55 + 0.45 * nearness}, {scaleY: 0.7 + 0.3 * nearness}],
    };
  });

  return (
    <View style={styles.place}>
      <Animated.View style={[styles.shadow, shadow]}>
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
      <Animated.View style={[styles.cast, ball]}>
        <View style={styles.ball}>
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
        </View>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: {alignItems: 'center', width: BALL, height: BALL + 15},
  cast: {borderRadius: BALL / 2, boxShadow: '0 3px 4px rgba(0,0,0,0.3)'},
  ball: {width: BALL, height: BALL, borderRadius: BALL / 2, overflow: 'hidden'},
  shadow: {position: 'absolute', top: BALL + 1, width: 52, height: 14},
});
