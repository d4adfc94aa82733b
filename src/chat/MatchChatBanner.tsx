import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {atTime} from '@/kit/locative';
import {closesLabel} from './chatTimes';
import {type ChatMatch, closingMoment} from './matchChat';

interface Props {
  match: ChatMatch | undefined;
  /** For this member. */
  open: boolean;
  now: number;
}

/** Says until when the chat is open, or why it is not. */
export function MatchChatBanner({match, open, now}: Props) {
  return (
    <View style={[styles.banner, open && styles.open]}>
      <Text style={[styles.text, open && styles.openText]}>
        <Ic name={open ? 'time-outline' : 'lock-closed-outline'} size={14} />
        {`  ${stateOf(match, now)}`}
      </Text>
    </View>
  );
}

function stateOf(match: ChatMatch | undefined, now: number): string {
  if (!match) return 'Yükleniyor…';
  if (match.status === 'cancelled') return 'Maç iptal edildi, sohbet kapandı.';
  if (!match.roster_confirmed_at) return 'Sohbet kadro kesinleşince açılır.';
  const closing = closingMoment(match);
  if (!(now < closing)) return 'Maç tamamlandı, sohbet kapandı ve silindi.';
  const {hour, left} = closesLabel(new Date(closing).toISOString(), now);
  return `Sohbet ${atTime(hour)} kapanıp silinecek · ${left} kaldı`;
}

const styles = StyleSheet.create({
  banner: {alignItems: 'center', paddingHorizontal: 16, paddingVertical: 8, backgroundColor: color.raised},
  open: {backgroundColor: 'rgba(221,244,0,0.12)'},
  text: {fontFamily: Font.semibold, fontSize: 13, lineHeight: 18, color: color.faint, textAlign: 'center'},
  openText: {color: color.accent},
});
