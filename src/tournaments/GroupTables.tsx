import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {P} from '@/kit/P';
import {entryName} from './entryName';
import {withSign} from './tournamentLabels';
import type {TournamentEntry, TournamentStanding} from './tournamentRecords';

/** So many of each group play on. */
const QUALIFIED = 2;

interface Props {
  standings: TournamentStanding[];
  entries: ReadonlyMap<string, TournamentEntry>;
  myEntryId: string | null;
}

/** A table for each group of a group stage. */
export function GroupTables({standings, entries, myEntryId}: Props) {
  const groups = [...new Set(standings.map(({group_no}) => group_no))].sort((a, b) => a - b);
  if (!groups.length) return <Text style={styles.empty}>Gruplar kura çekilince oluşur.</Text>;
  return (
    <View style={styles.groups}>
      {groups.map(group => (
        <View key={group} style={styles.table}>
          <View style={[styles.row, styles.head]}>
            <Text role="heading" style={styles.title}>{`${group}. GRUP`}</Text>
            {['O', 'G', 'B', 'M'].map(column => (
              <Text key={column} style={[styles.figure, styles.column]}>
                {column}
              </Text>
            ))}
            <Text style={[styles.figure, styles.wide, styles.column]}>SET</Text>
            <Text style={[styles.figure, styles.wider, styles.column]}>OYUN</Text>
            <Text style={[styles.figure, styles.column, styles.lime]}>P</Text>
          </View>
          {standings
            .filter(({group_no}) => group_no === group)
            .sort((a, b) => a.rank - b.rank)
            .map(standing => (
              <Place
                key={standing.entry_id}
                standing={standing}
                name={entryName(entries.get(standing.entry_id), true)}
                mine={standing.entry_id === myEntryId}
              />
            ))}
        </View>
      ))}
      <Text style={styles.note}>
        Her gruptan ilk 2 eleme turuna çıkar. Galibiyet 2, mağlubiyet 1, hükmen mağlubiyet 0 puan. Eşitlikte set
        averajı, sonra oyun averajı.
      </Text>
    </View>
  );
}

function Place({standing, name, mine}: {standing: TournamentStanding; name: string; mine: boolean}) {
  const {rank, played, wins, draws, losses, set_diff, game_diff, points} = standing;
  const goesOn = rank <= QUALIFIED;
  return (
    <View style={[styles.row, styles.place, goesOn && styles.qualified]}>
      <Text style={[styles.rank, goesOn && styles.lime]}>{rank}</Text>
      <Text numberOfLines={2} style={[styles.name, mine && styles.lime]}>
        {name}
      </Text>
      <Text style={styles.figure}>{played}</Text>
      <Text style={styles.figure}>{wins}</Text>
      <Text style={styles.figure}>{draws ?? 0}</Text>
      <Text style={styles.figure}>{losses}</Text>
      <Text style={[styles.figure, styles.wide]}>{withSign(set_diff)}</Text>
      <Text style={[styles.figure, styles.wider]}>{withSign(game_diff)}</Text>
      <Text style={[styles.figure, styles.points]}>{points ?? 3 * wins + (draws ?? 0)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  empty: {paddingVertical: 24, fontFamily: Font.medium, fontSize: 15, color: P.muted, textAlign: 'center'},
  groups: {gap: 12},
  table: {overflow: 'hidden', borderRadius: 16, borderWidth: 1, borderColor: P.line, backgroundColor: P.card},
  row: {minHeight: 38, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 10},
  head: {backgroundColor: 'rgba(221,244,0,0.08)'},
  title: {flex: 1, fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1, color: P.lime},
  place: {borderTopWidth: StyleSheet.hairlineWidth, borderColor: P.line},
  qualified: {backgroundColor: 'rgba(221,244,0,0.05)'},
  rank: {width: 18, fontFamily: Font.extrabold, fontSize: 13, color: P.faint},
  name: {flex: 1, marginRight: 4, fontFamily: Font.semibold, fontSize: 13.5, lineHeight: 18, color: P.text},
  figure: {
    width: 20,
    fontFamily: Font.medium,
    fontSize: 13,
    fontVariant: ['tabular-nums'],
    color: P.muted,
    textAlign: 'center',
  },
  wide: {width: 28},
  wider: {width: 34},
  column: {fontFamily: Font.bold, fontSize: 10.5, color: P.faint},
  points: {fontFamily: Font.black, fontSize: 14, color: P.text},
  lime: {color: P.lime},
  note: {fontFamily: Font.regular, fontSize: 12, lineHeight: 17, color: P.muted},
});
