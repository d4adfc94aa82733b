import {Image, type ImageSource} from 'expo-image';
import {type PropsWithChildren, useEffect, useRef} from 'react';
import {type ColorValue, ScrollView, StyleSheet, Text, View} from 'react-native';
import Animated, {
  Easing,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import {SafeAreaView} from 'react-native-safe-area-context';
import {scheduleOnRN} from 'react-native-worklets';
import {HOW_TO_ORDER} from '@/data/howTo';
import {Bands} from './Bands';
import {BrandHeader} from './BrandHeader';
import {dotRoom, Font} from './Font';
import {goBack} from './goBack';
import {HowToPlayButton} from './HowToPlayButton';
import {Ic, type IconName} from './Ic';
import {reopenMatchModes} from './reopenMatchModes';

interface Props {
  /** The mode's place in `HOW_TO_ORDER`, which is also its tile in the launcher. */
  modeIndex: number;
  source: ImageSource | number;
  /** A translucent colour over the whole photo. */
  tint: ColorValue;
  /** Red, green and blue of the shade that grows towards the foot. */
  shade: readonly [number, number, number];
  chip: {icon: IconName; text: string};
  title: string;
  subtitle: string;
  accent: ColorValue;
  accentText: ColorValue;
}

/** Enough that no step shows between two of them. */
const SHADES = 72;

/** Championship and training have no tile to go back to. */
const WITHOUT_TILE = [1, 3];

/** The full-screen page of a match mode: it rises into view, and its back control leads back to the mode's tile. */
export function ModeScreen(props: PropsWithChildren<Props>) {
  const {modeIndex, source, tint, shade, chip, title, subtitle, accent, accentText, children} = props;
  const progress = useSharedValue(0);
  const leaving = useRef(false);

  useEffect(() => {
    progress.set(withTiming(1, {duration: 620, easing: Easing.out(Easing.cubic)}));
  }, [progress]);

  function leave() {
    if (!WITHOUT_TILE.includes(modeIndex)) reopenMatchModes(modeIndex);
    goBack();
  }

  function back() {
    if (leaving.current) return;
    leaving.current = true;
    progress.set(
      withTiming(0, {duration: 240, easing: Easing.in(Easing.cubic)}, finished => {
        if (finished) scheduleOnRN(leave);
      }),
    );
  }

  const mode = HOW_TO_ORDER[modeIndex];
  const photo = useAnimatedStyle(() => ({transform: [{scale: 1.06 - 0.06 * progress.get()}]}));
  const header = useAnimatedStyle(() => ({opacity: progress.get()}));
  return (
    <View style={styles.page}>
      <Animated.View style={[StyleSheet.absoluteFill, photo]}>
        <Image source={source} contentFit="cover" style={StyleSheet.absoluteFill} />
      </Animated.View>
      <View style={[StyleSheet.absoluteFill, {backgroundColor: tint}]} />
      <View style={StyleSheet.absoluteFill}>
        <Bands color={shade} count={SHADES} alpha={down => 0.25 + 0.7 * down ** 1.2} />
      </View>
      <SafeAreaView style={styles.frame}>
        <Animated.View style={header}>
          <BrandHeader disc onBack={back} />
        </Animated.View>
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
          <Entrance progress={progress} start={0} rise={26}>
            <View style={[styles.chip, {backgroundColor: accent}]}>
              <Text style={[styles.chipText, {color: accentText}]}>
                <Ic name={chip.icon} size={12} />
                {'  '}
                {chip.text}
              </Text>
            </View>
          </Entrance>
          <Entrance progress={progress} start={0.1} rise={34}>
            <Text role="heading" style={styles.title}>
              {title}
            </Text>
          </Entrance>
          <Entrance progress={progress} start={0.2} rise={26}>
            <Text style={styles.subtitle}>{subtitle}</Text>
          </Entrance>
          <Entrance progress={progress} start={0.26} rise={26}>
            <HowToPlayButton light mode={mode && mode !== 'championship' ? mode : 'league'} style={styles.howTo} />
          </Entrance>
          <Entrance progress={progress} start={0.32} rise={48}>
            <View style={styles.body}>{children}</View>
          </Entrance>
        </ScrollView>
      </SafeAreaView>
    </View>
  );
}

interface EntranceProps {
  progress: SharedValue<number>;
  /** How far the page has opened when this block begins to show. */
  start: number;
  /** How far below its place it begins. */
  rise: number;
}

function Entrance({progress, start, rise, children}: PropsWithChildren<EntranceProps>) {
  const rising = useAnimatedStyle(() => {
    const shown = interpolate(progress.get(), [start, 1], [0, 1], 'clamp');
    return {opacity: shown, transform: [{translateY: rise * (1 - shown)}]};
  });
  return <Animated.View style={rising}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  page: {flex: 1, overflow: 'hidden', backgroundColor: '#0C1014'},
  frame: {flex: 1},
  content: {flexGrow: 1, paddingHorizontal: 20, paddingTop: 70, paddingBottom: 40},
  chip: {alignSelf: 'flex-start', paddingHorizontal: 11, paddingVertical: 5, marginBottom: 10, borderRadius: 999},
  chipText: {fontFamily: Font.semibold, fontSize: 12},
  title: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 40,
    lineHeight: 44,
    letterSpacing: -0.8,
    color: '#FFFFFF',
  },
  subtitle: {
    fontFamily: Font.regular,
    fontSize: 16,
    lineHeight: 22,
    marginTop: 4,
    color: 'rgba(255,255,255,0.85)',
  },
  howTo: {alignSelf: 'flex-start', marginTop: 12},
  body: {gap: 12, marginTop: 22},
});
