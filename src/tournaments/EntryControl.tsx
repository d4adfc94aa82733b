import {router} from 'expo-router';
import {useState} from 'react';
import {ActivityIndicator, StyleSheet, Text} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {ask} from '@/kit/ask';
import {Font} from '@/kit/Font';
import {glass} from '@/kit/glass';
import {Ic} from '@/kit/Ic';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {Banner} from './Banner';
import {eligibilityProblem} from './eligibility';
import {PartnerPicker} from './PartnerPicker';
import {feeText} from './tournamentLabels';
import {joinTournament, leaveTournament} from './tournamentOperations';
import type {EntryStatus, Tournament, TournamentPlayer} from './tournamentRecords';
import {isPairs, type TournamentView} from './tournamentView';

/** The way into a tournament and, until its draw, out of it again. */
export function EntryControl({view: {tournament, myEntry, taken}, now}: {view: TournamentView; now: number}) {
  if (tournament.status !== 'registration') return null;
  if (myEntry) return <LeaveButton tournament={tournament} />;
  if (Date.parse(tournament.reg_deadline) > now) return <EnterButton tournament={tournament} taken={taken} />;
  return (
    <Banner icon="lock-closed" tone={P.muted}>
      Kayıtlar kapandı · kura bekleniyor
    </Banner>
  );
}

function EnterButton({tournament, taken}: {tournament: Tournament; taken: number}) {
  const {enabled, session, profile} = useAuth();
  const [busy, setBusy] = useState(false);
  const [picking, setPicking] = useState(false);
  const onceInFront = useOnceInFront();
  const {id, title, fee, capacity} = tournament;
  const pairs = isPairs(tournament);

  async function enter(partnerId: string | null) {
    setBusy(true);
    const {data, error} = await joinTournament(id, partnerId);
    setBusy(false);
    if (error) return showAlert('Kayıt yapılamadı', error);
    onceInFront(() => showAlert(...answerTo(data, tournament)));
  }

  function press() {
    if (!enabled) return showAlert('Demo modu', 'Turnuvaya kayıt için giriş yapmalısın.');
    if (!session) return router.push('/auth');
    const problem = eligibilityProblem(tournament, profile);
    if (problem) return showAlert('Bu turnuvaya katılamazsın', problem);
    if (pairs) return setPicking(true);
    ask(
      title,
      fee > 0
        ? `Katılım ücreti ${feeText(tournament)}. Yerin ayrılır, ödeme onaylanınca kaydın kesinleşir.`
        : 'Turnuvaya kaydolmak istiyor musun?',
      'Kaydol',
      () => enter(null),
      'default',
    );
  }
  const askWith = (partner: TournamentPlayer) => {
    const price = fee > 0 ? ` Katılım ücreti ${feeText(tournament)}.` : '';
    const question = `${partner.full_name} ile takım olarak kaydolacaksın.${price}`;
    ask('Partnerinle kaydol', question, 'Kaydol', () => enter(partner.id), 'default');
  };

  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityState={{busy, disabled: busy}}
        disabled={busy}
        style={({pressed}) => [styles.enter, pressed && styles.pressed]}
        onPress={press}
      >
        {busy ? (
          <ActivityIndicator color={P.text} />
        ) : (
          <Text style={styles.enterText}>
            <Ic name="add-circle" size={18} />
            {'  '}
            {taken >= capacity ? 'Yedek listeye yazıl' : pairs ? 'Partnerinle kaydol' : 'Turnuvaya kaydol'}
          </Text>
        )}
      </Pressable>
      {pairs && <PartnerPicker open={picking} onClose={() => setPicking(false)} onPick={askWith} />}
    </>
  );
}

/** What the member reads once they have entered. */
function answerTo(status: EntryStatus | null, tournament: Tournament): [title: string, message: string] {
  if (status === 'waitlist') {
    return [
      'Yedek listeye alındın',
      'Kontenjan dolu. Bir yer açılırsa otomatik olarak kontenjana alınır, bildirim gelir.',
    ];
  }
  if (status === 'pending_payment') {
    const how = tournament.fee_note?.trim() || "Ödeme bilgisi için PELTO SUPPORT'a yaz.";
    return ['Yerin ayrıldı', `Kaydının kesinleşmesi için katılım ücretini (${feeText(tournament)}) öde. ${how}`];
  }
  return ['Kaydın tamam!', 'Turnuvaya kaydoldun. Kura çekilince bildirim gelecek; kurayı canlı izleyebilirsin.'];
}

function LeaveButton({tournament}: {tournament: Tournament}) {
  const [busy, setBusy] = useState(false);

  async function leave() {
    setBusy(true);
    const {error} = await leaveTournament(tournament.id);
    setBusy(false);
    if (error) showAlert('Olmadı', error);
  }
  const askToLeave = () =>
    ask(
      'Kaydı geri çek',
      isPairs(tournament)
        ? 'Takımın turnuvadan çekilir; partnerine bildirim gider.'
        : 'Turnuvadan çekilmek istiyor musun?',
      'Çekil',
      leave,
    );
  return (
    <Pressable accessibilityRole="button" disabled={busy} hitSlop={6} style={styles.leave} onPress={askToLeave}>
      <Text style={styles.leaveText}>{busy ? 'Çekiliyor…' : 'Kaydı geri çek'}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  enter: {height: 56, alignItems: 'center', justifyContent: 'center', borderRadius: 28, ...glass.normal},
  pressed: {opacity: 0.85},
  enterText: {fontFamily: Font.bold, fontSize: 17, color: P.text},
  leave: {alignSelf: 'center', minHeight: 36, justifyContent: 'center', paddingHorizontal: 12},
  leaveText: {fontFamily: Font.semibold, fontSize: 14.5, color: P.muted, textDecorationLine: 'underline'},
});
