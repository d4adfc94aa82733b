import {memo} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {CoachBadge} from './CoachBadge';
import {EntryCard, EntryLine} from './EntryCard';
import type {CoachListing} from './lessonRecords';
import {LESSON_TYPES, levelsText, priceText, SKY} from './lessons';

/** Where a lesson is given, from the court to the city. */
export const lessonPlace = ({venue, district, city}: CoachListing) =>
  [venue, district, city].filter(Boolean).join(' · ');

export const LessonCard = memo(function LessonCard({lesson, mine = false}: {lesson: CoachListing; mine?: boolean}) {
  const name = lesson.coach?.full_name || 'Koç';
  const type = LESSON_TYPES[lesson.lesson_type];
  return (
    <EntryCard label={`${lesson.title}, ${name}`} page={`/lesson/${lesson.id}`}>
      <View style={styles.head}>
        <MemberPhoto name={name} url={lesson.coach?.avatar_url ?? null} size={48} style={styles.ring} />
        <View style={styles.copy}>
          <Text numberOfLines={2} style={styles.title}>
            {lesson.title}
          </Text>
          {mine ? (
            <Text style={styles.name}>Senin ilanın</Text>
          ) : (
            <View style={styles.by}>
              <Text numberOfLines={1} style={[styles.name, styles.shrink]}>
                {name}
              </Text>
              <CoachBadge />
            </View>
          )}
        </View>
      </View>
      <View style={styles.tags}>
        <Tag icon={type.icon} text={type.label} />
        <Tag icon="stats-chart" text={levelsText(lesson.levels)} />
      </View>
      <EntryLine icon="location">{lessonPlace(lesson)}</EntryLine>
      <Text style={styles.price}>{priceText(lesson)}</Text>
    </EntryCard>
  );
});

function Tag({icon, text}: {icon: IconName; text: string}) {
  return (
    <Text style={styles.tag}>
      <Ic name={icon} size={12} />
      {'  '}
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', gap: 12},
  ring: {borderWidth: 2, borderColor: SKY},
  copy: {flex: 1, gap: 3},
  title: {fontFamily: Font.bold, fontSize: 16, lineHeight: 21, color: '#FFFFFF'},
  by: {flexDirection: 'row', alignItems: 'center', gap: 8},
  name: {fontFamily: Font.medium, fontSize: 13, color: 'rgba(255,255,255,0.78)'},
  shrink: {flexShrink: 1},
  tags: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  tag: {
    overflow: 'hidden',
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 12,
    fontFamily: Font.medium,
    fontSize: 12,
    color: '#FFFFFF',
    backgroundColor: 'rgba(127,211,255,0.16)',
  },
  price: {fontFamily: Font.bold, fontSize: 15, color: SKY},
});
