import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {LimeHeading} from '@/kit/LimeHeading';
import {P} from '@/kit/P';
import {entryName, isMyEntry} from '@/tournaments/entryName';
import type {DrawRevealStep, Tournament, TournamentEntry} from '@/tournaments/tournamentRecords';

interface Props {
  tournament: Tournament;
  /** What has been drawn so far. */
  shown: DrawRevealStep[];
  current: DrawRevealStep | undefined;
  /** Places that are still empty stay so. */
  over: boolean;
  entries: ReadonlyMap<string, TournamentEntry>;
  memberId: string | null;
}

/** What the draw has filled: the pairs of the first round, the groups or the league. */
export function DrawBoard(props: Props) {
  const {tournament, shown, current, over, entries, memberId} = props;
  const nameOf = (ball: DrawRevealStep | undefined, empty: string) => {
    const entry = entries.get(ball?.entry ?? '');
    return (
      <Text
        numberOfLines={1}
        style={[
          styles.name,
          !entry && styles.empty,
          isMyEntry(entry, memberId) && styles.lime,
          entry && ball === current && styles.current,
        ]}
      >
        {entry ? `${ball?.seed ? '★ ' : ''}${entryName(entry, true)}` : empty}
      </Text>
    );
  };

  if (tournament.format === 'knockout') {
    const bySlot = new Map(shown.map(ball => [ball.slot, ball]));
    const empty = over ? 'BAY' : '?';
    const pairs = Array.from({length: (tournament.bracket_size ?? 2) / 2}, (_, pair) => pair);
    return (
      <View style={styles.pairs}>
        <LimeHeading>İLK TUR EŞLEŞMELERİ</LimeHeading>
        {pairs.map(pair => (
          <View key={pair} style={styles.pair}>
            <Text style={styles.number}>{pair + 1}</Text>
            {nameOf(bySlot.get(2 * pair), empty)}
            <View style={styles.divider} />
            {nameOf(bySlot.get(2 * pair + 1), empty)}
          </View>
        ))}
      </View>
    );
  }

  const balls = tournament.draw_reveal ?? [];
  const groups = Array.from({length: Math.max(0, ...balls.map(({group}) => group ?? 0))}, (_, index) => index + 1);
  return (
    <View style={styles.groups}>
      {groups.map(group => {
        const drawn = shown.filter(ball => ball.group === group);
        return (
          <View key={group} style={[styles.group, current?.group === group && styles.groupOn]}>
            <Text role="heading" style={styles.heading}>
              {tournament.format === 'league' ? 'LİG' : `${group}. GRUP`}
            </Text>
            {balls
              .filter(ball => ball.group === group)
              .map(({entry}, place) => (
                <View key={entry} style={styles.slot}>
                  {nameOf(drawn[place], '?')}
                </View>
              ))}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  pairs: {gap: 8},
  pair: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: P.line,
    backgroundColor: P.card,
  },
  number: {width: 20, fontFamily: Font.extrabold, fontSize: 13, color: P.faint},
  divider: {width: 1, height: 22, backgroundColor: P.line},
  name: {flex: 1, fontFamily: Font.semibold, fontSize: 14, lineHeight: 20, color: P.text},
  empty: {color: P.faint},
  current: {fontFamily: Font.black, color: P.lime},
  lime: {color: P.lime},
  groups: {flexDirection: 'row', flexWrap: 'wrap', gap: 10},
  group: {
    flexGrow: 1,
    flexBasis: '45%',
    minWidth: 0,
    gap: 8,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: P.line,
    backgroundColor: P.card,
  },
  groupOn: {borderColor: P.lime},
  heading: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1.2, color: P.lime},
  slot: {flexDirection: 'row'},
});
