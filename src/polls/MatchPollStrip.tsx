import {router} from 'expo-router';
import {useEffect} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {space} from '@/kit/space';
import {useMatches} from '@/matches/MatchesProvider';
import {useMatchPolls} from './matchPolls';
import {PollCard} from './PollCard';

interface Props {
  title?: string;
  /** The way to a new poll stands at the end. */
  showCreate?: boolean;
  hideWhenEmpty?: boolean;
  /** Without the heading and the distance around it. */
  bare?: boolean;
  /** Hears how many polls there are, also while nothing is shown. */
  onCount?: (count: number) => void;
}

/** The open polls of the member's active region. */
export function MatchPollStrip({title = 'MAÇ ANKETLERİ', showCreate = true, hideWhenEmpty, bare, onCount}: Props) {
  const region = useMatches(state => state.activePlayerRegion);
  const {polls} = useMatchPolls(region?.city ?? null, region?.district ?? null, useMemberId());
  const count = polls.length;
  useEffect(() => onCount?.(count), [count, onCount]);

  if (!count && (hideWhenEmpty || !showCreate)) return null;
  return (
    <View style={!bare && styles.section}>
      {!bare && (
        <View style={styles.head}>
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
          {count > 0 && <Text style={styles.count}>{count}</Text>}
        </View>
      )}
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.cards}>
        {polls.map(poll => (
          <PollCard key={poll.id} poll={poll} />
        ))}
        {showCreate && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Maç anketi aç"
            style={({pressed}) => [styles.create, pressed && styles.pressed]}
            onPress={() => router.push('/poll/new')}
          >
            <Text style={styles.icon}>
              <Ic name="stats-chart" size={24} />
            </Text>
            <Text style={styles.createTitle}>Maç anketi aç</Text>
            <Text style={styles.createHint}>
              Saat belli değil mi? 5 saate kadar öner, en çok oy alan saate ilan açılsın.
            </Text>
          </Pressable>
        )}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  section: {marginVertical: space.lg},
  head: {flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 10, paddingHorizontal: space.lg},
  title: {fontFamily: Font.extrabold, fontSize: 13, letterSpacing: 1.2, color: color.text},
  count: {fontFamily: Font.extrabold, fontSize: 13, color: color.accent},
  cards: {gap: 10, paddingHorizontal: space.lg},
  create: {
    width: 170,
    justifyContent: 'center',
    gap: 6,
    padding: 16,
    borderRadius: 20,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'rgba(221,244,0,0.45)',
    backgroundColor: 'rgba(221,244,0,0.05)',
  },
  pressed: {transform: [{scale: 0.98}]},
  icon: {color: color.accent},
  createTitle: {fontFamily: Font.extrabold, fontSize: 16, color: color.text},
  createHint: {fontFamily: Font.regular, fontSize: 12.5, lineHeight: 17, color: color.soft},
});
