import {router} from 'expo-router';
import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {useSportsmanship} from '@/matches/useSportsmanship';
import {useFollowCounts} from '@/social/followLists';

interface Props {
  /** Null while they are unknown. */
  points: number | null;
  /** None without a backend. */
  memberId: string | null;
  /** The follow lists that the counts open. */
  followsOf: string;
}

/** Points, rating and follows, under the member's name. */
export function ProfileFigures({points, memberId, followsOf}: Props) {
  const rating = useSportsmanship(memberId);
  const follows = useFollowCounts(memberId);
  const average = rating?.average ?? null;
  const openFollows = (kind: string) => () => router.push(`/follows/${followsOf}?kind=${kind}`);
  return (
    <View style={styles.row}>
      <View style={styles.cell}>
        <Figure label="PUAN" accent>
          {grouped(points)}
        </Figure>
      </View>
      <View
        accessible
        role="img"
        accessibilityLabel={average === null ? 'Henüz değerlendirme puanı yok' : `Değerlendirme puanı ${average}`}
        style={[styles.cell, styles.divided]}
      >
        <Figure label={rating?.ratings ? `${rating.ratings} DEĞERLENDİRME` : 'DEĞERLENDİRME'}>
          <Text style={styles.star}>
            <Ic name="star" size={15} />
          </Text>
          {` ${average === null ? '–' : oneDecimal.format(average)}`}
        </Figure>
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${grouped(follows.followers)} takipçi`}
        style={({pressed}) => [styles.cell, styles.divided, pressed && styles.pressed]}
        onPress={openFollows('followers')}
      >
        <Figure label="TAKİPÇİ">{grouped(follows.followers)}</Figure>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${grouped(follows.following)} takip`}
        style={({pressed}) => [styles.cell, styles.divided, pressed && styles.pressed]}
        onPress={openFollows('following')}
      >
        <Figure label="TAKİP">{grouped(follows.following)}</Figure>
      </Pressable>
    </View>
  );
}

function Figure({label, accent, children}: {label: string; accent?: boolean; children: ReactNode}) {
  return (
    <>
      <Text numberOfLines={1} style={[styles.figure, accent && styles.accent]}>
        {children}
      </Text>
      <Text numberOfLines={2} style={styles.label}>
        {label}
      </Text>
    </>
  );
}

const oneDecimal = new Intl.NumberFormat('tr-TR', {minimumFractionDigits: 1, maximumFractionDigits: 1});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    marginTop: 18,
    paddingVertical: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: 'rgba(22,24,29,0.72)',
  },
  // As wide as its word at least: on small phones the longest takes what the others leave.
  cell: {flexGrow: 1, flexShrink: 1, alignItems: 'center', gap: 3, paddingHorizontal: 5},
  divided: {borderLeftWidth: 1, borderLeftColor: color.line},
  pressed: {opacity: 0.6},
  figure: {
    fontFamily: Font.displayBlack,
    fontSize: 21,
    lineHeight: 26,
    fontVariant: ['tabular-nums'],
    color: color.text,
  },
  accent: {color: color.accent},
  star: {color: '#FFD54A'},
  label: {
    fontFamily: Font.bold,
    fontSize: 9.5,
    lineHeight: 13,
    letterSpacing: 0.3,
    color: color.soft,
    textAlign: 'center',
  },
});
