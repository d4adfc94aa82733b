import {ScrollView, StyleSheet, Text, View} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import Svg, {Circle, Defs, RadialGradient, Rect, Stop} from 'react-native-svg';
import type {Database} from '@/backend/schema';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {Modal} from '@/kit/Modal';
import {Pressable} from '@/kit/Pressable';
import {space} from '@/kit/space';
import {upper} from '@/kit/upper';
import {BADGES} from './badges';
import {Confetti} from './Confetti';

export type SeasonResult = Database['public']['Tables']['season_results']['Row'];

interface Props {
  result: SeasonResult;
  /** Codes of season badges. */
  badges: string[];
  onClose: () => void;
}

/** A member's place at the end of a season, over the whole screen. */
export function SeasonCelebration({result, badges, onClose}: Props) {
  const insets = useSafeAreaInsets();
  const still = useReducedMotion();
  const {season, rank_tr: rank, players_tr: players} = result;
  const onPodium = rank <= 3;
  const seasonBadges = BADGES.filter(({code}) => badges.includes(code));
  return (
    <Modal animationType="fade" statusBarTranslucent navigationBarTranslucent onRequestClose={onClose}>
      <View style={styles.page}>
        <Backdrop />
        {!still && <Confetti />}
        <ScrollView
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.scroll, {paddingTop: insets.top + 20, paddingBottom: insets.bottom + 20}]}
        >
          <Animated.View style={[styles.content, !still && ENTRANCE]}>
            <Text style={styles.kicker}>{`SEZON ${season} BİTTİ`}</Text>
            <View style={[styles.emblem, onPodium && styles.podium]}>
              <Text style={onPodium ? styles.dark : styles.accent}>
                <Ic name={onPodium ? 'trophy' : 'medal'} size={44} />
              </Text>
            </View>
            <Text style={styles.label}>TÜRKİYE SIRAN</Text>
            <Text role="heading" style={styles.rank}>{`#${rank}`}</Text>
            <Text style={styles.share}>{`${players} oyuncu arasında · ilk %${topPercent(rank, players)}`}</Text>
            <View style={styles.tiles}>
              {result.rank_district ? (
                <Tile value={`#${result.rank_district}`} label={upper(result.district ?? 'Semt')} />
              ) : null}
              {result.rank_city ? <Tile value={`#${result.rank_city}`} label={upper(result.city ?? 'Şehir')} /> : null}
              <Tile value={grouped(result.points)} label="PUAN" />
            </View>
            <View style={styles.tiles}>
              <Tile value={result.season_matches} label="SEZON MAÇI" />
              <Tile value={result.season_wins} label="GALİBİYET" />
            </View>
            {seasonBadges.length > 0 && (
              <View style={styles.badges}>
                {seasonBadges.map(badge => (
                  <View key={badge.code} style={[styles.badge, {backgroundColor: badge.color}]}>
                    <Text style={styles.badgeText}>
                      <Ic name={badge.icon} size={12} />
                      {`  ${badge.title}`}
                    </Text>
                  </View>
                ))}
              </View>
            )}
            <Text style={styles.note}>Puanın yeni sezona aynen taşınır. Yeni sezonda daha yukarı!</Text>
            <Pressable
              accessibilityRole="button"
              style={({pressed}) => [styles.button, pressed && styles.pressed]}
              onPress={onClose}
            >
              <Text style={styles.buttonText}>Yeni sezona başla</Text>
            </Pressable>
          </Animated.View>
        </ScrollView>
      </View>
    </Modal>
  );
}

/** The share of players at or above this place, in whole percents. */
export const topPercent = (rank: number, players: number) =>
  players > 1 ? Math.max(1, Math.round((rank / players) * 100)) : 100;

export function Tile({value, label}: {value: string | number; label: string}) {
  return (
    <View style={styles.tile}>
      <Text numberOfLines={1} adjustsFontSizeToFit style={styles.tileValue}>
        {value}
      </Text>
      <Text numberOfLines={1} style={styles.tileLabel}>
        {label}
      </Text>
    </View>
  );
}

function Backdrop() {
  return (
    <View style={styles.backdrop}>
      <Svg width="100%" height="100%">
        <Defs>
          <RadialGradient id="season-end" cx="0.5" cy="0.3" r="0.8">
            <Stop offset={0} stopColor="#3F4246" />
            <Stop offset={1} stopColor="#0C1014" />
          </RadialGradient>
          <RadialGradient id="season-glow">
            <Stop offset={0.5} stopColor={color.accent} stopOpacity={0.12} />
            <Stop offset={1} stopColor={color.accent} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Rect width="100%" height="100%" fill="url(#season-end)" />
        <Circle cx="50%" cy="30%" r={140} fill="url(#season-glow)" />
      </Svg>
    </View>
  );
}

/** Grows into view and a little beyond. */
const ENTRANCE = {
  animationName: {from: {opacity: 0, transform: [{scale: 0.85}]}, to: {opacity: 1, transform: [{scale: 1}]}},
  animationDuration: 700,
  animationTimingFunction: cubicBezier(0.3, 1.5, 0.6, 1),
  animationFillMode: 'both',
} as const;

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  backdrop: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  scroll: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: space.xl},
  content: {width: '100%', maxWidth: 420, alignItems: 'center'},
  kicker: {fontFamily: Font.black, fontSize: 14, letterSpacing: 2.4, color: color.accent},
  emblem: {
    width: 96,
    height: 96,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 20,
    marginBottom: 18,
    borderRadius: 48,
    borderWidth: 2,
    borderColor: color.accent,
  },
  podium: {backgroundColor: color.accent, boxShadow: '0px 0px 36px rgba(221,244,0,0.35)'},
  dark: {color: '#16181D'},
  accent: {color: color.accent},
  label: {fontFamily: Font.bold, fontSize: 12, letterSpacing: 1.6, color: color.faint},
  rank: {fontFamily: Font.displayBlack, fontSize: 84, lineHeight: 88, color: color.text},
  share: {fontFamily: Font.medium, fontSize: 15, marginBottom: 20, color: color.soft},
  tiles: {alignSelf: 'stretch', flexDirection: 'row', gap: 10, marginBottom: 10},
  tile: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 12,
    paddingHorizontal: 6,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: '#24272C', // solid: the confetti falls behind it
  },
  tileValue: {fontFamily: Font.displayBlack, fontSize: 24, lineHeight: 28, color: color.text},
  tileLabel: {fontFamily: Font.bold, fontSize: 10.5, letterSpacing: 0.3, color: color.soft},
  badges: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8, marginTop: 6},
  badge: {paddingVertical: 7, paddingHorizontal: 12, borderRadius: 999},
  badgeText: {fontFamily: Font.bold, fontSize: 12.5, color: '#16181D'},
  note: {
    fontFamily: Font.regular,
    fontSize: 14,
    lineHeight: 20,
    maxWidth: 300,
    marginTop: 16,
    marginBottom: 18,
    textAlign: 'center',
    color: color.soft,
  },
  button: {
    alignSelf: 'stretch',
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    backgroundColor: color.accent,
  },
  pressed: {transform: [{scale: 0.97}]},
  buttonText: {fontFamily: Font.black, fontSize: 16, color: color.onAccent},
});
