import {router} from 'expo-router';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import type {Outcome} from '@/backend/Outcome';
import {queryClient} from '@/backend/queryClient';
import {ask} from '@/kit/ask';
import {Font} from '@/kit/Font';
import {LimePill} from '@/kit/LimePill';
import {P} from '@/kit/P';
import {SmallButton} from '@/kit/SmallButton';
import {showAlert} from '@/kit/showAlert';
import {useOnceInFront} from '@/kit/useOnceInFront';
import type {Training} from './lessonRecords';
import {cancelTraining, hasJoined, joinTraining, leaveTraining, levelProblem, placesLeft} from './trainings';

/** What a member can do about a training that is still to come: call it off, leave it or join it. */
export function TrainingActions({training}: {training: Training}) {
  const me = useMemberId();
  const {profile} = useAuth();
  const [busy, setBusy] = useState(false);
  const onceInFront = useOnceInFront();

  async function run(write: (id: string) => Outcome, success: string) {
    setBusy(true);
    const {error} = await write(training.id);
    setBusy(false);
    if (error) showAlert('Olmadı', error);
    else onceInFront(() => showAlert(success));
    queryClient.invalidateQueries({queryKey: ['trainings']});
  }
  const write = () => router.push(`/messages/${training.owner_id}`);

  if (training.owner_id === me) {
    return (
      <View style={styles.row}>
        <SmallButton
          kind="red"
          label="İlanı iptal et"
          busy={busy}
          onPress={() =>
            ask('İlanı iptal et', 'Katılanlara bildirim gider.', 'İptal et', () =>
              run(cancelTraining, 'İlan iptal edildi.'),
            )
          }
        />
      </View>
    );
  }
  if (hasJoined(training, me)) {
    return (
      <View style={styles.row}>
        <SmallButton label="İlan sahibine yaz" onPress={write} />
        <SmallButton
          kind="ghost"
          label="Ayrıl"
          busy={busy}
          onPress={() =>
            ask('Ayrıl', 'Antrenmandan ayrılmak istiyor musun?', 'Ayrıl', () =>
              run(leaveTraining, 'Antrenmandan ayrıldın.'),
            )
          }
        />
      </View>
    );
  }

  const problem = profile && levelProblem(training, profile.points);
  const full = placesLeft(training) === 0;
  function join() {
    if (!me) return showAlert('Giriş yap', 'Antrenmana katılmak için giriş yapmalısın.');
    if (problem) return showAlert('Katılamazsın', problem);
    run(joinTraining, 'Antrenmana katıldın! İlan sahibine bildirim gitti; ayrıntıları mesajla konuşabilirsin.');
  }
  return (
    <View style={styles.join}>
      <LimePill busy={busy} disabled={full} style={(full || problem) && styles.dimmed} onPress={join}>
        {full ? 'Kontenjan dolu' : problem ? 'Seviyen uygun değil' : 'Katıl'}
      </LimePill>
      {problem && <Text style={styles.problem}>{problem}</Text>}
      <SmallButton kind="ghost" label="Soru sor (mesaj)" onPress={write} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginTop: 8},
  join: {alignItems: 'center', gap: 12, marginTop: 8},
  dimmed: {opacity: 0.5},
  problem: {fontFamily: Font.medium, fontSize: 13, color: P.muted, textAlign: 'center'},
});
