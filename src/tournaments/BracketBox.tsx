import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {P} from '@/kit/P';
import {entryName} from './entryName';
import {SetGames} from './SetGames';
import type {TournamentEntry, TournamentMatch} from './tournamentRecords';

interface Props {
  match: TournamentMatch;
  entries: ReadonlyMap<string, TournamentEntry>;
  myEntryId: string | null;
}

/** One match of the tree: its two sides, one above the other. */
export function BracketBox({match, entries, myEntryId}: Props) {
  const mine = myEntryId !== null && (match.entry_a === myEntryId || match.entry_b === myEntryId);
  return (
    <View style={[styles.box, mine && styles.mine, match.status === 'disputed' && styles.disputed]}>
      <Half match={match} side="A" entry={entries.get(match.entry_a ?? '')} myEntryId={myEntryId} />
      <View style={styles.hairline} />
      <Half match={match} side="B" entry={entries.get(match.entry_b ?? '')} myEntryId={myEntryId} />
    </View>
  );
}

interface HalfProps {
  match: TournamentMatch;
  side: 'A' | 'B';
  /** None while it is not known who plays here. */
  entry: TournamentEntry | undefined;
  myEntryId: string | null;
}

function Half({match: {status, winner_entry, score}, side, entry, myEntryId}: HalfProps) {
  const won = entry !== undefined && entry.id === winner_entry;
  const lost = entry !== undefined && winner_entry !== null && !won;
  return (
    <View style={styles.half}>
      {entry?.seed != null && <Text style={styles.seed}>{entry.seed}</Text>}
      <Text
        numberOfLines={1}
        style={[
          styles.name,
          won && styles.winner,
          lost && styles.loser,
          entry !== undefined && entry.id === myEntryId && styles.own,
        ]}
      >
        {entry ? entryName(entry, true) : status === 'bye' ? 'BAY' : '—'}
      </Text>
      {score !== null && (
        <SetGames score={score} side={side} fontSize={11.5} style={[styles.games, won && styles.won]} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    width: 168,
    height: 62,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: P.line,
    backgroundColor: P.card2,
  },
  mine: {borderWidth: 1.5, borderColor: P.lime},
  disputed: {borderColor: P.red},
  hairline: {height: StyleSheet.hairlineWidth, backgroundColor: P.line},
  half: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 9},
  seed: {
    minWidth: 16,
    paddingHorizontal: 4,
    borderRadius: 8,
    overflow: 'hidden',
    fontFamily: Font.extrabold,
    fontSize: 10,
    lineHeight: 16,
    color: P.limeText,
    backgroundColor: P.lime,
    textAlign: 'center',
  },
  name: {flex: 1, fontFamily: Font.medium, fontSize: 13, color: P.muted},
  winner: {fontFamily: Font.bold, color: P.text},
  loser: {color: P.faint},
  own: {color: P.lime},
  games: {fontFamily: Font.bold, color: P.faint},
  won: {color: P.text},
});
