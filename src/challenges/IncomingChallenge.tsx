import {router} from 'expo-router';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {ask} from '@/kit/ask';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {openTab} from '@/kit/openTab';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {plainCardStyles} from '@/kit/plainCardStyles';
import {SmallButton} from '@/kit/SmallButton';
import {showAlert} from '@/kit/showAlert';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {CHALLENGE_BONUS, projectElo} from '@/matches/projectElo';
import {type Challenge, formatSlot, respondChallenge} from './challenges';

/** A challenge that waits for the member's answer: one of its times, or no. */
export function IncomingChallenge({challenge}: {challenge: Challenge}) {
  const {id, challenger_id, challenger, challenged, slots, venue} = challenge;
  const {refreshProfile} = useAuth();
  const [chosen, setChosen] = useState<number | null>(null);
  const onceInFront = useOnceInFront();
  const [busy, setBusy] = useState(false);
  const stakes = challenger && challenged && projectElo(challenged.points, [], [challenger.points]);

  async function answer(accept: boolean, slot?: number) {
    setBusy(true);
    const {error} = await respondChallenge(id, accept, slot);
    setBusy(false);
    return error;
  }
  async function accept() {
    const moment = chosen !== null && slots[chosen];
    if (!moment) return showAlert('Kabul et', 'Önce önerilen zamanlardan birini seç.');
    const error = await answer(true, chosen + 1);
    if (error) return showAlert('Kabul edilemedi', error);
    refreshProfile();
    onceInFront(() =>
      showAlert(
        'Meydan okuma kabul edildi!',
        `Maç ${formatSlot(moment)}, ${venue}. Maçlar sekmesinde görünür; maçtan sonra skoru girin.`,
        [{text: 'Tamam'}, {text: 'Maçlara git', onPress: () => openTab('/matches')}],
      ),
    );
  }
  async function decline() {
    const error = await answer(false);
    if (error) showAlert('Olmadı', error);
  }
  const askDecline = () =>
    ask('Reddet', `${challenger?.full_name ?? 'Oyuncu'} adlı oyuncunun meydan okumasını reddet?`, 'Reddet', decline);

  return (
    <View style={[plainCardStyles.card, styles.card]}>
      <Pressable accessibilityRole="link" onPress={() => router.push(`/player/${challenger_id}`)}>
        <Text style={plainCardStyles.title}>
          <Text style={styles.lime}>
            <Ic name="flash" size={16} />
          </Text>
          {`  ${challenger?.full_name ?? 'Bir oyuncu'} sana meydan okudu`}
        </Text>
      </Pressable>
      <Text style={plainCardStyles.line}>
        {`${grouped(challenger?.points ?? 0)} puan · ${venue}${challenge.court_booked ? ' · kort ayrıldı' : ''}`}
      </Text>
      {challenge.message !== '' && <Text style={styles.message}>{`“${challenge.message}”`}</Text>}
      {stakes && (
        <Text style={plainCardStyles.line}>
          Kazanırsan <Text style={styles.lime}>{`+${stakes.win}`}</Text>, kaybedersen{' '}
          <Text style={styles.red}>{stakes.loss}</Text>
          {` (rakip kazanırsa ayrıca +${CHALLENGE_BONUS} bonus alır)`}
        </Text>
      )}
      <Text style={styles.label}>BİR ZAMAN SEÇ</Text>
      <View role="radiogroup" style={styles.slots}>
        {slots.map((slot, place) => {
          const on = place === chosen;
          return (
            <Pressable
              key={slot}
              accessibilityRole="radio"
              accessibilityState={{checked: on, selected: on}}
              style={[styles.slot, on && styles.chosen]}
              onPress={() => setChosen(place)}
            >
              <Text style={[styles.slotText, on && styles.chosenText]}>
                <Ic name={on ? 'radio-button-on' : 'radio-button-off'} size={16} />
                {`  ${formatSlot(slot)}`}
              </Text>
            </Pressable>
          );
        })}
      </View>
      <Text style={plainCardStyles.deadline}>{`Cevap için son: ${formatSlot(challenge.expires_at)}`}</Text>
      <View style={plainCardStyles.actions}>
        <SmallButton label="Kabul et" busy={busy} onPress={accept} />
        <SmallButton label="Reddet" kind="ghost" onPress={askDecline} />
        <SmallButton label="Mesaj" kind="ghost" onPress={() => router.push(`/messages/${challenger_id}`)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {borderColor: P.lime},
  lime: {fontFamily: Font.bold, color: P.lime},
  red: {fontFamily: Font.bold, color: P.red},
  message: {fontFamily: Font.medium, fontSize: 15, lineHeight: 21, color: P.text},
  label: {marginTop: 4, fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1.2, color: P.muted},
  slots: {gap: 6},
  slot: {minHeight: 44, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 14, backgroundColor: P.card2},
  chosen: {backgroundColor: P.lime},
  slotText: {fontFamily: Font.semibold, fontSize: 14.5, color: P.text},
  chosenText: {color: P.limeText},
});
