import {useQuery} from '@tanstack/react-query';
import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {fetchIsCoach, SKY, SKY_TEXT} from './lessons';

/** The mark beside the name of a member whom the operators approved as a coach. */
export function CoachBadge({size = 11, ground = SKY}: {size?: number; ground?: string}) {
  return (
    <View accessible role="img" aria-label="PELTO onaylı koç" style={[styles.badge, {backgroundColor: ground}]}>
      <Text style={styles.text}>
        <Ic name="school" size={size} />
      </Text>
      <Text style={[styles.text, styles.word, {fontSize: size - 1}]}>KOÇ</Text>
    </View>
  );
}

export const coachKey = (memberId?: string | null) => ['is-coach', memberId];

/** Whether a member is a coach, with what is known of the question itself. */
export const useCoachQuery = (memberId?: string | null) =>
  useQuery({
    queryKey: coachKey(memberId),
    enabled: Boolean(memberId),
    queryFn: () => fetchIsCoach(memberId as string),
    staleTime: 0,
  });

/** False without an id and until the backend has said so. */
export const useIsCoach = (memberId?: string | null): boolean => useCoachQuery(memberId).data === true;

const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 3,
    paddingHorizontal: 7,
    paddingVertical: 3,
    borderRadius: 999,
  },
  text: {color: SKY_TEXT},
  word: {fontFamily: Font.black, letterSpacing: 0.8},
});
