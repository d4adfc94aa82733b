import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {MONTHS, SHORT_WEEKDAYS} from '@/kit/dateText';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {twoDigits} from '@/kit/twoDigits';
import {TournamentLogo} from './TournamentLogo';
import type {TournamentOpponentRow} from './tournamentRecords';

interface Props {
  /** All of one tournament. */
  opponents: [TournamentOpponentRow, ...TournamentOpponentRow[]];
  onChoose: (opponent: TournamentOpponentRow) => void;
}

/** Whom the member still has to play in one tournament. */
export function OpponentsCard({opponents, onChoose}: Props) {
  const [{tournament_id, title, image_url, my_status}] = opponents;
  const unpaid = my_status === 'pending_payment';
  return (
    <View style={styles.card}>
      <Pressable
        accessibilityRole="button"
        style={styles.head}
        onPress={() => router.push(`/tournament/${tournament_id}`)}
      >
        <TournamentLogo url={image_url} size={40} />
        <View style={styles.copy}>
          <Text numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <Text style={styles.text}>{`${opponents.length} rakip`}</Text>
        </View>
        <Text style={styles.text}>
          <Ic name="chevron-forward" size={18} />
        </Text>
      </Pressable>
      {unpaid && (
        <Text style={styles.warning}>
          <Ic name="card" size={14} />
          {'  Turnuva ücreti ödenmeden maç başlayamaz. Ödemen onaylanınca kaydın kesinleşir.'}
        </Text>
      )}
      {opponents.map(opponent => (
        <Opponent
          key={opponent.opp_entry}
          opponent={opponent}
          locked={unpaid || opponent.opp_status === 'pending_payment'}
          onPress={() => onChoose(opponent)}
        />
      ))}
    </View>
  );
}

interface OpponentProps {
  opponent: TournamentOpponentRow;
  locked: boolean;
  onPress: () => void;
}

function Opponent({opponent: {opp_name, opp_status, scheduled_at, venue}, locked, onPress}: OpponentProps) {
  const unpaid = !scheduled_at && opp_status === 'pending_payment';
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${opp_name} ile maç kur`}
      style={[styles.row, locked && styles.locked]}
      onPress={onPress}
    >
      <View style={styles.badge}>
        <Text style={styles.lime}>
          <Ic name="people" size={17} />
        </Text>
      </View>
      <View style={styles.copy}>
        <Text numberOfLines={1} style={styles.name}>
          {opp_name}
        </Text>
        <Text numberOfLines={3} style={[styles.text, unpaid && styles.red]}>
          {scheduled_at
            ? [`Kuruldu: ${momentText(scheduled_at)}`, venue].filter(Boolean).join(' · ')
            : unpaid
              ? 'Ücret bekleniyor'
              : 'Maç kurulmadı'}
        </Text>
      </View>
      {locked ? (
        <Text style={styles.text}>
          <Ic name="lock-closed" size={17} />
        </Text>
      ) : (
        <Text style={styles.action}>{scheduled_at ? 'Değiştir' : 'Maç kur'}</Text>
      )}
    </Pressable>
  );
}

/** "7 Oca Çar · 19:00" */
function momentText(moment: string): string {
  const at = new Date(moment);
  const day = `${at.getDate()} ${MONTHS[at.getMonth()]?.slice(0, 3)} ${SHORT_WEEKDAYS[at.getDay()]}`;
  return `${day} · ${twoDigits(at.getHours())}:${twoDigits(at.getMinutes())}`;
}

const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    paddingVertical: 4,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: P.line,
    backgroundColor: P.card,
  },
  head: {minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 14},
  copy: {flex: 1, minWidth: 0, gap: 1},
  title: {fontFamily: Font.bold, fontSize: 16.5, lineHeight: 22, color: P.text},
  text: {fontFamily: Font.medium, fontSize: 13, lineHeight: 18, color: P.muted},
  warning: {
    margin: 10,
    marginTop: 2,
    padding: 12,
    borderRadius: 14,
    overflow: 'hidden',
    fontFamily: Font.semibold,
    fontSize: 13,
    lineHeight: 19,
    color: P.gold,
    backgroundColor: 'rgba(255,213,74,0.12)',
  },
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: P.line,
  },
  locked: {opacity: 0.55},
  badge: {
    width: 38,
    height: 38,
    borderRadius: 19,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: P.card2,
  },
  name: {fontFamily: Font.bold, fontSize: 15.5, lineHeight: 21, color: P.text},
  action: {fontFamily: Font.bold, fontSize: 14, color: P.lime},
  lime: {color: P.lime},
  red: {color: P.red},
});
