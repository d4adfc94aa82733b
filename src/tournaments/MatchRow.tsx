import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {P} from '@/kit/P';
import {entryName} from './entryName';
import {SetGames} from './SetGames';
import {isOverdue, statusLabel} from './tournamentLabels';
import type {TournamentEntry, TournamentMatch} from './tournamentRecords';

interface Props {
  match: TournamentMatch;
  /** By their ids. */
  entries: ReadonlyMap<string, TournamentEntry>;
  myEntryId: string | null;
  /** The group or the round, in capitals. */
  title: string;
  /** Against which the deadline is judged, in ms. */
  now: number;
  /** Buttons under the sides. */
  actions?: ReactNode;
}

/** One match of a tournament as a card of a list. */
export function MatchRow({match, entries, myEntryId, title, now, actions}: Props) {
  const {entry_a, entry_b, status, deadline} = match;
  const overdue = isOverdue(match, now);
  const mine = myEntryId !== null && (entry_a === myEntryId || entry_b === myEntryId);
  const until = status === 'pending' && deadline && !overdue && ` · son ${shortDay.format(new Date(deadline))}`;
  return (
    <View style={[styles.card, mine && styles.mine]}>
      <View style={styles.head}>
        <Text style={styles.title}>{title}</Text>
        <Text style={[styles.status, overdue && styles.overdue, status === 'disputed' && styles.disputed]}>
          {overdue ? 'Süresi geçti' : statusLabel(match)}
          {until}
        </Text>
      </View>
      <Side match={match} side="A" entries={entries} myEntryId={myEntryId} />
      <Side match={match} side="B" entries={entries} myEntryId={myEntryId} />
      {actions && <View style={styles.actions}>{actions}</View>}
    </View>
  );
}

const shortDay = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'short'});

function Side({match, side, entries, myEntryId}: Pick<Props, 'match' | 'entries' | 'myEntryId'> & {side: 'A' | 'B'}) {
  const id = side === 'A' ? match.entry_a : match.entry_b;
  const won = id !== null && id === match.winner_entry;
  const unknown = match.status === 'bye' ? 'Bay' : 'Belli değil';
  return (
    <View style={styles.side}>
      <Text
        numberOfLines={1}
        style={[styles.name, won && styles.winner, id !== null && id === myEntryId && styles.own]}
      >
        {won && (
          <>
            <Ic name="trophy" size={12} />
            {'  '}
          </>
        )}
        {id ? entryName(entries.get(id)) || 'Oyuncu' : unknown}
      </Text>
      {match.status === 'played' && match.score && (
        <SetGames score={match.score} side={side} fontSize={15} style={styles.games} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {gap: 6, padding: 14, borderRadius: 16, borderWidth: 1, borderColor: P.line, backgroundColor: P.card},
  mine: {borderColor: P.lime},
  head: {flexDirection: 'row', alignItems: 'baseline', gap: 12, marginBottom: 2},
  title: {fontFamily: Font.extrabold, fontSize: 11.5, letterSpacing: 1.1, color: P.lime},
  status: {flex: 1, fontFamily: Font.medium, fontSize: 12.5, lineHeight: 17, color: P.muted, textAlign: 'right'},
  overdue: {color: P.gold},
  disputed: {color: P.red},
  side: {flexDirection: 'row', alignItems: 'center', gap: 12},
  name: {flex: 1, fontFamily: Font.medium, fontSize: 15, lineHeight: 21, color: P.muted},
  winner: {fontFamily: Font.bold, color: P.text},
  own: {color: P.lime},
  games: {fontFamily: Font.bold, color: P.text},
  actions: {flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 6},
});
