import {useEffect, useEffectEvent, useRef} from 'react';
import {StyleSheet, Text, useWindowDimensions} from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import Svg, {Path} from 'react-native-svg';
import {scheduleOnRN} from 'react-native-worklets';
import {Font} from '@/kit/Font';

const BALL = 56;

interface Props {
  /** Runs once, when the intro has ended. */
  onDone: () => void;
  /** Stretches every time of the intro. */
  slow?: number;
}

/** The opening: a ball pops up, grows until its lime fills the screen, shows the name and fades away over the running app. */
export function IntroSplash({onDone, slow = 1}: Props) {
  const {width, height} = useWindowDimensions();
  const fill = (1.15 * Math.hypot(width, height)) / BALL;
  const pop = useSharedValue(0);
  const grow = useSharedValue(0);
  const words = useSharedValue(0);
  const fade = useSharedValue(1);

  const done = useRef(false);
  const finish = useEffectEvent(() => {
    if (done.current) return;
    done.current = true;
    onDone();
  });

  useEffect(() => {
    const timing = (to: number, duration: number, easing = Easing.inOut(Easing.quad)) =>
      withTiming(to, {duration: duration * slow, easing});
    const callFinish = () => finish();
    pop.set(withSequence(timing(1.15, 260, Easing.out(Easing.cubic)), timing(1, 140)));
    grow.set(withDelay(520 * slow, timing(1, 520, Easing.in(Easing.cubic))));
    words.set(withDelay(1000 * slow, timing(1, 380, Easing.out(Easing.cubic))));
    const leave = {duration: 300 * slow, easing: Easing.inOut(Easing.quad)};
    fade.set(
      withDelay(
        1750 * slow,
        withTiming(0, leave, () => scheduleOnRN(callFinish)),
      ),
    );
    const fallback = setTimeout(callFinish, 3500 * slow);
    return () => clearTimeout(fallback);
  }, [pop, grow, words, fade, slow]);

  const layer = useAnimatedStyle(() => ({opacity: fade.get()}));
  const ball = useAnimatedStyle(() => ({
    transform: [{scale: pop.get() * (1 + grow.get() ** 2 * fill)}, {rotate: `${pop.get() * 90 + grow.get() * 200}deg`}],
  }));
  const seams = useAnimatedStyle(() => ({opacity: 1 - Math.min(1, 3 * grow.get())}));
  const name = useAnimatedStyle(() => ({
    opacity: words.get(),
    transform: [{scale: 0.9 + 0.1 * words.get()}, {translateY: (1 - words.get()) * 14}],
  }));

  return (
    <Animated.View style={[styles.layer, layer]}>
      <Animated.View style={[styles.ball, ball]}>
        <Animated.View style={seams}>
          <Svg
            width={BALL}
            height={BALL}
            stroke="#FFFFFF"
            strokeOpacity={0.9}
            strokeWidth={3}
            strokeLinecap="round"
            fill="none"
          >
            <Path d="M10 9C23 19 23 37 10 47" />
            <Path d="M46 9C33 19 33 37 46 47" />
          </Svg>
        </Animated.View>
      </Animated.View>
      <Animated.View style={[styles.words, name]}>
        <Text style={styles.name}>PELTO</Text>
        <Text style={styles.tennis}>TENİS</Text>
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 1000,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    pointerEvents: 'none',
    backgroundColor: '#16181D',
  },
  ball: {
    width: BALL,
    height: BALL,
    borderRadius: BALL / 2,
    backgroundColor: '#DDF400',
    boxShadow: '0 0 18px rgba(221,244,0,0.8)',
  },
  words: {position: 'absolute', alignItems: 'center'},
  name: {fontFamily: Font.displayBlack, fontSize: 64, lineHeight: 64, letterSpacing: 2, color: '#16181D'},
  tennis: {fontFamily: Font.display, fontSize: 22, lineHeight: 30, letterSpacing: 10, color: '#16181D'},
});
