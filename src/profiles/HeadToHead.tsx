import {useQuery} from '@tanstack/react-query';
import {StyleSheet, Text, View} from 'react-native';
import {supabase} from '@/backend/client';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {upper} from '@/kit/upper';
import {OutcomeMark} from './OutcomeMark';

/** A match in which the two stood on opposite sides. */
interface Meeting {
  /** Null when nobody won. */
  won: boolean | null;
  /** The viewer's games first. */
  score: string | null;
  change: number;
  tournament: boolean;
  played_at: string;
}

const RED = '#FF5A6E';
const GROUNDS = {won: color.accent, drew: 'rgba(255,255,255,0.4)', lost: RED};
const day = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'short', year: '2-digit'});
const toneOf = (points: number) => (points > 0 ? color.accent : points < 0 ? RED : color.text);
const signed = (points: number) => (points > 0 ? `+${points}` : `${points}`);

/** The signed-in member's record against another one. It stays away while it could not be read. */
export function HeadToHead({otherId, otherName}: {otherId: string; otherName: string}) {
  const {data: meetings} = useQuery({
    queryKey: ['head to head', otherId],
    queryFn: () => loadMeetings(otherId),
    staleTime: 0, // a score may have come in a moment ago
  });
  if (!meetings) return null;
  const wins = meetings.filter(({won}) => won === true).length;
  const draws = meetings.filter(({won}) => won === null).length;
  const losses = meetings.length - wins - draws;
  const net = meetings.reduce((sum, {change}) => sum + change, 0);
  return (
    <View style={styles.card}>
      <Text role="heading" style={styles.heading}>
        KARŞILIKLI GEÇMİŞ
      </Text>
      {meetings.length === 0 ? (
        <Text style={styles.text}>{otherName} ile henüz puanlı maçın yok. İlk maçı sen ayarla!</Text>
      ) : (
        <>
          <View style={styles.tally}>
            <Side wins={wins} ahead={wins > losses} label="SEN" />
            <Text style={styles.dash}>–</Text>
            <Side wins={losses} ahead={losses > wins} label={upper(otherName.split(' ')[0] ?? '')} />
          </View>
          <Text style={[styles.text, styles.centred]}>
            {meetings.length} maç{draws > 0 && ` · ${draws} berabere`} · birbirinizden net{' '}
            <Text style={{color: toneOf(net)}}>{signed(net)}</Text> puan
          </Text>
          {meetings.slice(0, 5).map(meeting => (
            <MeetingRow key={meeting.played_at} meeting={meeting} />
          ))}
        </>
      )}
    </View>
  );
}

function Side({wins, ahead, label}: {wins: number; ahead: boolean; label: string}) {
  return (
    <View style={styles.side}>
      <Text style={[styles.wins, ahead && {color: color.accent}]}>{wins}</Text>
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </View>
  );
}

function MeetingRow({meeting: {won, score, change, tournament, played_at}}: {meeting: Meeting}) {
  return (
    <View style={styles.row}>
      <OutcomeMark round size={24} outcome={won === null ? 'drew' : won ? 'won' : 'lost'} grounds={GROUNDS} />
      <Text style={styles.score}>{score || '—'}</Text>
      {tournament && (
        <Text style={styles.trophy}>
          <Ic name="trophy" size={13} />
        </Text>
      )}
      <Text style={styles.date}>{day.format(new Date(played_at))}</Text>
      <Text style={[styles.change, {color: change ? toneOf(change) : color.faint}]}>{signed(change)}</Text>
    </View>
  );
}

async function loadMeetings(otherId: string): Promise<Meeting[]> {
  const answer = await supabase?.rpc('head_to_head', {p_other: otherId}).throwOnError();
  return answer?.data ?? [];
}

const styles = StyleSheet.create({
  card: {
    gap: 12,
    padding: 18,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.card,
  },
  heading: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1.2, color: color.accent},
  text: {fontFamily: Font.regular, fontSize: 14.5, lineHeight: 21, color: color.soft},
  centred: {textAlign: 'center'},
  tally: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 20},
  side: {flex: 1, alignItems: 'center', gap: 2},
  wins: {fontFamily: Font.displayBlack, fontSize: 44, lineHeight: 50, color: color.text},
  dash: {fontFamily: Font.bold, fontSize: 26, color: color.faint},
  label: {fontFamily: Font.bold, fontSize: 12, letterSpacing: 0.6, color: color.faint},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 42,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: color.line,
  },
  score: {flex: 1, fontFamily: Font.semibold, fontSize: 14.5, color: color.text},
  trophy: {color: '#FFD54A'},
  date: {fontFamily: Font.regular, fontSize: 12.5, color: color.faint},
  change: {width: 40, textAlign: 'right', fontFamily: Font.extrabold, fontSize: 14.5},
});
