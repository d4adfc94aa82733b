import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {P} from '@/kit/P';
import {upper} from '@/kit/upper';
import {BracketBox} from './BracketBox';
import {bracketRounds} from './bracketRounds';
import {roundName} from './tournamentLabels';
import type {TournamentEntry, TournamentMatch} from './tournamentRecords';

/** Of a match of the first round; each later one has the room of the two that lead to it. */
const CELL_HEIGHT = 76;

interface Props {
  /** Also those of the groups. */
  matches: TournamentMatch[];
  entries: ReadonlyMap<string, TournamentEntry>;
  myEntryId: string | null;
}

/** The tree from the first round on the left to the final, with lines from each pair of matches to the next. */
export function Bracket({matches, entries, myEntryId}: Props) {
  const {total, rounds} = bracketRounds(matches);
  if (!total) return <Text style={styles.empty}>Eleme ağacı kura çekilince oluşur.</Text>;
  const height = CELL_HEIGHT * (rounds[0]?.length ?? 0);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.wide}
      contentContainerStyle={styles.tree}
    >
      {rounds.map((round, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a round is known by its number
        <View key={index} style={styles.round}>
          <Text role="heading" style={styles.heading}>
            {upper(roundName(index + 1, total))}
          </Text>
          <View style={{height}}>
            {round.map(match => (
              <View key={match.id} style={styles.cell}>
                <BracketBox match={match} entries={entries} myEntryId={myEntryId} />
                {index + 1 < total && <View style={[styles.line, match.slot % 2 ? styles.up : styles.down]} />}
              </View>
            ))}
          </View>
        </View>
      ))}
    </ScrollView>
  );
}

const LINE = {borderRightWidth: 1.5, borderColor: 'rgba(255,255,255,0.22)'};

const styles = StyleSheet.create({
  empty: {paddingVertical: 24, fontFamily: Font.medium, fontSize: 15, color: P.muted, textAlign: 'center'},
  wide: {marginHorizontal: -16}, // to the edges of the screen
  tree: {paddingLeft: 16, paddingRight: 20},
  round: {width: 190, gap: 8},
  heading: {fontFamily: Font.extrabold, fontSize: 11.5, letterSpacing: 1.2, color: P.lime},
  cell: {flex: 1, justifyContent: 'center'},
  line: {...LINE, position: 'absolute', right: 4, width: 14, height: '50%'},
  down: {top: '50%', borderTopWidth: 1.5},
  up: {top: 0, borderBottomWidth: 1.5},
});
