import {memo} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic, type IconName} from '@/kit/Ic';
import {CoachBadge} from './CoachBadge';
import {EntryCard, EntryLine} from './EntryCard';
import type {Training} from './lessonRecords';
import {formatWhen, hasJoined, kindOf, levelText, placesLeft} from './trainings';

/** The accent of the training mode, and the text on it. */
export const MEADOW = '#B6F26B';
export const MEADOW_TEXT = '#183300';

export const TrainingCard = memo(function TrainingCard({training, me}: {training: Training; me: string | null}) {
  const {owner} = training;
  const kind = kindOf(training.kind);
  const left = placesLeft(training);
  const mark = training.owner_id === me ? 'SENİN' : hasJoined(training, me) ? 'KATILDIN' : null;
  return (
    <EntryCard label={`${kind.label}, ${formatWhen(training.starts_at)}`} page={`/training/${training.id}`}>
      <View style={styles.head}>
        <KindBadge icon={kind.icon} size={42} />
        <View style={styles.copy}>
          <Text numberOfLines={2} style={styles.title}>
            {kind.label}
          </Text>
          <Text numberOfLines={1} style={styles.owner}>
            {owner?.full_name || 'Oyuncu'}
            {owner && !owner.is_coach && ` · ${grouped(owner.points)} puan`}
          </Text>
        </View>
        {owner?.is_coach && <CoachBadge />}
        {mark && <Text style={styles.mark}>{mark}</Text>}
      </View>
      <EntryLine icon="calendar">
        {formatWhen(training.starts_at)} · {training.duration_min} dk
      </EntryLine>
      <EntryLine icon="location">{[training.venue, training.district].filter(Boolean).join(' · ')}</EntryLine>
      <View style={styles.foot}>
        <Text style={styles.level}>
          {levelText(training)}
          {training.fee > 0 && ` · ${grouped(training.fee)} TL`}
        </Text>
        <Text style={[styles.places, left === 0 && styles.full]}>{left ? `${left} yer kaldı` : 'Dolu'}</Text>
      </View>
    </EntryCard>
  );
});

/** What is practised, in a disc. */
export const KindBadge = ({icon, size}: {icon: IconName; size: number}) => (
  <View style={[styles.badge, {width: size, height: size, borderRadius: size / 2}]}>
    <Text style={styles.badgeIcon}>
      <Ic name={icon} size={size / 2} />
    </Text>
  </View>
);

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 2},
  badge: {alignItems: 'center', justifyContent: 'center', backgroundColor: MEADOW},
  badgeIcon: {color: MEADOW_TEXT},
  copy: {flex: 1, gap: 2},
  title: {fontFamily: Font.bold, fontSize: 17, lineHeight: 21, color: '#FFFFFF'},
  owner: {fontFamily: Font.medium, fontSize: 13, color: 'rgba(255,255,255,0.74)'},
  mark: {fontFamily: Font.black, fontSize: 11, letterSpacing: 0.8, color: MEADOW},
  foot: {flexDirection: 'row', justifyContent: 'space-between', gap: 12, marginTop: 2},
  level: {flexShrink: 1, fontFamily: Font.medium, fontSize: 13, color: 'rgba(255,255,255,0.74)'},
  places: {fontFamily: Font.bold, fontSize: 13, color: MEADOW},
  full: {color: '#FF9BA8'},
});
