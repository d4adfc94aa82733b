import hit from '@assets/sounds/hit.wav';
import {useEffect, useEffectEvent} from 'react';
import {StyleSheet, Text, useWindowDimensions, View} from 'react-native';
import Animated, {
  Easing,
  FadeIn,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
  ZoomIn,
} from 'react-native-reanimated';
import Svg, {Circle, Defs, RadialGradient, Stop} from 'react-native-svg';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {buzz} from '@/kit/haptics';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {playSound} from '@/kit/playSound';

export interface Face {
  id: string;
  name: string;
  avatar: string | null;
}

interface Props {
  teamA: Face[];
  teamB: Face[];
  /** Chance chose the lineup. */
  random: boolean;
  onDone: () => void;
}

const LASTS_MS = 3000;

/** The moment in which a lineup is settled, over the whole sheet. It ends by itself. */
export function Celebration({teamA, teamB, random, onDone}: Props) {
  const {width} = useWindowDimensions();
  const burst = useSharedValue(0);
  const title = useSharedValue(0);
  const done = useEffectEvent(onDone);
  useEffect(() => {
    buzz('Success');
    playSound(hit, 0.8);
    burst.set(withTiming(1, {duration: 1100, easing: Easing.out(Easing.cubic)}));
    title.set(withDelay(260, withSpring(1, {damping: 9, stiffness: 140})));
    const end = setTimeout(() => done(), LASTS_MS);
    return () => clearTimeout(end);
  }, [burst, title]);

  const glow = useAnimatedStyle(() => ({
    opacity: 1 - 0.55 * burst.get(),
    transform: [{scale: 0.3 + 2.2 * burst.get()}],
  }));
  const ring = useAnimatedStyle(() => ({opacity: 1 - burst.get(), transform: [{scale: 0.2 + 3.2 * burst.get()}]}));
  const secondRing = useAnimatedStyle(() => ({
    opacity: Math.max(0, 1 - 1.3 * burst.get()),
    transform: [{scale: 0.1 + 2.2 * burst.get()}],
  }));
  const heading = useAnimatedStyle(() => ({
    opacity: Math.min(1, 1.4 * title.get()),
    transform: [{scale: 0.4 + 0.6 * title.get()}],
  }));
  return (
    <Animated.View entering={FadeIn.duration(180)} role="alert" style={styles.stage}>
      <View style={styles.sky}>
        <Animated.View style={[styles.glow, glow]}>
          <Svg width={300} height={300}>
            <Defs>
              <RadialGradient id="lineup-burst">
                <Stop offset={0} stopColor={color.accent} stopOpacity={0.85} />
                <Stop offset={0.45} stopColor={color.accent} stopOpacity={0.35} />
                <Stop offset={1} stopColor={color.accent} stopOpacity={0} />
              </RadialGradient>
            </Defs>
            <Circle cx={150} cy={150} r={150} fill="url(#lineup-burst)" />
          </Svg>
        </Animated.View>
        <Animated.View style={[styles.ring, ring]} />
        <Animated.View style={[styles.ring, styles.thin, secondRing]} />
        {CONFETTI_PIECES.map((piece, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the pieces never change
          <ConfettiPiece key={index} piece={piece} burst={burst} />
        ))}
      </View>
      <Animated.View style={[styles.heading, heading]}>
        <Text style={styles.kicker}>{random ? 'RASTGELE SEÇİLDİ · MAÇ KESİNLEŞTİ' : 'MAÇ KESİNLEŞTİ'}</Text>
        <Text role="heading" style={[styles.title, {fontSize: Math.min(46, 0.145 * (width - 32))}]}>
          KADRO HAZIR!
        </Text>
      </Animated.View>
      <View style={styles.teams}>
        <Team faces={teamA} ring={color.accent} />
        <Animated.Text entering={ZoomIn.delay(700).springify()} style={styles.versus}>
          VS
        </Animated.Text>
        <Team faces={teamB} ring="#FFFFFF" />
      </View>
      <Animated.Text entering={FadeIn.delay(1000)} style={styles.note}>
        Oyunculara “Maça dahil oldun” bildirimi gitti
      </Animated.Text>
    </Animated.View>
  );
}

const Team = ({faces, ring}: {faces: Face[]; ring: string}) => (
  <View style={styles.team}>
    {faces.map(({id, name, avatar}, place) => (
      <Animated.View
        key={id}
        entering={ZoomIn.delay(520 + 120 * place)
          .springify()
          .damping(10)}
        style={[styles.face, {borderColor: ring}]}
      >
        <MemberPhoto dark name={name} url={avatar} size={50} />
      </Animated.View>
    ))}
  </View>
);

const PIECES = 40;
const COLORS = [color.accent, color.accent, '#FFFFFF', '#FF9F43', '#9FA2A6'];

const CONFETTI_PIECES = Array.from({length: PIECES}, (_, index) => {
  const angle = (index / PIECES) * 2 * Math.PI + (index % 3) * 0.2;
  const distance = 140 + ((53 * index) % 120);
  const width = 6 + 3 * (index % 3);
  return {
    dx: Math.cos(angle) * distance,
    dy: Math.sin(angle) * distance,
    rotation: (47 * index) % 360,
    size: {width, height: 1.6 * width, backgroundColor: COLORS[index % COLORS.length]},
  };
});

interface PieceProps {
  piece: (typeof CONFETTI_PIECES)[number];
  burst: SharedValue<number>;
}

/** Thrown from the middle, it turns and begins to fall. */
function ConfettiPiece({piece, burst}: PieceProps) {
  const {dx, dy, rotation, size} = piece;
  const flying = useAnimatedStyle(() => {
    const flown = burst.get();
    return {
      opacity: flown < 0.85 ? 1 : (1 - flown) / 0.15,
      transform: [
        {translateX: dx * flown},
        {translateY: dy * flown + 90 * flown ** 2},
        {rotate: `${rotation + 540 * flown}deg`},
        {scale: 0.4 + 0.8 * flown},
      ],
    };
  });
  return <Animated.View style={[styles.piece, size, flying]} />;
}

const styles = StyleSheet.create({
  stage: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    backgroundColor: 'rgba(10,13,17,0.9)',
  },
  sky: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  glow: {position: 'absolute'},
  ring: {
    position: 'absolute',
    width: 160,
    height: 160,
    borderRadius: 80,
    borderWidth: 4,
    borderColor: color.accent,
  },
  thin: {borderWidth: 3},
  piece: {position: 'absolute', borderRadius: 2},
  heading: {alignItems: 'center'},
  kicker: {fontFamily: Font.black, fontSize: 13, letterSpacing: 2, color: color.accent, textAlign: 'center'},
  title: {
    fontFamily: Font.displayBlack,
    lineHeight: 54,
    color: color.accent,
    textAlign: 'center',
    textShadowColor: 'rgba(221,244,0,0.6)',
    textShadowRadius: 18,
  },
  teams: {flexDirection: 'row', alignItems: 'center', gap: 14, marginTop: 26},
  team: {flexDirection: 'row', gap: 6},
  face: {borderWidth: 3, borderRadius: 28},
  versus: {fontFamily: Font.displayBlack, fontSize: 22, color: color.text},
  note: {fontFamily: Font.medium, fontSize: 13, color: 'rgba(255,255,255,0.7)', textAlign: 'center', marginTop: 22},
});
