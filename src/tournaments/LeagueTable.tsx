import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LimeHeading} from '@/kit/LimeHeading';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {type LeaguePlace, leagueOrder, waitingList} from './leagueOrder';
import {withSign} from './tournamentLabels';
import type {TournamentEntry} from './tournamentRecords';
import {isPairs, type TournamentView} from './tournamentView';

/** The one table of a league, from the first entry on, and who waits for a place in it. */
export function LeagueTable({view: {tournament, entries, standings, myEntry}}: {view: TournamentView}) {
  const pairs = isPairs(tournament);
  const places = leagueOrder(entries, standings);
  const waiting = waitingList(entries);
  if (!places.length && !waiting.length) return <Text style={styles.empty}>İlk kaydolan sen ol.</Text>;
  return (
    <>
      <View style={styles.table}>
        <View style={[styles.row, styles.head]}>
          <Text style={[styles.place, styles.column]}>#</Text>
          <Text style={[styles.names, styles.column]}>{pairs ? 'TAKIM' : 'OYUNCU'}</Text>
          <Text style={[styles.figure, styles.column]}>O</Text>
          <Text style={[styles.figure, styles.column, styles.lime]}>P</Text>
          <Text style={[styles.figure, styles.column]}>AV</Text>
        </View>
        {places.map((place, index) => (
          <Row key={place.entry.id} {...place} number={index + 1} pairs={pairs} mine={place.entry.id === myEntry?.id} />
        ))}
      </View>
      {waiting.length > 0 && <LimeHeading>{`YEDEK LİSTE (${waiting.length})`}</LimeHeading>}
      {waiting.map(entry => (
        <Text key={entry.id} numberOfLines={2} style={styles.waiting}>
          {namesOf(entry).join('\n')}
        </Text>
      ))}
    </>
  );
}

function Row({entry, standing, number, pairs, mine}: LeaguePlace & {number: number; pairs: boolean; mine: boolean}) {
  const {player_id, status} = entry;
  const leads = number === 1 && (standing?.played ?? 0) > 0;
  return (
    <Pressable
      accessibilityRole="button"
      disabled={!player_id}
      style={[styles.row, styles.entry, mine && styles.mine]}
      onPress={() => player_id && router.push(`/player/${player_id}`)}
    >
      <Text style={[styles.place, leads && styles.lime]}>{number}</Text>
      {pairs && (
        <Text style={styles.pair}>
          <Ic name="people" size={15} />
        </Text>
      )}
      <View style={styles.names}>
        {namesOf(entry).map((name, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: both may be called the same
          <Text key={index} numberOfLines={pairs ? 1 : 2} style={styles.name}>
            {name}
          </Text>
        ))}
        {status === 'pending_payment' && (
          <Text style={styles.unpaid}>
            <Ic name="cash" size={11} />
            {'  Ödeme bekleniyor'}
          </Text>
        )}
      </View>
      <Text style={styles.figure}>{standing?.played ?? 0}</Text>
      <Text style={[styles.figure, styles.points]}>{standing?.points ?? 0}</Text>
      <Text style={styles.figure}>{withSign(standing?.game_diff ?? 0)}</Text>
    </Pressable>
  );
}

/** Also an entry whose player has deleted the account has a line. */
function namesOf({player, partner}: TournamentEntry): string[] {
  const names = [player?.full_name, partner?.full_name].flatMap(name => name || []);
  return names.length ? names : ['Oyuncu'];
}

const styles = StyleSheet.create({
  empty: {paddingVertical: 24, fontFamily: Font.medium, fontSize: 15, color: P.muted, textAlign: 'center'},
  table: {
    overflow: 'hidden',
    borderRadius: 18,
    borderWidth: 1,
    borderColor: P.line,
    backgroundColor: 'rgba(10,13,17,0.4)',
  },
  row: {flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12},
  head: {minHeight: 36, backgroundColor: 'rgba(221,244,0,0.08)'},
  column: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 0.6, color: P.faint},
  entry: {minHeight: 48, paddingVertical: 8, borderTopWidth: StyleSheet.hairlineWidth, borderColor: P.line},
  mine: {backgroundColor: 'rgba(221,244,0,0.1)'},
  place: {width: 24, fontFamily: Font.black, fontSize: 15, color: P.text},
  pair: {width: 24, color: P.lime},
  names: {flex: 1, minWidth: 0},
  name: {fontFamily: Font.semibold, fontSize: 15, lineHeight: 20, color: P.text},
  unpaid: {fontFamily: Font.semibold, fontSize: 12, lineHeight: 17, color: P.gold},
  figure: {
    width: 34,
    fontFamily: Font.semibold,
    fontSize: 14,
    fontVariant: ['tabular-nums'],
    color: P.muted,
    textAlign: 'center',
  },
  points: {fontFamily: Font.black, fontSize: 16, color: P.lime},
  lime: {color: P.lime},
  waiting: {
    padding: 12,
    borderRadius: 14,
    backgroundColor: P.card,
    fontFamily: Font.semibold,
    fontSize: 14.5,
    lineHeight: 20,
    color: P.text,
  },
});
