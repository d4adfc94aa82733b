import background from '@assets/images/match-layer-league.jpg';
import {Image} from 'expo-image';
import {type Href, router, usePathname} from 'expo-router';
import {type ReactNode, useEffect, useRef, useState} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import Animated, {
  cubicBezier,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import {SafeAreaView} from 'react-native-safe-area-context';
import {scheduleOnRN} from 'react-native-worklets';
import {Bands} from '@/kit/Bands';
import {BlurReveal} from '@/kit/BlurReveal';
import {BrandHeader} from '@/kit/BrandHeader';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {goBack} from '@/kit/goBack';
import {Ic, type IconName} from '@/kit/Ic';
import {openPage} from '@/kit/openPage';
import {openTab} from '@/kit/openTab';
import {Pressable} from '@/kit/Pressable';
import {reopenMatchModes} from '@/kit/reopenMatchModes';
import {getLeagueSeason} from '@/matches/leagueSeason';
import {LevelScale} from './LevelScale';
import {MenuCard} from './MenuCard';
import {CourtIcon, SearchIcon} from './MenuIcons';
import {PointsFigure} from './PointsFigure';

/** The league tile's place in the launcher. */
const LEAGUE_TILE = 0;
const SPRING = {stiffness: 339, damping: 22, mass: 1};

/** The league's own page: where the member stands, and every way to the next match. */
export function MatchMenuScreen() {
  const fromLauncher = usePathname() === '/pelto-league';
  const still = useReducedMotion();
  const [daysLeft] = useState(() => getLeagueSeason().daysLeft);
  const leaving = useRef(false);
  const away = useSharedValue(0);
  const panel = useSharedValue(0);
  const find = useSharedValue(0);
  const create = useSharedValue(0);

  useEffect(() => {
    panel.set(withDelay(60, withTiming(1, {duration: 520, easing: Easing.out(Easing.cubic)})));
    find.set(withDelay(120, withSpring(1, SPRING)));
    create.set(withDelay(210, withSpring(1, SPRING)));
  }, [panel, find, create]);

  function leave() {
    reopenMatchModes(LEAGUE_TILE);
    goBack();
  }
  function back() {
    if (leaving.current) return;
    leaving.current = true;
    if (!fromLauncher) return goBack();
    away.set(withTiming(1, {duration: 240, easing: Easing.in(Easing.cubic)}, () => scheduleOnRN(leave)));
  }

  const sinking = useAnimatedStyle(() => ({opacity: 1 - away.get(), transform: [{translateY: 30 * away.get()}]}));
  const falling = useAnimatedStyle(() => ({opacity: panel.get(), transform: [{translateY: -28 * (1 - panel.get())}]}));
  return (
    <View style={styles.page}>
      <Image source={background} contentFit="cover" style={StyleSheet.absoluteFill} />
      <View style={[StyleSheet.absoluteFill, styles.untouched]}>
        <Bands color={[12, 16, 20]} count={24} alpha={down => 0.18 + 0.6 * down ** 1.6} />
      </View>
      {/* The sky is too bright for the header's small letters. */}
      <View style={styles.sky}>
        <Bands color={[12, 16, 20]} count={8} alpha={down => 0.6 * (1 - down) ** 1.5} />
      </View>
      <Animated.View style={[styles.frame, sinking]}>
        <SafeAreaView style={styles.frame}>
          <BrandHeader disc onBack={back} label="Geri dön" />
          <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
            <Animated.View style={[styles.panel, falling]}>
              <Text style={styles.season}>Sezon bitimine kalan</Text>
              <Text style={styles.days}>
                {daysLeft}
                <Text style={styles.unit}> gün</Text>
              </Text>
              <View style={styles.chips}>
                <Chip text="Sıralama" after="arrow-forward" label="Sıralamaya git" to="/explore" />
                <Chip text="Meydan oku" before="flash" label="Meydan okumalar" to="/challenges" />
                <Chip text="Kortlar" before="location" label="Kort rehberi" to="/courts" />
              </View>
              <PointsFigure />
              <LevelScale />
            </Animated.View>
            <View style={styles.cards}>
              <Rising progress={find}>
                <MenuCard
                  look="lime"
                  icon={<SearchIcon />}
                  kicker="Yakınındaki oyuncular"
                  title="Maç bul"
                  detail="Sana uygun rakibi keşfet"
                  onPress={() => openTab('/matches')}
                />
              </Rising>
              <Rising progress={create}>
                <MenuCard
                  icon={<CourtIcon />}
                  kicker="Kortunu ve saatini seç"
                  title="Maç oluştur"
                  detail="Tarih, saat ve kortunu belirle"
                  onPress={() => router.push('/create-match')}
                />
              </Rising>
              <Rising progress={create}>
                <MenuCard
                  look="dashed"
                  icon={
                    <Text style={styles.accent}>
                      <Ic name="stats-chart" size={30} />
                    </Text>
                  }
                  kicker="Saat belli değil mi?"
                  title="Maç anketi"
                  detail="5 saate kadar öner, en çok oy alana ilan aç"
                  label="Maç anketi aç"
                  onPress={() => router.push('/poll/new')}
                />
              </Rising>
            </View>
          </ScrollView>
          <View style={styles.footer}>
            <View style={styles.rule} />
            <Text style={styles.motto}>
              Kendi seviyende oyna<Text style={styles.accent}>{'  ·  '}</Text>PELTO’da yüksel
            </Text>
            <View style={styles.rule} />
          </View>
        </SafeAreaView>
      </Animated.View>
      {!still && <Animated.View style={[styles.ring, OPENING]} />}
      <BlurReveal />
    </View>
  );
}

function Rising({progress, children}: {progress: SharedValue<number>; children: ReactNode}) {
  const rising = useAnimatedStyle(() => ({
    opacity: Math.min(1, 2 * progress.get()),
    transform: [{translateY: 90 * (1 - progress.get())}, {scale: 0.9 + 0.1 * progress.get()}],
  }));
  return <Animated.View style={rising}>{children}</Animated.View>;
}

interface ChipProps {
  text: string;
  before?: IconName;
  after?: IconName;
  label: string;
  to: Href;
}

function Chip({text, before, after, label, to}: ChipProps) {
  return (
    <Pressable accessibilityRole="link" accessibilityLabel={label} style={styles.chip} onPress={() => openPage(to)}>
      <Text style={styles.chipText}>
        {before && <Ic name={before} size={13} />}
        {before && ' '}
        {text}
        {after && ' '}
        {after && <Ic name={after} size={13} />}
      </Text>
    </Pressable>
  );
}

/** A ring that grows over the page as it opens. */
const OPENING = {
  animationName: {
    '0%': {opacity: 0, transform: [{scale: 0.4}]},
    '15%': {opacity: 0.9},
    '100%': {opacity: 0, transform: [{scale: 9}]},
  },
  animationDuration: 650,
  animationTimingFunction: cubicBezier(0.33, 1, 0.68, 1),
  animationFillMode: 'both',
} as const;

const styles = StyleSheet.create({
  page: {flex: 1, overflow: 'hidden', backgroundColor: '#1D2024'},
  untouched: {pointerEvents: 'none'},
  sky: {position: 'absolute', top: 0, left: 0, right: 0, height: 260, pointerEvents: 'none'},
  frame: {flex: 1},
  accent: {color: color.accent},
  content: {flexGrow: 1, justifyContent: 'center', gap: 34, paddingHorizontal: 23, paddingVertical: 16},
  panel: {alignItems: 'center'},
  season: {fontFamily: Font.medium, fontSize: 14.5, color: color.soft},
  days: {fontFamily: Font.displayBlack, fontSize: 40, lineHeight: 46, color: color.text},
  unit: {fontSize: 22, color: color.accent},
  chips: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 7,
    marginTop: 12,
    marginHorizontal: -14,
  },
  chip: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 11,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.28)',
    backgroundColor: 'rgba(12,16,20,0.45)',
  },
  chipText: {fontFamily: Font.semibold, fontSize: 13, color: color.text},
  cards: {gap: 13},
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 23,
    paddingVertical: 12,
  },
  rule: {width: 14, height: 2, borderRadius: 1, backgroundColor: color.accent},
  motto: {flexShrink: 1, fontFamily: Font.medium, fontSize: 12.5, color: color.soft, textAlign: 'center'},
  ring: {
    position: 'absolute',
    bottom: 40,
    alignSelf: 'center',
    width: 120,
    height: 120,
    borderRadius: 60,
    borderWidth: 3,
    borderColor: color.accent,
    backgroundColor: 'rgba(221,244,0,0.06)',
    pointerEvents: 'none',
  },
});
