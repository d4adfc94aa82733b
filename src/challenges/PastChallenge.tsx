import {StyleSheet, Text, View} from 'react-native';
import {Ic} from '@/kit/Ic';
import {openTab} from '@/kit/openTab';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {plainCardStyles} from '@/kit/plainCardStyles';
import {type Challenge, type ChallengeStatus, formatSlot} from './challenges';

const LABELS: Record<ChallengeStatus, string> = {
  pending: 'Cevap bekliyor',
  accepted: 'Kabul edildi',
  declined: 'Reddedildi',
  cancelled: 'Geri çekildi',
  expired: 'Süresi doldu',
};

interface Props {
  challenge: Challenge;
  status: ChallengeStatus;
  /** Whether the member sent it. */
  mine: boolean;
}

/** What became of a challenge. An accepted one leads to its match. */
export function PastChallenge({challenge, status, mine}: Props) {
  const accepted = status === 'accepted';
  const other = (mine ? challenge.challenged : challenge.challenger)?.full_name ?? 'Oyuncu';
  const when = accepted && challenge.chosen_at ? ` · ${formatSlot(challenge.chosen_at)}` : '';
  return (
    <Pressable
      accessibilityRole={accepted ? 'link' : undefined}
      disabled={!accepted}
      style={[plainCardStyles.card, styles.row]}
      onPress={() => openTab('/matches')}
    >
      <Text style={{color: accepted ? P.teal : P.faint}}>
        <Ic name={accepted ? 'checkmark-circle' : 'close-circle'} size={24} />
      </Text>
      <View style={styles.copy}>
        <Text style={plainCardStyles.title}>
          {`${other} ${mine ? 'adlı oyuncuya meydan okudun' : 'sana meydan okudu'}`}
        </Text>
        <Text style={plainCardStyles.line}>{LABELS[status] + when}</Text>
      </View>
      {accepted && (
        <Text style={styles.forward}>
          <Ic name="chevron-forward" size={18} />
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 12},
  copy: {flex: 1, gap: 2},
  forward: {color: P.muted},
});
