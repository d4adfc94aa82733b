import {useEffect, useEffectEvent, useRef, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import Svg, {Circle, Defs, Path, RadialGradient, Stop} from 'react-native-svg';
import {scheduleOnRN} from 'react-native-worklets';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {buzz} from '@/kit/haptics';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {GlowFill} from './GlowFill';

interface Props {
  onSignIn: () => void;
  onSignUp: () => void;
}

const BALL = 50;
const HEIGHT = 62;
const INSET = 6;

type Side = 1 | -1;

/** A ball in the middle of its track: to the left it signs in, to the right it signs up. The words do the same. */
export function SlideToStart({onSignIn, onSignUp}: Props) {
  const [width, setWidth] = useState(0);
  const travel = Math.max(1, width / 2 - BALL / 2 - INSET);
  const offset = useSharedValue(0);
  const finishing = useSharedValue(false);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(rest.current), []);

  const arrive = useEffectEvent((side: Side) => {
    if (side === 1) onSignUp();
    else onSignIn();
    rest.current = setTimeout(() => {
      offset.set(0);
      finishing.set(false);
    }, 500);
  });
  const callArrive = (side: Side) => arrive(side);

  function finish(side: Side) {
    'worklet';
    if (finishing.get()) return;
    finishing.set(true);
    scheduleOnRN(buzz, 'Success');
    offset.set(
      withTiming(side * travel, {duration: 160, easing: Easing.out(Easing.quad)}, () => scheduleOnRN(callArrive, side)),
    );
  }

  const drag = Gesture.Pan()
    .minDistance(0)
    .hitSlop(INSET)
    .onUpdate(({translationX}) => {
      if (!finishing.get()) offset.set(Math.min(travel, Math.max(-travel, translationX)));
    })
    .onEnd(({translationX}, kept) => {
      if (finishing.get()) return;
      if (kept && Math.abs(translationX) > 0.7 * travel) finish(translationX < 0 ? -1 : 1);
      else offset.set(withSpring(0, SPRING));
    });

  const roll = useAnimatedStyle(() => ({
    transform: [{translateX: offset.get()}, {rotate: `${offset.get() * 1.8}deg`}],
  }));
  const fade = useAnimatedStyle(() => ({
    opacity: interpolate(Math.abs(offset.get()) / travel, [0.3, 1], [1, 0], 'clamp'),
  }));

  return (
    <View style={styles.track} onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}>
      <GlowFill offset={offset} half={travel} direction={1} color={color.accent} />
      <GlowFill offset={offset} half={travel} direction={-1} color="#FFFFFF" />
      <Animated.View style={[styles.labels, fade]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Giriş yap"
          hitSlop={8}
          onPress={() => finish(-1)}
          style={[styles.half, styles.signIn]}
        >
          <Text style={styles.dim}>
            <Ic name="chevron-back" size={15} />
          </Text>
          <Text style={styles.label}>Giriş yap</Text>
        </Pressable>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Kayıt ol"
          hitSlop={8}
          onPress={() => finish(1)}
          style={[styles.half, styles.signUp]}
        >
          <Text style={[styles.label, styles.neon]}>Kayıt ol</Text>
          <Text style={[styles.neon, styles.soft]}>
            <Ic name="chevron-forward" size={15} />
          </Text>
        </Pressable>
      </Animated.View>
      <GestureDetector gesture={drag}>
        <Animated.View aria-hidden importantForAccessibility="no-hide-descendants" style={[styles.ball, roll]}>
          <Ball />
        </Animated.View>
      </GestureDetector>
    </View>
  );
}

function Ball() {
  return (
    <Svg width={BALL} height={BALL} fill="none">
      <Defs>
        <RadialGradient id="slide-ball" cx="0.5" cy="0.5" r="0.5">
          <Stop offset={0.55} stopColor="#5E6800" stopOpacity={0} />
          <Stop offset={1} stopColor="#5E6800" stopOpacity={0.4} />
        </RadialGradient>
      </Defs>
      <Circle cx="25" cy="25" r="25" fill={color.accent} />
      <Path d="M11 9Q25 25 11 41" stroke="#FFFFFF" strokeWidth={2.4} strokeLinecap="round" />
      <Path d="M39 9Q25 25 39 41" stroke="#FFFFFF" strokeWidth={2.4} strokeLinecap="round" />
      <Circle cx="25" cy="25" r="25" fill="url(#slide-ball)" />
    </Svg>
  );
}

const SPRING = {mass: 1, stiffness: 375, damping: 19};

const styles = StyleSheet.create({
  track: {
    height: HEIGHT,
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: HEIGHT / 2,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.32)',
    backgroundColor: 'rgba(22,24,29,0.55)',
  },
  labels: {...StyleSheet.absoluteFill, flexDirection: 'row'},
  half: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6},
  signIn: {justifyContent: 'flex-end', paddingRight: 41},
  signUp: {justifyContent: 'flex-start', paddingLeft: 41},
  label: {fontFamily: Font.bold, fontSize: 16, color: color.text},
  neon: {color: color.accent},
  soft: {opacity: 0.75},
  dim: {color: 'rgba(255,255,255,0.6)'},
  ball: {
    alignSelf: 'center',
    width: BALL,
    height: BALL,
    borderRadius: BALL / 2,
    boxShadow: '0 3px 10px rgba(0,0,0,0.45)',
  },
});
