import {router, useLocalSearchParams} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import {Font} from '@/kit/Font';
import {FormScroll} from '@/kit/FormScroll';
import {Ic} from '@/kit/Ic';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {P} from '@/kit/P';
import {PageHeader} from '@/kit/PageHeader';
import {showAlert} from '@/kit/showAlert';
import {Unavailable} from '@/kit/Unavailable';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {ChallengeFields} from './ChallengeFields';
import {type NewChallenge, type Opponent, sendChallenge, useOpponent} from './challenges';
import {VersusCard} from './VersusCard';

/** Challenges another member: what is at stake, and up to three times to choose from. */
export function ChallengeScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  const me = useMemberId();
  const {profile} = useAuth();
  const {data: opponent, error, refetch} = useOpponent(me, id);
  return (
    <View style={styles.page}>
      <PageHeader title="Meydan oku" parent="/challenges" picture={<Bolt />} />
      {!me ? (
        <Notice icon="flash" title="Meydan okumak için giriş yapmalısın." />
      ) : opponent && profile ? (
        <FormScroll style={styles.column}>
          <VersusCard me={profile} opponent={opponent} />
          {opponent.problem ? <Refusal>{opponent.problem}</Refusal> : <Form opponent={opponent} />}
        </FormScroll>
      ) : error ? (
        <Unavailable error={error} icon="person-outline" onRetry={refetch} />
      ) : (
        <Loading />
      )}
    </View>
  );
}

export function Bolt() {
  return (
    <Text style={styles.bolt}>
      <Ic name="flash" size={19} />
    </Text>
  );
}

function Form({opponent: {player}}: {opponent: Opponent}) {
  const onceInFront = useOnceInFront();
  async function send(challenge: Omit<NewChallenge, 'to'>) {
    const {error} = await sendChallenge({...challenge, to: player.id});
    if (error) return showAlert('Gönderilemedi', error);
    onceInFront(() =>
      showAlert(
        'Meydan okuma gönderildi!',
        `${player.full_name} 48 saat içinde bir zaman seçip kabul eder ya da reddeder. Cevap gelince bildirim alacaksın.`,
        [{text: 'Tamam', onPress: () => router.replace('/challenges')}],
      ),
    );
  }
  return <ChallengeFields onSend={send} />;
}

function Refusal({children}: {children: string}) {
  return (
    <View style={styles.refusal}>
      <Text style={styles.lock}>
        <Ic name="lock-closed" size={24} />
      </Text>
      <Text role="heading" style={styles.refusalTitle}>
        Bu oyuncuya şu an meydan okuyamazsın
      </Text>
      <Text style={styles.reason}>{children}</Text>
      <Text style={styles.rule}>
        Kural: kendi semtinde, sıralamada senden en fazla 10 sıra yukarıdaki oyunculara meydan okunur. Aynı anda en
        fazla 3 meydan okuma açık olabilir.
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: P.bg},
  bolt: {color: P.lime},
  column: {gap: 12, padding: 16, paddingBottom: 56},
  refusal: {alignItems: 'center', gap: 10, padding: 20, borderRadius: 20, backgroundColor: P.card},
  lock: {color: P.gold},
  refusalTitle: {fontFamily: Font.bold, fontSize: 17, lineHeight: 23, color: P.text, textAlign: 'center'},
  reason: {fontFamily: Font.semibold, fontSize: 15, lineHeight: 21, color: P.gold, textAlign: 'center'},
  rule: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: P.muted, textAlign: 'center'},
});
