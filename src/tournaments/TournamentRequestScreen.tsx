import {router} from 'expo-router';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import {ask} from '@/kit/ask';
import {Chips} from '@/kit/Chips';
import {Field} from '@/kit/Field';
import {FormScroll} from '@/kit/FormScroll';
import {goBack} from '@/kit/goBack';
import {Ic} from '@/kit/Ic';
import {LimeHeading} from '@/kit/LimeHeading';
import {LimePill} from '@/kit/LimePill';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {P} from '@/kit/P';
import {PageHeader} from '@/kit/PageHeader';
import {plainCardStyles} from '@/kit/plainCardStyles';
import {SmallButton} from '@/kit/SmallButton';
import {showAlert} from '@/kit/showAlert';
import {upper} from '@/kit/upper';
import {useFocusReload} from '@/kit/useFocusReload';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {numberIn} from './tournamentForm';
import {
  REQUEST_FORMAT_LABEL,
  REQUEST_STATUS_LABEL,
  requestText,
  requestTournament,
  type TournamentRequest,
  useMyRequests,
  withdrawRequest,
} from './tournamentRequests';

/** Where a member asks for a tournament of their own, and follows the answer. */
export function TournamentRequestScreen() {
  const {data: requests, error, refetch} = useMyRequests(useMemberId());
  useFocusReload(refetch);
  const pending = requests?.find(({status}) => status === 'pending');
  return (
    <View style={styles.page}>
      <PageHeader title="Kendi turnuvanı düzenle" parent="/pelto-tournament" />
      {!requests && (error ? <LoadFailed message={error.message} onRetry={refetch} /> : <Loading />)}
      {requests && (
        <FormScroll style={styles.form}>
          {pending ? <Pending request={pending} /> : <RequestForm earlier={requests} />}
        </FormScroll>
      )}
    </View>
  );
}

function Pending({request}: {request: TournamentRequest}) {
  const {id, title, district, city} = request;
  const [busy, setBusy] = useState(false);
  async function withdraw() {
    setBusy(true);
    const {error} = await withdrawRequest(id);
    setBusy(false);
    if (error) showAlert('Olmadı', error);
  }
  return (
    <View style={plainCardStyles.card}>
      <Text style={styles.tag}>
        <Ic name="hourglass-outline" size={13} />
        {`  ${upper(REQUEST_STATUS_LABEL.pending)}`}
      </Text>
      <Text style={plainCardStyles.title}>{title}</Text>
      <Text style={plainCardStyles.line}>
        {[[district, city].filter(Boolean).join(', '), requestText(request)].join(' · ')}
      </Text>
      <Text style={plainCardStyles.line}>
        PELTO ekibi başvurunu inceliyor. Sonuç PELTO SUPPORT'tan mesaj olarak gelir.
      </Text>
      <View style={plainCardStyles.actions}>
        <SmallButton
          kind="ghost"
          icon="chatbubble-ellipses-outline"
          label="PELTO SUPPORT"
          onPress={() => router.push('/messages/support')}
        />
        <SmallButton
          kind="red"
          label="Geri çek"
          busy={busy}
          onPress={() => ask('Başvuruyu geri çek', `"${title}" başvurusu geri çekilsin mi?`, 'Geri çek', withdraw)}
        />
      </View>
    </View>
  );
}

const FORMATS = Object.keys(REQUEST_FORMAT_LABEL) as TournamentRequest['format'][];
const EMPTY = {
  title: '',
  venue: '',
  kind: 'Tekler' as TournamentRequest['kind'],
  format: 'any' as TournamentRequest['format'],
  capacity: '16',
  start: '',
  paid: false,
  fee: '',
  prize: '',
  note: '',
};

function RequestForm({earlier}: {earlier: TournamentRequest[]}) {
  const {profile} = useAuth();
  const [form, setForm] = useState(EMPTY);
  const change = (part: Partial<typeof EMPTY>) => setForm(typed => ({...typed, ...part}));
  // Until something is typed the profile's own, which may arrive after the form
  const [typedCity, setCity] = useState<string>();
  const [typedDistrict, setDistrict] = useState<string>();
  const city = typedCity ?? profile?.city ?? '';
  const district = typedDistrict ?? profile?.district ?? '';
  const onceInFront = useOnceInFront();
  const [busy, setBusy] = useState(false);
  const capacity = numberIn(form.capacity) ?? 0;
  const fee = (form.paid && numberIn(form.fee)) || 0;

  function problem(): string | null {
    if (form.title.trim().length < 3) return 'Turnuvanın adını yaz (en az 3 harf).';
    if (!city.trim()) return 'Şehri yaz.';
    if (capacity < 4 || capacity > 64) return 'Kontenjan 4 ile 64 arasında olmalı.';
    if (form.start.trim() && !/^\d{2}\.\d{2}\.\d{4}$/.test(form.start.trim())) {
      return 'Başlangıç tarihini GG.AA.YYYY olarak yaz ya da boş bırak.';
    }
    return form.paid && !fee ? 'Düşündüğün katılım ücretini yaz.' : null;
  }
  async function send() {
    const reason = problem();
    if (reason) return showAlert('Turnuva başvurusu', reason);
    setBusy(true);
    const {error} = await requestTournament({
      title: form.title.trim(),
      city: city.trim(),
      district: district.trim(),
      venue: form.venue.trim(),
      kind: form.kind,
      format: form.format,
      capacity,
      start_date: form.start.trim(),
      fee,
      prize: form.prize.trim(),
      note: form.note.trim(),
    });
    setBusy(false);
    if (error) return showAlert('Başvuru gönderilemedi', error);
    onceInFront(() =>
      showAlert(
        'Başvurun alındı',
        "PELTO ekibi başvurunu inceleyip PELTO SUPPORT üzerinden sana yazacak. Onaylanırsa turnuvan PELTO'da açılır.",
        [{text: 'Tamam', onPress: () => goBack('/pelto-tournament')}],
      ),
    );
  }
  const decided = earlier.find(({status}) => status !== 'withdrawn');
  return (
    <>
      <Text style={plainCardStyles.line}>
        Kulübünde, sitende ya da arkadaş grubunda bir turnuva mı düzenlemek istiyorsun? Başvurunu gönder; PELTO ekibi
        inceleyip seninle iletişime geçer. Onaylanırsa turnuvan PELTO'da açılır: kayıt, canlı kura, skorlar ve puanlar
        uygulamadan yürür.
      </Text>
      {decided && (
        <Text style={[plainCardStyles.line, decided.status === 'approved' && styles.approved]}>
          {`Son başvurun: ${[decided.title, REQUEST_STATUS_LABEL[decided.status], decided.admin_note]
            .filter(Boolean)
            .join(' · ')}`}
        </Text>
      )}
      <LimeHeading>TURNUVA</LimeHeading>
      <Field
        value={form.title}
        onChange={title => change({title})}
        placeholder="Turnuvanın adı (örn. Moda Sonbahar Kupası)"
        maxLength={80}
      />
      <View style={styles.row}>
        <Field value={city} onChange={setCity} placeholder="Şehir" />
        <Field value={district} onChange={setDistrict} placeholder="Semt" />
      </View>
      <Field value={form.venue} onChange={venue => change({venue})} placeholder="Kort / tesis (biliyorsan)" />
      <LimeHeading>TÜR</LimeHeading>
      <Chips value={form.kind} options={['Tekler', 'Çiftler']} label={String} onChange={kind => change({kind})} />
      <LimeHeading>FORMAT</LimeHeading>
      <Chips
        value={form.format}
        options={FORMATS}
        label={format => REQUEST_FORMAT_LABEL[format]}
        onChange={format => change({format})}
      />
      <LimeHeading>{`KONTENJAN (${form.kind === 'Çiftler' ? 'TAKIM' : 'OYUNCU'})`}</LimeHeading>
      <View style={styles.row}>
        <Chips
          value={capacity}
          options={[8, 16, 32]}
          label={String}
          onChange={places => change({capacity: String(places)})}
        />
        <Field
          keyboardType="number-pad"
          value={form.capacity}
          onChange={text => change({capacity: text.replace(/\D/g, '')})}
          placeholder="Sayı"
        />
      </View>
      <LimeHeading>BAŞLANGIÇ (İSTEĞE BAĞLI, EN AZ 7 GÜN SONRA)</LimeHeading>
      <Field value={form.start} onChange={start => change({start})} placeholder="GG.AA.YYYY" label="Başlangıç" />
      <LimeHeading>KATILIM ÜCRETİ</LimeHeading>
      <Chips
        value={form.paid ? 'Ücretli' : 'Ücretsiz'}
        options={['Ücretsiz', 'Ücretli']}
        label={String}
        onChange={choice => change({paid: choice === 'Ücretli'})}
      />
      {form.paid && (
        <Field
          keyboardType="number-pad"
          value={form.fee}
          onChange={text => change({fee: text.replace(/\D/g, '')})}
          placeholder="Kişi başı ücret (TL)"
        />
      )}
      <Field
        value={form.prize}
        onChange={prize => change({prize})}
        placeholder="Ödül (örn. kupa, raket; boş bırakılabilir)"
        maxLength={300}
      />
      <LimeHeading>NOT</LimeHeading>
      <Field
        multiline
        value={form.note}
        onChange={note => change({note})}
        placeholder="Kurallar, maç formatı, katılımcı kitlesi, iletişim için en uygun zaman"
        maxLength={2000}
      />
      <LimePill busy={busy} onPress={send} style={styles.submit}>
        <Ic name="paper-plane-outline" size={16} />
        {'  Başvuruyu gönder'}
      </LimePill>
      <Text style={styles.note}>Aynı anda bir başvurun inceleniyor olabilir; 30 günde en fazla 3 başvuru yapılır.</Text>
    </>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: P.bg},
  form: {gap: 10, paddingHorizontal: 16, paddingTop: 16, paddingBottom: 56},
  row: {flexDirection: 'row', alignItems: 'center', gap: 10},
  tag: {...plainCardStyles.deadline, color: P.gold},
  approved: {color: P.lime},
  submit: {marginTop: 14},
  note: {...plainCardStyles.line, fontSize: 13, color: P.faint, textAlign: 'center'},
});
