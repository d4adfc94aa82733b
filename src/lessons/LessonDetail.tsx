import {router, useLocalSearchParams} from 'expo-router';
import {useState} from 'react';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {isSupabaseConfigured} from '@/backend/client';
import {GoneError} from '@/backend/foundRow';
import {ask} from '@/kit/ask';
import {Font} from '@/kit/Font';
import {goBack} from '@/kit/goBack';
import {grouped} from '@/kit/grouped';
import {Ic, type IconName} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {Unavailable} from '@/kit/Unavailable';
import {useFocusReload} from '@/kit/useFocusReload';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {CoachBadge} from './CoachBadge';
import {lessonPlace} from './LessonCard';
import {LessonPage} from './LessonPage';
import type {CoachListing} from './lessonRecords';
import {lessonStyles} from './lessonStyles';
import {closeLesson, LESSON_TYPES, levelsText, priceText, SKY, useLesson} from './lessons';
import {SubmitButton} from './SubmitButton';

/** One lesson, its coach and the way to write to them. */
export function LessonDetail() {
  const {id} = useLocalSearchParams<{id: string}>();
  const {data: lesson, error, refetch} = useLesson(id);
  useFocusReload(refetch);
  return (
    <LessonPage title="Ders">
      {lesson && !(error instanceof GoneError) ? (
        <Lesson lesson={lesson} />
      ) : error ? (
        <Unavailable error={error} icon="school-outline" onRetry={refetch} />
      ) : (
        <ActivityIndicator color={SKY} />
      )}
    </LessonPage>
  );
}

function Lesson({lesson}: {lesson: CoachListing}) {
  const me = useMemberId();
  const type = LESSON_TYPES[lesson.lesson_type];
  return (
    <>
      <CoachRow lesson={lesson} />
      <Text role="heading" style={styles.title}>
        {lesson.title}
      </Text>
      <View style={lessonStyles.card}>
        <Row icon={type.icon} label="Ders" value={type.label} />
        <Row icon="stats-chart" label="Seviye" value={levelsText(lesson.levels)} />
        <Row icon="location" label="Yer" value={lessonPlace(lesson)} />
        <Row icon="cash" label="Ücret" value={priceText(lesson)} />
      </View>
      {lesson.description !== '' && (
        <View style={lessonStyles.card}>
          <Text style={lessonStyles.text}>{lesson.description}</Text>
        </View>
      )}
      <Text style={lessonStyles.muted}>
        <Ic name="information-circle-outline" size={13} />
        {'  Ders günü, saati ve ödeme koçla aranızda ayarlanır; PELTO ödemeye aracılık etmez.'}
      </Text>
      {me === lesson.coach_id ? (
        <OwnerActions id={lesson.id} />
      ) : (
        <SubmitButton label="Koça mesaj at" onPress={() => writeTo(lesson.coach_id, me)} />
      )}
    </>
  );
}

function CoachRow({lesson: {coach, coach_id}}: {lesson: CoachListing}) {
  const name = coach?.full_name || 'Koç';
  const place = [coach?.district, coach?.city].filter(Boolean).join(', ');
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${name} profilini aç`}
      disabled={!isSupabaseConfigured}
      style={[lessonStyles.card, lessonStyles.row]}
      onPress={() => router.push(`/player/${coach_id}`)}
    >
      <MemberPhoto name={name} url={coach?.avatar_url ?? null} size={56} style={styles.ring} />
      <View style={[lessonStyles.flex, styles.copy]}>
        <View style={styles.nameRow}>
          <Text numberOfLines={1} style={[lessonStyles.strong, styles.name]}>
            {name}
          </Text>
          <CoachBadge />
        </View>
        <Text style={lessonStyles.muted}>
          {place}
          {coach && ` · ${grouped(coach.points)} puan`}
        </Text>
      </View>
      {isSupabaseConfigured && (
        <Text style={lessonStyles.muted}>
          <Ic name="chevron-forward" size={18} />
        </Text>
      )}
    </Pressable>
  );
}

function Row({icon, label, value}: {icon: IconName; label: string; value: string}) {
  return (
    <View style={styles.row}>
      <Text style={styles.icon}>
        <Ic name={icon} size={16} />
      </Text>
      <Text style={[lessonStyles.muted, styles.label]}>{label}</Text>
      <Text style={[lessonStyles.text, lessonStyles.flex]}>{value}</Text>
    </View>
  );
}

function OwnerActions({id}: {id: string}) {
  const [busy, setBusy] = useState(false);
  const onceInFront = useOnceInFront();
  async function remove() {
    setBusy(true);
    const {error} = await closeLesson(id);
    setBusy(false);
    if (error) showAlert('Olmadı', error);
    else onceInFront(() => goBack('/pelto-lesson'));
  }
  return (
    <>
      <SubmitButton label="İlanı düzenle" onPress={() => router.push(`/lesson/new?id=${id}`)} />
      <SubmitButton
        kind="danger"
        label="İlanı kaldır"
        busy={busy}
        onPress={() => ask('İlanı kaldır', 'İlan Ders al listesinden kalkar.', 'Kaldır', remove)}
      />
    </>
  );
}

function writeTo(coachId: string, me: string | null) {
  if (!isSupabaseConfigured) showAlert('Demo modu', 'Koça mesaj atmak için giriş yapmalısın.');
  else router.push(me ? `/messages/${coachId}` : '/auth');
}

const styles = StyleSheet.create({
  ring: {borderWidth: 2, borderColor: SKY},
  copy: {gap: 3},
  nameRow: {flexDirection: 'row', alignItems: 'center', gap: 8},
  name: {flexShrink: 1},
  title: {marginTop: 4, fontFamily: Font.extrabold, fontSize: 26, lineHeight: 32, color: '#FFFFFF'},
  row: {flexDirection: 'row', alignItems: 'flex-start', gap: 8},
  icon: {width: 18, lineHeight: 21, color: SKY},
  label: {width: 58, lineHeight: 21},
});
