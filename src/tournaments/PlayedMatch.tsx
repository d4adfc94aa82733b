import {StyleSheet, Text, View} from 'react-native';
import {SHORT_WEEKDAYS} from '@/kit/dateText';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {P} from '@/kit/P';
import {twoDigits} from '@/kit/twoDigits';
import {upper} from '@/kit/upper';
import {entryName} from './entryName';
import type {TournamentEntry, TournamentMatch} from './tournamentRecords';

const MONTHS = ['OCA', 'ŞUB', 'MAR', 'NİS', 'MAY', 'HAZ', 'TEM', 'AĞU', 'EYL', 'EKİ', 'KAS', 'ARA'];

/** A league's results, the latest first. */
export const playedMatches = (matches: TournamentMatch[]): TournamentMatch[] =>
  matches
    .filter(({status}) => status === 'played' || status === 'walkover' || status === 'disputed')
    .sort((a, b) => (playedAt(a) > playedAt(b) ? -1 : playedAt(a) < playedAt(b) ? 1 : 0));
const playedAt = ({played_at}: TournamentMatch) => played_at ?? '';

interface Props {
  match: TournamentMatch;
  entries: ReadonlyMap<string, TournamentEntry>;
  myEntryId: string | null;
}

/** One result of a league, with its day as a leaf of a calendar. */
export function PlayedMatch({match, entries, myEntryId}: Props) {
  const {entry_a, entry_b, winner_entry, status, score, played_at} = match;
  const disputed = status === 'disputed';
  const mine = myEntryId !== null && (entry_a === myEntryId || entry_b === myEntryId);
  const winner = entries.get(winner_entry ?? '');
  const played = played_at ? new Date(played_at) : null;
  const side = (id: string | null) => (
    <Text style={id !== null && id === winner_entry && styles.won}>
      {entryName(entries.get(id ?? ''), true) || '—'}
    </Text>
  );
  const tone = disputed ? styles.goldTone : styles.limeTone;
  return (
    <View style={[styles.card, mine && styles.mine]}>
      <View style={[styles.day, disputed && styles.gold]}>
        <Text style={styles.number}>{played?.getDate() ?? '–'}</Text>
        {played && <Text style={styles.month}>{MONTHS[played.getMonth()]}</Text>}
        {played && <Text style={styles.month}>{upper(SHORT_WEEKDAYS[played.getDay()] ?? '')}</Text>}
      </View>
      <View style={styles.middle}>
        <Text numberOfLines={2} style={styles.sides}>
          {side(entry_a)}
          {'  vs  '}
          {side(entry_b)}
        </Text>
        <Text numberOfLines={1} style={styles.meta}>
          {played && `${twoDigits(played.getHours())}:${twoDigits(played.getMinutes())} · `}
          Lig maçı{mine && ' · senin maçın'}
        </Text>
      </View>
      <View style={styles.end}>
        <Text style={[styles.pill, tone]}>
          <Ic name={disputed ? 'alert-circle' : 'flag'} size={10} />
          {'  '}
          {disputed ? 'İTİRAZ' : status === 'walkover' ? 'HÜKMEN' : 'BİTTİ'}
        </Text>
        {winner ? (
          <Text numberOfLines={1} style={styles.winner}>
            {entryName(winner, true)}
          </Text>
        ) : (
          status === 'played' && <Text style={styles.winner}>Berabere</Text>
        )}
        {score && <Text style={styles.score}>{score}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: P.line,
    backgroundColor: 'rgba(10,13,17,0.4)',
  },
  mine: {borderColor: 'rgba(221,244,0,0.55)'},
  day: {width: 46, alignItems: 'center', paddingVertical: 6, borderRadius: 12, backgroundColor: P.lime},
  gold: {backgroundColor: P.gold},
  number: {fontFamily: Font.displayBlack, fontSize: 22, lineHeight: 24, color: P.limeText},
  month: {fontFamily: Font.extrabold, fontSize: 10, lineHeight: 12, color: P.limeText},
  middle: {flex: 1, minWidth: 0, gap: 3},
  sides: {fontFamily: Font.medium, fontSize: 14, lineHeight: 19, color: P.muted},
  won: {fontFamily: Font.black, color: P.text},
  meta: {fontFamily: Font.regular, fontSize: 12, color: P.muted},
  end: {maxWidth: '38%', alignItems: 'flex-end', gap: 3},
  pill: {
    paddingHorizontal: 7,
    borderRadius: 10,
    borderWidth: 1,
    fontFamily: Font.extrabold,
    fontSize: 10,
    lineHeight: 17,
  },
  limeTone: {borderColor: P.lime, color: P.lime},
  goldTone: {borderColor: P.gold, color: P.gold},
  winner: {fontFamily: Font.bold, fontSize: 12.5, color: P.lime},
  score: {fontFamily: Font.medium, fontSize: 12, fontVariant: ['tabular-nums'], color: P.muted, textAlign: 'right'},
});
