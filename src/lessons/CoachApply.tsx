import {router} from 'expo-router';
import {useState} from 'react';
import {ActivityIndicator, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import {queryClient} from '@/backend/queryClient';
import {ask} from '@/kit/ask';
import {Chips} from '@/kit/Chips';
import {Field} from '@/kit/Field';
import {goBack} from '@/kit/goBack';
import {LoadFailed} from '@/kit/LoadFailed';
import {Notice} from '@/kit/Notice';
import {showAlert} from '@/kit/showAlert';
import {useFocusReload} from '@/kit/useFocusReload';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {askForAccount} from './askForAccount';
import {CoachBadge, useCoachQuery} from './CoachBadge';
import {Label} from './Label';
import {LessonPage} from './LessonPage';
import type {CoachApplication} from './lessonRecords';
import {lessonStyles, sky} from './lessonStyles';
import {applicationKey, applyCoach, SKY, useMyCoachApplication, withdrawCoachApplication} from './lessons';
import {SubmitButton} from './SubmitButton';

/** Where a member asks to become a coach, and follows the answer. */
export function CoachApply() {
  const me = useMemberId();
  return <LessonPage title="Koç başvurusu">{me ? <Application me={me} /> : <SignedOut />}</LessonPage>;
}

const SignedOut = () => (
  <Notice
    icon="school-outline"
    title="Başvuru için giriş yapmalısın."
    actionLabel="Giriş yap"
    onAction={() => askForAccount(null)}
  />
);

function Application({me}: {me: string}) {
  const coach = useCoachQuery(me);
  const {data: application, error, refetch} = useMyCoachApplication(me);
  useFocusReload(coach.refetch);
  useFocusReload(refetch);
  if (coach.data) return <AlreadyCoach />;
  if (coach.data === undefined || application === undefined) {
    const retry = () => Promise.all([coach.refetch(), refetch()]);
    return error || coach.error ? (
      <LoadFailed message={error?.message ?? 'Başvuru yüklenemedi.'} onRetry={retry} />
    ) : (
      <ActivityIndicator color={SKY} />
    );
  }
  return application?.status === 'pending' ? (
    <Pending application={application} />
  ) : (
    <ApplicationForm earlier={application} />
  );
}

function AlreadyCoach() {
  return (
    <>
      <View style={lessonStyles.card}>
        <View style={lessonStyles.row}>
          <Text style={[lessonStyles.strong, {flexShrink: 1}]}>PELTO onaylı koçsun</Text>
          <CoachBadge />
        </View>
        <Text style={lessonStyles.text}>
          Profilinde KOÇ rozeti görünüyor. Ders al bölümünden ders ilanı verebilirsin.
        </Text>
      </View>
      <SubmitButton label="Ders ilanı ver" onPress={() => router.replace('/lesson/new')} />
    </>
  );
}

function Pending({application}: {application: CoachApplication}) {
  const {id, city, district, experience_years, certificate, bio, user_id} = application;
  const place = [city, district].filter(Boolean).join(', ');
  async function withdraw() {
    const {error} = await withdrawCoachApplication(id);
    if (error) showAlert('Olmadı', error);
    await queryClient.invalidateQueries({queryKey: applicationKey(user_id)});
  }
  return (
    <>
      <View style={lessonStyles.card}>
        <Text style={lessonStyles.strong}>Başvurun inceleniyor</Text>
        <Text style={lessonStyles.text}>
          {[place, `${experience_years} yıl deneyim`, certificate].filter(Boolean).join(' · ')}
        </Text>
        <Text style={lessonStyles.muted}>{bio}</Text>
        <Text style={lessonStyles.muted}>Sonuç PELTO SUPPORT'tan ve bildirimle gelecek.</Text>
      </View>
      <SubmitButton
        kind="danger"
        label="Başvuruyu geri çek"
        onPress={() => ask('Başvuruyu geri çek', 'Başvurun iptal edilir.', 'Geri çek', withdraw)}
      />
    </>
  );
}

function ApplicationForm({earlier}: {earlier: CoachApplication | null}) {
  const {profile} = useAuth();
  // Until something is typed the profile's own, which may arrive after the form
  const [typedCity, setCity] = useState<string>();
  const [typedDistrict, setDistrict] = useState<string>();
  const city = typedCity ?? profile?.city ?? '';
  const district = typedDistrict ?? profile?.district ?? '';
  const [years, setYears] = useState(3);
  const [certificate, setCertificate] = useState('');
  const [bio, setBio] = useState('');
  const onceInFront = useOnceInFront();
  const [busy, setBusy] = useState(false);

  async function send() {
    if (!city.trim()) return showAlert('Koç başvurusu', 'Ders verdiğin şehri yaz.');
    if (bio.trim().length < 20) {
      return showAlert('Koç başvurusu', 'Kendini ve tenis geçmişini biraz anlat (en az 20 harf).');
    }
    setBusy(true);
    const {error} = await applyCoach({
      city: city.trim(),
      district: district.trim(),
      experience_years: years,
      certificate: certificate.trim(),
      bio: bio.trim(),
    });
    setBusy(false);
    if (error) return showAlert('Başvuru gönderilemedi', error);
    onceInFront(() =>
      showAlert(
        'Başvurun alındı',
        "PELTO ekibi inceleyip PELTO SUPPORT'tan dönüş yapacak. Gerekirse belge ya da referans isteyebiliriz.",
        [{text: 'Tamam', onPress: () => goBack('/pelto-lesson')}],
      ),
    );
  }

  return (
    <View style={lessonStyles.form}>
      <Text style={lessonStyles.intro}>
        Ders vermek için PELTO'ya başvur. Onaylanınca profilinde KOÇ rozeti görünür, Ders al bölümünde ilan verebilir ve
        antrenmanlarda ücretli ders açabilirsin.
      </Text>
      {earlier?.status === 'rejected' && (
        <View style={lessonStyles.card}>
          <Text style={lessonStyles.strong}>Önceki başvurun onaylanmadı</Text>
          {earlier.admin_note && <Text style={lessonStyles.muted}>Not: {earlier.admin_note}</Text>}
        </View>
      )}
      <Label>DERS VERDİĞİN YER</Label>
      <View style={lessonStyles.row}>
        <Field accent={SKY} value={city} onChange={setCity} placeholder="Şehir" />
        <Field accent={SKY} value={district} onChange={setDistrict} placeholder="Semt" />
      </View>
      <Label>KOÇLUK DENEYİMİ</Label>
      <Chips {...sky} value={years} options={[1, 3, 5, 10, 15]} label={count => `${count}+ yıl`} onChange={setYears} />
      <Label>BELGE (VARSA)</Label>
      <Field
        accent={SKY}
        value={certificate}
        onChange={setCertificate}
        placeholder="Örn. TTF 2. kademe antrenör belgesi"
        maxLength={200}
      />
      <Label>KENDİNİ ANLAT</Label>
      <Field
        accent={SKY}
        multiline
        value={bio}
        onChange={setBio}
        placeholder="Tenis geçmişin, çalıştığın kulüpler, kimlere ders verdiğin"
        maxLength={1000}
      />
      <SubmitButton label="Başvuruyu gönder" busy={busy} onPress={send} />
    </View>
  );
}
