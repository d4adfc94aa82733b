import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {conditionsText} from './eligibility';
import {formatDay} from './localDateTime';
import {TournamentLogo} from './TournamentLogo';
import {FORMAT_LABEL, feeText} from './tournamentLabels';
import type {TournamentListItem} from './tournamentRecords';
import {placeOf, unitOf} from './tournamentView';

/** So long after its beginning a draw is news. */
const FRESH_DRAW_MS = 600_000;

interface Props {
  tournament: TournamentListItem;
  /** When the list was loaded, in ms. */
  now: number;
}

/** A tournament in the list of all. */
export function TournamentCard({tournament, now}: Props) {
  const {id, title, kind, format, status, image_url, prize, venue, draw_started_at} = tournament;
  const drawing = status === 'live' && draw_started_at && now - Date.parse(draw_started_at) < FRESH_DRAW_MS;
  const state = {
    registration: `Son kayıt ${formatDay(tournament.reg_deadline)}`,
    live: 'Maçlar sürüyor',
    finished: 'Tamamlandı',
    cancelled: '',
  };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${title} turnuvasını aç`}
      style={({pressed}) => [styles.card, pressed && styles.pressed]}
      onPress={() => router.push(`/tournament/${id}`)}
    >
      <View style={styles.head}>
        <TournamentLogo url={image_url} size={48} />
        <View style={styles.copy}>
          <Text numberOfLines={2} style={styles.title}>
            {title}
          </Text>
          <Text style={styles.text}>{[kind, FORMAT_LABEL[format], feeText(tournament)].join(' · ')}</Text>
        </View>
        {drawing && <Text style={styles.live}>CANLI KURA</Text>}
      </View>
      {prize ? (
        <Text style={styles.prize}>
          <Ic name="gift" size={14} />
          {`  ${prize}`}
        </Text>
      ) : null}
      <View style={styles.line}>
        <Text numberOfLines={1} style={[styles.text, styles.place]}>
          <Ic name="location" size={13} />
          {`  ${venue || placeOf(tournament) || 'Türkiye'}`}
        </Text>
        <Text style={styles.state}>{state[status]}</Text>
      </View>
      {status === 'registration' && <Places tournament={tournament} now={now} />}
    </Pressable>
  );
}

function Places({tournament, now}: Props) {
  const {taken, capacity} = tournament;
  const queueOpen = taken >= capacity && Date.parse(tournament.reg_deadline) > now;
  return (
    <>
      <View style={styles.track}>
        <View style={[styles.fill, {width: `${Math.min(100, (100 * taken) / capacity)}%`}]} />
      </View>
      <View style={[styles.line, styles.wrap]}>
        <Text style={styles.places}>
          {`${taken}/${capacity} ${unitOf(tournament)}${queueOpen ? ' · yedek liste açık' : ''}`}
        </Text>
        <Text style={styles.text}>{conditionsText(tournament)}</Text>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 10,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.16)',
    backgroundColor: 'rgba(10,13,17,0.5)',
  },
  pressed: {opacity: 0.85},
  head: {flexDirection: 'row', alignItems: 'center', gap: 12},
  copy: {flex: 1, minWidth: 0, gap: 2},
  title: {fontFamily: Font.bold, fontSize: 17, lineHeight: 22, color: P.text},
  text: {fontFamily: Font.medium, fontSize: 13, lineHeight: 18, color: P.muted},
  live: {
    alignSelf: 'flex-start',
    paddingHorizontal: 8,
    borderRadius: 11,
    overflow: 'hidden',
    fontFamily: Font.extrabold,
    fontSize: 10.5,
    lineHeight: 22,
    color: P.text,
    backgroundColor: '#C2153A',
  },
  prize: {fontFamily: Font.bold, fontSize: 14, lineHeight: 19, color: P.gold},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', columnGap: 12},
  wrap: {flexWrap: 'wrap'},
  place: {flexShrink: 1},
  state: {flexShrink: 0, fontFamily: Font.semibold, fontSize: 13, lineHeight: 18, color: P.text},
  track: {height: 5, overflow: 'hidden', borderRadius: 3, backgroundColor: P.card2},
  fill: {height: 5, borderRadius: 3, backgroundColor: P.lime},
  places: {fontFamily: Font.semibold, fontSize: 13, lineHeight: 18, color: P.text},
});
