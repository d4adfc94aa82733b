import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {LimeHeading} from '@/kit/LimeHeading';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {entryName} from './entryName';
import {waitingList} from './leagueOrder';
import type {TournamentEntry} from './tournamentRecords';
import {isPairs, placeOf, strengthOf, type TournamentView} from './tournamentView';

/** Who has entered: those who play, the strongest first, then who has still to pay and who waits for a place. */
export function Participants({view: {tournament, entries}}: {view: TournamentView}) {
  const confirmed = entries
    .filter(({status}) => status === 'confirmed')
    .sort((a, b) => (a.seed ?? 99) - (b.seed ?? 99) || strengthOf(b) - strengthOf(a));
  const unpaid = entries.filter(({status}) => status === 'pending_payment');
  const waiting = waitingList(entries);
  if (!confirmed.length && !unpaid.length && !waiting.length) {
    return <Text style={styles.empty}>İlk kaydolan sen ol.</Text>;
  }
  return (
    <>
      <Entries entries={confirmed} />
      {unpaid.length > 0 && <LimeHeading>{`ÖDEME BEKLENİYOR (${unpaid.length})`}</LimeHeading>}
      <Entries entries={unpaid} />
      {waiting.length > 0 && <LimeHeading>{`YEDEK LİSTE (${waiting.length})`}</LimeHeading>}
      <Entries entries={waiting} />
      <Text style={styles.note}>
        {`Puan: ${isPairs(tournament) ? 'takımın ortalaması' : 'oyuncu puanı'}. Kura çekilince seri başları puana göre belirlenir.`}
      </Text>
    </>
  );
}

function Entries({entries}: {entries: TournamentEntry[]}) {
  if (!entries.length) return null;
  return (
    <View style={styles.list}>
      {entries.map((entry, index) => (
        <Row key={entry.id} entry={entry} number={index + 1} />
      ))}
    </View>
  );
}

function Row({entry, number}: {entry: TournamentEntry; number: number}) {
  const {player_id, player, seed} = entry;
  const facts = [player && placeOf(player), seed && `${seed}. seri başı`].filter(Boolean);
  return (
    <Pressable
      accessibilityRole="button"
      disabled={!player_id}
      style={[styles.row, number > 1 && styles.hairline]}
      onPress={() => player_id && router.push(`/player/${player_id}`)}
    >
      <Text style={[styles.number, seed !== null && styles.lime]}>{seed ? <Ic name="star" size={12} /> : number}</Text>
      <View style={styles.copy}>
        <Text numberOfLines={1} style={styles.name}>
          {entryName(entry)}
        </Text>
        {facts.length > 0 && (
          <Text numberOfLines={1} style={styles.facts}>
            {facts.join(' · ')}
          </Text>
        )}
      </View>
      <Text style={styles.points}>{grouped(strengthOf(entry))}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  empty: {paddingVertical: 24, fontFamily: Font.medium, fontSize: 15, color: P.muted, textAlign: 'center'},
  list: {
    overflow: 'hidden',
    borderRadius: 18,
    borderWidth: 1,
    borderColor: P.line,
    backgroundColor: 'rgba(10,13,17,0.4)',
  },
  row: {minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 7, paddingHorizontal: 12},
  hairline: {borderTopWidth: StyleSheet.hairlineWidth, borderColor: P.line},
  number: {width: 22, fontFamily: Font.extrabold, fontSize: 13.5, color: P.faint, textAlign: 'center'},
  lime: {color: P.lime},
  copy: {flex: 1, minWidth: 0},
  name: {fontFamily: Font.bold, fontSize: 15, lineHeight: 20, color: P.text},
  facts: {fontFamily: Font.regular, fontSize: 12.5, lineHeight: 17, color: P.muted},
  points: {fontFamily: Font.bold, fontSize: 14.5, fontVariant: ['tabular-nums'], color: P.text},
  note: {fontFamily: Font.regular, fontSize: 12, lineHeight: 17, color: P.muted},
});
