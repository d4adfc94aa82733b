import {router} from 'expo-router';
import {type PropsWithChildren, useEffect} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import Animated, {useAnimatedStyle, useReducedMotion, useSharedValue, withSpring} from 'react-native-reanimated';
import {dotRoom, Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic, type IconName} from '@/kit/Ic';
import {P} from '@/kit/P';
import {SmallButton} from '@/kit/SmallButton';
import {entryName, isMyEntry} from '@/tournaments/entryName';
import {formatDateTime} from '@/tournaments/localDateTime';
import type {DrawRevealStep, Tournament, TournamentEntry} from '@/tournaments/tournamentRecords';
import {unitOf} from '@/tournaments/tournamentView';
import type {DrawPhaseState} from './drawPhase';
import {pulse} from './pulse';

/** What doesn't fit on two lines of a narrow phone is written smaller. */
const LONG_NAME = 26;

interface Props {
  tournament: Tournament;
  phase: DrawPhaseState['phase'];
  secondsToStart: number;
  /** How many have been drawn. */
  count: number;
  /** What is being drawn, and whom it names. */
  ball: DrawRevealStep | undefined;
  entry: TournamentEntry | undefined;
  memberId: string | null;
  onReplay: () => void;
}

/** Where the draw happens: what it waits for, who comes out now, and the way on when it is over. */
export function DrawStage({tournament, phase, secondsToStart, count, ball, entry, memberId, onReplay}: Props) {
  const total = tournament.draw_reveal?.length ?? 0;
  const name = entryName(entry);
  const long = name.length > LONG_NAME;
  return (
    <View aria-live="polite" style={styles.stage}>
      {phase === 'none' ? (
        <Waiting drawAt={tournament.draw_at} />
      ) : phase === 'countdown' ? (
        <Countdown tournament={tournament} seconds={secondsToStart} total={total} />
      ) : ball && entry ? (
        <>
          <Ball key={ball.entry}>
            <Text style={styles.count}>{`${count}/${total}`}</Text>
            {ball.seed !== null && (
              <Text style={styles.seed}>
                <Ic name="star" size={11} />
                {`  ${ball.seed}. SERİ BAŞI`}
              </Text>
            )}
            <Text
              numberOfLines={long ? 3 : 2}
              style={[styles.name, long && styles.longName, isMyEntry(entry, memberId) && styles.lime]}
            >
              {name}
            </Text>
            <Text style={styles.text}>{`${grouped(entry.rating ?? entry.player?.points ?? 0)} puan`}</Text>
            <Text style={[styles.target, styles.lime]}>
              <Ic name="arrow-down" size={18} />
              {`  ${targetOf(tournament, ball)}`}
            </Text>
          </Ball>
          <View style={styles.track}>
            <Animated.View style={[styles.fill, GROWING, {width: `${(100 * count) / Math.max(1, total)}%`}]} />
          </View>
        </>
      ) : (
        <>
          <Picture icon="trophy" gold />
          <Text style={styles.title}>Eşleşmeler belli oldu</Text>
          <Text style={styles.text}>Maçlarını turnuva sayfasında gör; rakibinle kortu ayarlayın.</Text>
          <SmallButton label="Turnuva sayfasına git" onPress={() => router.dismissTo(`/tournament/${tournament.id}`)} />
          <SmallButton label="Kurayı baştan izle" icon="refresh" kind="ghost" onPress={onReplay} />
        </>
      )}
    </View>
  );
}

function Waiting({drawAt}: {drawAt: string | null}) {
  const when = drawAt
    ? `Planlanan: ${formatDateTime(drawAt)}`
    : 'Yönetici kurayı başlatınca burada canlı izleyeceksin.';
  return (
    <>
      <Picture icon="shuffle" />
      <Text style={styles.title}>Kura henüz başlamadı</Text>
      <Text style={styles.text}>{`${when}\nBu sayfa açık kalsın, kendiliğinden başlar.`}</Text>
    </>
  );
}

function Countdown({tournament, seconds, total}: {tournament: Tournament; seconds: number; total: number}) {
  const still = useReducedMotion();
  const target = {league: 'lige giriyor', groups: 'gruplara dağıtılacak', knockout: 'eleme ağacına dağıtılacak'};
  return (
    <>
      <Text style={styles.title}>Kura başlıyor</Text>
      <Animated.View style={!still && pulse({transform: [{scale: 1}]}, {transform: [{scale: 1.08}]})}>
        <Text style={styles.seconds}>{seconds}</Text>
      </Animated.View>
      <Text style={styles.text}>{`${total} ${unitOf(tournament)} · ${target[tournament.format]}`}</Text>
    </>
  );
}

function targetOf({format}: Tournament, {slot, group}: DrawRevealStep): string {
  if (format === 'league') return 'Lige girdi';
  return format === 'groups' ? `${group}. Grup` : `${Math.floor((slot ?? 0) / 2) + 1}. eşleşme`;
}

/** Each one springs onto the stage. */
function Ball({children}: PropsWithChildren) {
  const shown = useSharedValue(0);
  useEffect(() => {
    shown.set(withSpring(1, {stiffness: 375, damping: 19, mass: 1}));
  }, [shown]);
  const springing = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{scale: 0.6 + 0.4 * shown.get()}],
  }));
  return <Animated.View style={[styles.ball, springing]}>{children}</Animated.View>;
}

const Picture = ({icon, gold}: {icon: IconName; gold?: boolean}) => (
  <Text style={gold ? styles.gold : styles.lime}>
    <Ic name={icon} size={40} />
  </Text>
);

const GROWING = {transitionProperty: 'width', transitionDuration: 400} as const;

const styles = StyleSheet.create({
  stage: {
    minHeight: 260,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 20,
    borderRadius: 26,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.35)',
    backgroundColor: P.purple,
  },
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 25, lineHeight: 30, color: P.text, textAlign: 'center'},
  text: {fontFamily: Font.medium, fontSize: 14.5, lineHeight: 21, color: P.muted, textAlign: 'center'},
  seconds: {
    fontFamily: Font.displayBlack,
    fontSize: 96,
    lineHeight: 100,
    fontVariant: ['tabular-nums'],
    color: P.lime,
  },
  ball: {alignSelf: 'stretch', minHeight: 190, alignItems: 'center', justifyContent: 'center', gap: 8},
  count: {fontFamily: Font.bold, fontSize: 13, fontVariant: ['tabular-nums'], color: P.faint},
  seed: {
    paddingHorizontal: 10,
    borderRadius: 12,
    overflow: 'hidden',
    fontFamily: Font.extrabold,
    fontSize: 11.5,
    lineHeight: 24,
    color: P.limeText,
    backgroundColor: P.lime,
  },
  name: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 30, lineHeight: 35, color: P.text, textAlign: 'center'},
  longName: {fontSize: 22, lineHeight: 27},
  target: {marginTop: 4, fontFamily: Font.bold, fontSize: 19, lineHeight: 25},
  track: {alignSelf: 'stretch', height: 5, overflow: 'hidden', borderRadius: 3, backgroundColor: P.card2},
  fill: {
    height: 5,
    borderRadius: 3,
    backgroundColor: P.lime,
  },
  lime: {color: P.lime},
  gold: {color: P.gold},
});
