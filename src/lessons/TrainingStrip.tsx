import {router} from 'expo-router';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {inServerTime} from '@/backend/serverTime';
import type {Place} from '@/kit/areaScope';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {CoachBadge} from './CoachBadge';
import {EntryCard} from './EntryCard';
import type {Training} from './lessonRecords';
import {KindBadge, MEADOW, MEADOW_TEXT} from './TrainingCard';
import {formatWhen, hasJoined, kindOf, placesLeft, useTrainings} from './trainings';

/** The coming trainings around the member, among the matches. Nothing at all when there are none. */
export function TrainingStrip({inArea}: {inArea: (place: Place) => boolean}) {
  const me = useMemberId();
  const {data, dataUpdatedAt} = useTrainings();
  const loadedAt = inServerTime(dataUpdatedAt);
  const coming = data?.filter(training => Date.parse(training.starts_at) > loadedAt && inArea(training)) ?? [];
  if (!coming.length) return null;
  return (
    <View style={styles.strip}>
      <View style={styles.head}>
        <Text role="heading" style={styles.title}>
          SEMTİNDEKİ ANTRENMANLAR
        </Text>
        <Text style={styles.count}>{coming.length}</Text>
        <Pressable
          accessibilityRole="link"
          accessibilityLabel="Bütün antrenmanlar"
          hitSlop={10}
          style={styles.all}
          onPress={() => router.push('/pelto-training')}
        >
          <Text style={styles.allText}>
            Tümü <Ic name="chevron-forward" size={13} />
          </Text>
        </Pressable>
      </View>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.cards}>
        {coming.map(training => (
          <SmallCard key={training.id} training={training} me={me} />
        ))}
      </ScrollView>
    </View>
  );
}

function SmallCard({training, me}: {training: Training; me: string | null}) {
  const kind = kindOf(training.kind);
  const {text, color} = statusOf(training, me);
  return (
    <EntryCard
      label={`${kind.label}, ${formatWhen(training.starts_at)}`}
      page={`/training/${training.id}`}
      style={styles.card}
    >
      <View style={styles.kind}>
        <KindBadge icon={kind.icon} size={24} />
        <Text numberOfLines={1} style={styles.kindText}>
          {kind.label}
        </Text>
        {training.owner?.is_coach && <CoachBadge size={9} />}
      </View>
      <Text numberOfLines={1} style={styles.when}>
        {formatWhen(training.starts_at)}
      </Text>
      <Text numberOfLines={1} style={styles.place}>
        <Ic name="location" size={12} /> {training.venue}
      </Text>
      <Text numberOfLines={1} style={[styles.status, {color}]}>
        {text}
      </Text>
    </EntryCard>
  );
}

function statusOf(training: Training, me: string | null): {text: string; color: string} {
  if (training.owner_id === me) return {text: 'Senin ilanın', color: MEADOW};
  if (hasJoined(training, me)) return {text: 'Katıldın', color: MEADOW};
  const left = placesLeft(training);
  if (!left) return {text: 'Dolu', color: '#FF9BA8'};
  const cost = training.fee > 0 ? `${grouped(training.fee)} TL` : 'Puansız';
  return {text: `${left} yer kaldı · ${cost}`, color: 'rgba(255,255,255,0.7)'};
}

const styles = StyleSheet.create({
  strip: {gap: 10},
  head: {flexDirection: 'row', alignItems: 'center', gap: 8},
  title: {flexShrink: 1, fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1.2, color: '#FFFFFF'},
  count: {
    minWidth: 22,
    overflow: 'hidden',
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 11,
    textAlign: 'center',
    fontFamily: Font.bold,
    fontSize: 12,
    color: MEADOW_TEXT,
    backgroundColor: MEADOW,
  },
  all: {marginLeft: 'auto'},
  allText: {fontFamily: Font.semibold, fontSize: 13, color: MEADOW},
  cards: {gap: 10},
  card: {
    width: 212,
    gap: 6,
    padding: 14,
    borderRadius: 18,
    backgroundColor: 'rgba(182,242,107,0.07)',
  },
  kind: {flexDirection: 'row', alignItems: 'center', gap: 7},
  kindText: {flex: 1, fontFamily: Font.bold, fontSize: 15, color: '#FFFFFF'},
  when: {fontFamily: Font.semibold, fontSize: 13, color: 'rgba(255,255,255,0.9)'},
  place: {fontFamily: Font.regular, fontSize: 12.5, color: 'rgba(255,255,255,0.74)'},
  status: {fontFamily: Font.semibold, fontSize: 12.5},
});
