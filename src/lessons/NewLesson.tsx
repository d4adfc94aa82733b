import {router, useLocalSearchParams} from 'expo-router';
import {useState} from 'react';
import {ActivityIndicator, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import {Chips} from '@/kit/Chips';
import {Field} from '@/kit/Field';
import {goBack} from '@/kit/goBack';
import {Notice} from '@/kit/Notice';
import {showAlert} from '@/kit/showAlert';
import {Unavailable} from '@/kit/Unavailable';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {askForAccount} from './askForAccount';
import {useCoachQuery} from './CoachBadge';
import {Label} from './Label';
import {LessonPage} from './LessonPage';
import type {CoachListing, CoachListingInput} from './lessonRecords';
import {lessonStyles, sky} from './lessonStyles';
import {LESSON_TYPES, LEVEL_LABEL, type LessonType, SKY, saveLesson, useLesson, wholeLira} from './lessons';
import {SubmitButton} from './SubmitButton';

/**
 * The form of a new lesson, or with an `id` of one that is offered already. That one has to be read before it can
 * change, and who is no coach learns so before the work of filling it in.
 */
export function NewLesson() {
  const {id} = useLocalSearchParams<{id?: string}>();
  const me = useMemberId();
  const coach = useCoachQuery(me);
  const lesson = useLesson(id);
  if (me && coach.data && (!id || lesson.data)) return <LessonForm key={id} lesson={lesson.data} />;

  const failed = [coach, lesson].find(({error}) => error);
  return (
    <LessonPage title="Ders ilanı">
      {!me ? (
        <Notice
          icon="school-outline"
          title="Ders ilanı vermek için giriş yapmalısın."
          actionLabel="Giriş yap"
          onAction={() => askForAccount(me)}
        />
      ) : coach.data === false ? (
        <Notice
          icon="ribbon-outline"
          title="Ders ilanını onaylı koçlar verir"
          message="Ders vermek için PELTO'ya başvur. Onaylanınca burada ilan verebilirsin."
          actionLabel="Koç olarak başvur"
          onAction={() => router.replace('/coach/apply')}
        />
      ) : failed?.error ? (
        <Unavailable error={failed.error} icon="school-outline" onRetry={failed.refetch} />
      ) : (
        <ActivityIndicator color={SKY} />
      )}
    </LessonPage>
  );
}

const types = Object.keys(LESSON_TYPES) as LessonType[];
const levels = Object.keys(LEVEL_LABEL) as CoachListing['levels'];

function LessonForm({lesson}: {lesson: CoachListing | undefined}) {
  const {profile} = useAuth();
  const [form, setForm] = useState(() => ({
    title: lesson?.title ?? '',
    lesson_type: lesson?.lesson_type ?? 'ozel',
    levels: lesson?.levels ?? [],
    // Until something is typed the profile's own, which may arrive after the form
    city: lesson?.city,
    district: lesson?.district,
    venue: lesson?.venue ?? '',
    price: lesson?.price ? String(lesson.price) : '',
    duration_min: lesson?.duration_min ?? 60,
    description: lesson?.description ?? '',
  }));
  const city = form.city ?? profile?.city ?? '';
  const district = form.district ?? profile?.district ?? '';
  const onceInFront = useOnceInFront();
  const [busy, setBusy] = useState(false);
  const change = (part: Partial<typeof form>) => setForm(known => ({...known, ...part}));

  async function save() {
    if (form.title.trim().length < 3) return showAlert('Ders ilanı', 'İlan başlığını yaz (en az 3 harf).');
    if (!city.trim()) return showAlert('Ders ilanı', 'Şehri yaz.');
    const typed: CoachListingInput = {
      ...form,
      title: form.title.trim(),
      city: city.trim(),
      district: district.trim(),
      venue: form.venue.trim(),
      description: form.description.trim(),
      price: wholeLira(form.price),
    };
    setBusy(true);
    const {error} = await saveLesson(typed, lesson?.id);
    setBusy(false);
    if (error) return showAlert('İlan kaydedilemedi', error);
    onceInFront(() =>
      showAlert(
        lesson ? 'İlan güncellendi' : 'İlanın yayında',
        'Öğrenciler Ders al bölümünde ilanını görüp sana mesaj atabilir.',
        [{text: 'Tamam', onPress: () => goBack('/pelto-lesson')}],
      ),
    );
  }

  return (
    <LessonPage title={lesson ? 'İlanı düzenle' : 'Ders ilanı ver'}>
      <View style={lessonStyles.form}>
        <Text style={lessonStyles.intro}>
          İlanın Ders al bölümünde PELTO onaylı koç rozetiyle görünür. Randevu ve ödeme öğrenciyle aranızda ayarlanır.
        </Text>
        <Label>BAŞLIK</Label>
        <Field
          accent={SKY}
          value={form.title}
          onChange={title => change({title})}
          placeholder="Örn. Sıfırdan tenis: ilk 8 ders"
          maxLength={60}
        />
        <Label>DERS TÜRÜ</Label>
        <Chips
          {...sky}
          value={form.lesson_type}
          options={types}
          label={type => LESSON_TYPES[type].label}
          onChange={lesson_type => change({lesson_type})}
        />
        <Label>SEVİYE (BOŞ = HER SEVİYE)</Label>
        <Chips
          {...sky}
          multi
          value={form.levels}
          options={levels}
          label={level => LEVEL_LABEL[level]}
          onChange={level =>
            change({
              levels: form.levels.includes(level)
                ? form.levels.filter(chosen => chosen !== level)
                : [...form.levels, level],
            })
          }
        />
        <Label>YER</Label>
        <View style={lessonStyles.row}>
          <Field accent={SKY} value={city} onChange={typed => change({city: typed})} placeholder="Şehir" />
          <Field accent={SKY} value={district} onChange={typed => change({district: typed})} placeholder="Semt" />
        </View>
        <Field
          accent={SKY}
          value={form.venue}
          onChange={venue => change({venue})}
          placeholder="Kort / kulüp (isteğe bağlı)"
          maxLength={120}
        />
        <Label>ÜCRET VE SÜRE</Label>
        <Field
          accent={SKY}
          value={form.price}
          onChange={price => change({price})}
          placeholder="Ders ücreti (TL, boş = görüşülür)"
          keyboardType="number-pad"
        />
        <Chips
          {...sky}
          value={form.duration_min}
          options={[45, 60, 90, 120]}
          label={minutes => `${minutes} dk`}
          onChange={duration_min => change({duration_min})}
        />
        <Label>AÇIKLAMA</Label>
        <Field
          accent={SKY}
          multiline
          value={form.description}
          onChange={description => change({description})}
          placeholder="Ders içeriği, deneyimin, raket/top durumu, uygun günler"
          maxLength={1000}
        />
        <SubmitButton label={lesson ? 'Kaydet' : 'İlanı yayınla'} busy={busy} onPress={save} />
      </View>
    </LessonPage>
  );
}
