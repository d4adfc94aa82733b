import {router} from 'expo-router';
import {memo, type ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {CoachBadge} from './CoachBadge';
import {formatWhen, hasJoined, kindOf, levelText, placesLeft, type Training} from './trainings';

/** The accent of the training mode, and the text on it. */
export const MEADOW = '#B6F26B';
export const MEADOW_TEXT = '#183300';

export const TrainingCard = memo(function TrainingCard({training, me}: {training: Training; me: string | null}) {
  const {owner} = training;
  const kind = kindOf(training.kind);
  const left = placesLeft(training);
  const mark = training.owner_id === me ? 'SENİN' : hasJoined(training, me) ? 'KATILDIN' : null;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${kind.label}, ${formatWhen(training.starts_at)}`}
      style={({pressed}) => [styles.card, pressed && styles.pressed]}
      onPress={() => router.push(`/training/${training.id}`)}
    >
      <View style={styles.head}>
        <View style={styles.badge}>
          <Text style={styles.badgeIcon}>
            <Ic name={kind.icon} size={20} />
          </Text>
        </View>
        <View style={styles.copy}>
          <Text numberOfLines={1} style={styles.title}>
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
      <Line icon="calendar">
        {formatWhen(training.starts_at)} · {training.duration_min} dk
      </Line>
      <Line icon="location">{[training.venue, training.district].filter(Boolean).join(' · ')}</Line>
      <View style={styles.foot}>
        <Text style={styles.level}>
          {levelText(training)}
          {training.fee > 0 && ` · ${grouped(training.fee)} TL`}
        </Text>
        <Text style={[styles.places, left === 0 && styles.full]}>{left ? `${left} yer kaldı` : 'Dolu'}</Text>
      </View>
    </Pressable>
  );
});

function Line({icon, children}: {icon: IconName; children: ReactNode}) {
  return (
    <Text style={styles.line}>
      <Ic name={icon} size={13} />
      {'  '}
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 8,
    padding: 16,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.16)',
    backgroundColor: 'rgba(10,13,17,0.5)',
  },
  pressed: {opacity: 0.85},
  head: {flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 2},
  badge: {
    width: 42,
    height: 42,
    borderRadius: 21,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MEADOW,
  },
  badgeIcon: {color: MEADOW_TEXT},
  copy: {flex: 1, gap: 2},
  title: {fontFamily: Font.bold, fontSize: 17, color: '#FFFFFF'},
  owner: {fontFamily: Font.medium, fontSize: 13, color: 'rgba(255,255,255,0.74)'},
  mark: {fontFamily: Font.black, fontSize: 11, letterSpacing: 0.8, color: MEADOW},
  line: {fontFamily: Font.medium, fontSize: 14, lineHeight: 20, color: 'rgba(255,255,255,0.88)'},
  foot: {flexDirection: 'row', justifyContent: 'space-between', gap: 12, marginTop: 2},
  level: {flexShrink: 1, fontFamily: Font.medium, fontSize: 13, color: 'rgba(255,255,255,0.74)'},
  places: {fontFamily: Font.bold, fontSize: 13, color: MEADOW},
  full: {color: '#FF9BA8'},
});
