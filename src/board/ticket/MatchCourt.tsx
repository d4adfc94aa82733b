import {StyleSheet, Text, View} from 'react-native';
import {ask} from '@/kit/ask';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import type {Side} from '@/matches/matchRecords';
import {CourtLines} from './CourtLines';
import {CourtQueue, QueueButtons} from './CourtQueue';
import {courtStakes, ownStakes} from './courtStakes';
import {type CourtPlayer, Note, SEAT_WIDTH, Seat} from './Seat';

export interface CourtProps {
  doubles?: boolean;
  /** Has the first place of side A. */
  owner: CourtPlayer;
  /** The others of side A. */
  teamA: CourtPlayer[];
  teamB: CourtPlayer[];
  /** Who waits for a place: on one side, or on either. */
  queueA?: CourtPlayer[];
  queueB?: CourtPlayer[];
  queueAny?: CourtPlayer[];
  /** "SIRADA" when they come in by turn; anything else when the owner chooses. */
  queueLabel?: string;
  /** With these the viewer is shown what each open place would bring. */
  viewerPoints?: number | null;
  onJoin?: (side: Side) => void;
  onJoinAny?: () => void;
  /** Asked back first. */
  onLeave?: () => void;
  /** The names of the sides; without them it is the court of a listing, and the owner is marked. */
  labels?: readonly [string, string?];
  /** "#RRGGBB": the colour of the match's stage. */
  tone?: string;
  winnerSide?: Side | null;
}

/** A match from above: side A on the left of the net, side B on the right, and the places that are still free. */
export function MatchCourt(props: CourtProps) {
  const {doubles = false, owner, teamA, teamB, queueA = [], queueB = [], queueAny = []} = props;
  const {queueLabel = 'SIRADA', viewerPoints, onJoin, onJoinAny, labels} = props;
  const sideA = [owner, ...teamA];
  const seated = [...sideA, ...teamB].some(({me}) => me);
  const waits = [...queueA, ...queueB, ...queueAny].some(({me}) => me);
  const free = {A: teamA.length < (doubles ? 1 : 0), B: teamB.length < (doubles ? 2 : 1)};
  const leave = props.onLeave && (() => askToLeave(props.onLeave as () => void));

  const sides = (side: Side) => (side === 'A' ? [sideA, teamB] : [teamB, sideA]) as [CourtPlayer[], CourtPlayer[]];
  const noteOf = (player: CourtPlayer, side: Side) => {
    const [own, others] = sides(side);
    return ownStakes(
      player,
      own.filter(mate => mate !== player),
      others,
      doubles,
    );
  };
  const place = (player: CourtPlayer | undefined, side: Side, key: string) => {
    if (!player) {
      const [own, others] = sides(side);
      const stakes = onJoin && !seated ? courtStakes(viewerPoints ?? null, own, others, doubles) : null;
      return <OpenSeat key={key} side={side} stakes={stakes} onJoin={onJoin} />;
    }
    const seat = <Seat key={key} player={player} note={noteOf(player, side)} />;
    if (!player.me || !leave) return seat;
    return (
      <Pressable key={key} accessibilityRole="button" accessibilityLabel="Katılımı geri al" onPress={leave}>
        {seat}
      </Pressable>
    );
  };

  return (
    <View style={styles.all}>
      <SideLabels {...props} doubles={doubles} />
      <View style={styles.court}>
        <CourtLines />
        <View style={styles.halves}>
          <View style={styles.half}>
            <Seat player={owner} owner={!labels} note={noteOf(owner, 'A')} />
            {doubles && place(teamA[0], 'A', 'A')}
          </View>
          <View style={styles.half}>
            {place(teamB[0], 'B', 'B1')}
            {doubles && place(teamB[1], 'B', 'B2')}
          </View>
        </View>
        {queueA.length + queueB.length > 0 && (
          <View style={styles.queues}>
            <CourtQueue people={queueA} noteOf={player => noteOf(player, 'A')} onLeave={leave} />
            <CourtQueue people={queueB} noteOf={player => noteOf(player, 'B')} onLeave={leave} />
          </View>
        )}
        {queueAny.length > 0 && (
          <View style={styles.queues}>
            <CourtQueue either people={queueAny} noteOf={player => noteOf(player, 'B')} onLeave={leave} />
          </View>
        )}
      </View>
      {queueA.length + queueB.length + queueAny.length > 0 && (
        <Text style={styles.legend}>
          {`Küçük fotoğraflar ${queueLabel === 'SIRADA' ? 'sırada' : 'seçim'} bekleyenler · ⇄ iki takım da olur`}
        </Text>
      )}
      <QueueButtons
        onA={!free.A && !seated && !waits && onJoin ? () => onJoin('A') : undefined}
        onB={!free.B && !seated && !waits && onJoin ? () => onJoin('B') : undefined}
        onEither={!seated && !queueAny.some(({me}) => me) ? onJoinAny : undefined}
      />
    </View>
  );
}

function SideLabels({labels, doubles, tone, winnerSide = null}: CourtProps) {
  const usual = doubles ? ['TAKIM 1 · İLAN SAHİBİ', 'TAKIM 2'] : ['İLAN SAHİBİ', 'RAKİP'];
  const toned = tone && {color: tone, backgroundColor: `${tone}33`};
  return (
    <View style={styles.labels}>
      {(['A', 'B'] as const).map((side, index) => (
        <Text
          key={side}
          numberOfLines={1}
          style={[styles.label, side === 'A' && styles.labelA, (side === 'A' || winnerSide === 'B') && toned]}
        >
          {winnerSide === side && (
            <>
              <Ic name="trophy" size={11} />
              {'  '}
            </>
          )}
          {labels?.[index] ?? usual[index]}
        </Text>
      ))}
    </View>
  );
}

interface OpenSeatProps {
  side: Side;
  stakes: string | null;
  onJoin?: (side: Side) => void;
}

function OpenSeat({side, stakes, onJoin}: OpenSeatProps) {
  const [win, loss] = stakes?.replace(/[+−]/g, '').split(' / ') ?? [];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={
        (side === 'A' ? 'İlan sahibinin takımına katıl' : 'Rakip takıma katıl') +
        (stakes ? `, kazanırsan ${win}, kaybedersen ${loss} puan` : '')
      }
      disabled={!onJoin}
      hitSlop={6}
      style={({pressed}) => [styles.openSeat, pressed && styles.pressed]}
      onPress={onJoin && (() => onJoin(side))}
    >
      <View style={[styles.add, onJoin && styles.inviting]}>
        <Text style={[styles.plus, onJoin && styles.lime]}>
          <Ic name="add" size={20} />
        </Text>
      </View>
      {stakes && <Note text={stakes} />}
    </Pressable>
  );
}

function askToLeave(onLeave: () => void) {
  ask('Maçtan çekil', 'Bu maça katılımını geri almak istiyor musun? Yerin başka oyuncuya geçebilir.', 'Çekil', onLeave);
}

const styles = StyleSheet.create({
  all: {gap: 8},
  labels: {flexDirection: 'row', gap: 8},
  label: {
    flex: 1,
    paddingHorizontal: 2,
    borderRadius: 10,
    overflow: 'hidden',
    fontFamily: Font.extrabold,
    fontSize: 10,
    lineHeight: 20,
    letterSpacing: 0.2,
    textAlign: 'center',
    color: color.text,
    backgroundColor: color.fill,
  },
  labelA: {color: color.accent, backgroundColor: 'rgba(221,244,0,0.14)'},
  court: {marginVertical: 4},
  halves: {height: 112, flexDirection: 'row'},
  half: {flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly'},
  queues: {height: 60, flexDirection: 'row'},
  legend: {fontFamily: Font.regular, fontSize: 11.5, lineHeight: 16, color: color.faint, textAlign: 'center'},
  openSeat: {width: SEAT_WIDTH, alignItems: 'center', gap: 5},
  pressed: {transform: [{scale: 0.92}]},
  add: {
    width: 38,
    height: 38,
    borderRadius: 19,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: 'rgba(255,255,255,0.25)',
  },
  inviting: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.12)'},
  plus: {color: 'rgba(255,255,255,0.35)'},
  lime: {color: color.accent},
});
