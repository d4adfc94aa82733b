import {router} from 'expo-router';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import {serverNow} from '@/backend/serverTime';
import {Chips} from '@/kit/Chips';
import {ComingDayAndTime} from '@/kit/ComingDayAndTime';
import {Field} from '@/kit/Field';
import {Font} from '@/kit/Font';
import {FormScroll} from '@/kit/FormScroll';
import {Ic} from '@/kit/Ic';
import {LimeHeading} from '@/kit/LimeHeading';
import {LimePill} from '@/kit/LimePill';
import {Notice} from '@/kit/Notice';
import {P} from '@/kit/P';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {SwitchRow} from '@/kit/SwitchRow';
import {showAlert} from '@/kit/showAlert';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {useIsCoach} from './CoachBadge';
import {type BandMode, bandOf, HOURS_AHEAD, newForm, type TrainingForm, trainingOf} from './trainingForm';
import {createTraining, TRAINING_KINDS} from './trainings';

const bands: Record<BandMode, string> = {
  all: 'Her seviye',
  '100': '±100 puan',
  '200': '±200 puan',
  custom: 'Aralık gir',
};
const digits = (text: string) => text.replace(/\D/g, '');

/** The form with which a member opens a training. */
export function NewTrainingScreen() {
  const me = useMemberId();
  return (
    <View style={styles.page}>
      <PageHeader title="Antrenman ilanı" parent="/pelto-training" />
      {me ? <Form me={me} /> : <Notice icon="barbell-outline" title="İlan açmak için giriş yapmalısın." />}
    </View>
  );
}

function Form({me}: {me: string}) {
  const {profile} = useAuth();
  const points = profile?.points ?? 1000;
  const isCoach = useIsCoach(me);
  const [opened] = useState(() => new Date(serverNow()));
  const [form, setForm] = useState(newForm);
  const [busy, setBusy] = useState(false);
  const onceInFront = useOnceInFront();
  const change = (part: Partial<TrainingForm>) => setForm(known => ({...known, ...part}));

  async function submit() {
    const checked = trainingOf(form, {opened, points, isCoach, now: serverNow()});
    if ('problem' in checked) return showAlert('Antrenman', checked.problem);
    setBusy(true);
    const {id, error} = await createTraining(checked.training);
    setBusy(false);
    if (id) onceInFront(() => router.replace(`/training/${id}`));
    else showAlert('İlan açılamadı', error ?? 'Tekrar dene.');
  }

  return (
    <FormScroll style={styles.column}>
      <LimeHeading>NE ÇALIŞACAKSIN?</LimeHeading>
      <View role="radiogroup" style={styles.kinds}>
        {TRAINING_KINDS.filter(kind => isCoach || !kind.coachOnly).map(kind => {
          const selected = kind.value === form.kind;
          const ink = selected && {color: P.limeText};
          return (
            <Pressable
              key={kind.value}
              accessibilityRole="radio"
              accessibilityState={{checked: selected, selected}}
              style={[styles.kind, selected && styles.chosen]}
              onPress={() => change({kind: kind.value})}
            >
              <Text style={[styles.kindIcon, ink]}>
                <Ic name={kind.icon} size={20} />
              </Text>
              <Text style={[styles.kindLabel, ink]}>{kind.label}</Text>
              <Text numberOfLines={2} style={[styles.kindText, ink]}>
                {kind.detail}
              </Text>
            </Pressable>
          );
        })}
      </View>
      {!isCoach && (
        <Text style={styles.note}>
          Ders ve ücretli antrenman ilanını onaylı koçlar açabilir. Koçsan PELTO SUPPORT'a yaz.
        </Text>
      )}

      <LimeHeading>NE ZAMAN?</LimeHeading>
      <ComingDayAndTime opened={opened} hoursAhead={HOURS_AHEAD} day={form.day} time={form.time} onChange={change} />
      <Chips
        value={form.duration_min}
        options={[60, 90, 120]}
        label={minutes => `${minutes} dk`}
        onChange={duration_min => change({duration_min})}
      />

      <LimeHeading>KAÇ KİŞİ ARIYORSUN?</LimeHeading>
      <Chips
        value={form.capacity}
        options={isCoach ? [1, 2, 3, 4, 6, 8, 10, 12] : [1, 2, 3]}
        label={String}
        onChange={capacity => change({capacity})}
      />

      <LimeHeading>SEVİYE</LimeHeading>
      <Chips
        value={form.band}
        options={['all', '100', '200', 'custom']}
        label={band => bands[band]}
        onChange={band => change({band})}
      />
      {form.band === 'custom' ? (
        <View style={styles.row}>
          <Field
            placeholder="En az"
            keyboardType="number-pad"
            maxLength={5}
            value={form.lowest}
            onChange={text => change({lowest: digits(text)})}
          />
          <Field
            placeholder="En fazla"
            keyboardType="number-pad"
            maxLength={5}
            value={form.highest}
            onChange={text => change({highest: digits(text)})}
          />
        </View>
      ) : (
        <Text style={styles.note}>{bandNote(form, points)} Dışındakiler ilanı görür ama katılamaz.</Text>
      )}

      <LimeHeading>KORT</LimeHeading>
      <Field
        placeholder="Örn. Moda Sahil Kortları"
        maxLength={120}
        value={form.venue}
        onChange={venue => change({venue})}
      />
      <SwitchRow label="Kortu ayırttım" value={form.court_booked} onChange={court_booked => change({court_booked})} />

      {isCoach && (
        <>
          <LimeHeading>ÜCRET (KİŞİ BAŞI, İSTEĞE BAĞLI)</LimeHeading>
          <Field
            placeholder="0 = ücretsiz"
            keyboardType="number-pad"
            maxLength={6}
            value={form.fee}
            onChange={text => change({fee: digits(text)})}
          />
          <Text style={styles.note}>Ödeme uygulama dışında, katılımcılarla aranızda yapılır.</Text>
        </>
      )}

      <LimeHeading>NOT</LimeHeading>
      <Field
        multiline
        placeholder="Örn. Top bende, uzun çizgi ralli + kısa top"
        maxLength={500}
        value={form.description}
        onChange={description => change({description})}
      />

      <LimePill busy={busy} style={styles.submit} onPress={submit}>
        <Ic name="checkmark-circle" size={19} /> İlanı aç
      </LimePill>
      <Text style={styles.note}>Antrenman puanını ve sıralamayı etkilemez. Katılan olunca bildirim alırsın.</Text>
    </FormScroll>
  );
}

function bandNote(form: TrainingForm, points: number): string {
  const {min_points, max_points} = bandOf(form, points);
  return min_points === null
    ? 'Herkes katılabilir.'
    : `${min_points}–${max_points} puan arası oyuncular katılabilir (senin puanın ${points}).`;
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: P.bg},
  column: {gap: 12, padding: 16, paddingBottom: 56},
  kinds: {flexDirection: 'row', flexWrap: 'wrap', gap: 10},
  kind: {
    flexGrow: 1,
    flexBasis: '45%',
    gap: 4,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: P.line,
    backgroundColor: P.card,
  },
  chosen: {borderColor: P.lime, backgroundColor: P.lime},
  kindIcon: {color: P.lime},
  kindLabel: {fontFamily: Font.bold, fontSize: 15, color: P.text},
  kindText: {fontFamily: Font.regular, fontSize: 12.5, lineHeight: 17, color: P.muted},
  note: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: P.muted},
  row: {flexDirection: 'row', gap: 10},
  submit: {marginTop: 8},
});
