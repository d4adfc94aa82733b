import {useEffect, useMemo, useState} from 'react';
import {ScrollView, StyleSheet, Text, useWindowDimensions, View} from 'react-native';
import {useBlocks} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';
import {inServerTime} from '@/backend/serverTime';
import {useForeground} from '@/backend/useForeground';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {showAlert} from '@/kit/showAlert';
import {space} from '@/kit/space';
import {useMatches} from '@/matches/MatchesProvider';
import type {Side} from '@/matches/matchRecords';
import {type PredictionMatch, predictableMatches} from './predictionMatches';
import {type Forecast, predictMatch, type Reward, useForecasts, useLineupFeed} from './predictions';
import {WhoWinsCard} from './WhoWinsCard';

interface Props {
  /** Without the heading and the distance under it. */
  bare?: boolean;
  /** Hears how many matches there are, also while nothing is shown. */
  onCount?: (count: number) => void;
}

const GAP = 10;
const FLASH = 3000;
const NOBODY: Forecast = {a: 0, b: 0, mine: null};

/** The next matches, for members to say who wins. */
export function WhoWinsFeed({bare, onCount}: Props) {
  const memberId = useMemberId();
  const window = useWindowDimensions();
  const posts = useMatches(state => state.server.posts);
  const votes = useMatches(state => state.server.votes);
  const [openedAt, setOpenedAt] = useState(Date.now);
  useForeground(() => setOpenedAt(Date.now()));
  const isHidden = useBlocks(state => state.isHidden);
  const matches = useMemo(() => {
    const since = inServerTime(openedAt); // known with the first lists; a match that begins later stays in its place
    return predictableMatches(posts, votes, since, isHidden);
  }, [posts, votes, openedAt, isHidden]);
  const forecasts = useForecasts(matches, memberId);
  useLineupFeed(matches, memberId);
  const [flash, setFlash] = useState<{post: string; text: string} | null>(null);
  const [award, setAward] = useState<{post: string; key: number} | null>(null);
  const count = matches.length;
  useEffect(() => onCount?.(count), [count, onCount]);

  async function predict(match: PredictionMatch, side: Side) {
    setAward(null); // it would play again on the other side
    const before = forecasts[match.lineup] ?? NOBODY;
    const wanted = before.mine === side ? null : side;
    const {reward, failed} = await predictMatch(memberId, match, before, wanted);
    if (failed) return showAlert('Tahmin', 'Tahminin kaydedilemedi.');
    const text = wanted && reward && rewardText(reward);
    if (!text) return;
    const post = match.post.id;
    if (reward.awarded) setAward({post, key: Date.now()});
    const shown = {post, text};
    setFlash(shown);
    setTimeout(() => setFlash(current => (current === shown ? null : current)), FLASH);
  }

  if (!count) return null;
  const alone = count === 1;
  const width = alone ? Math.min(window.width, 480) - 2 * space.lg : Math.min(0.84 * window.width, 360);
  return (
    <View style={!bare && styles.section}>
      {!bare && (
        <View style={styles.head}>
          <Text role="heading" style={styles.title}>
            <Ic name="flame" size={15} />
            {'  KİM KAZANIR?'}
          </Text>
          <Text numberOfLines={1} style={styles.hint}>
            Tahmin et, +1 puan kazan (ayda 30)
          </Text>
        </View>
      )}
      <ScrollView
        horizontal
        scrollEnabled={!alone}
        showsHorizontalScrollIndicator={false}
        snapToInterval={width + GAP}
        decelerationRate="fast"
        contentContainerStyle={styles.cards}
      >
        {matches.map(match => {
          const {id} = match.post;
          return (
            <WhoWinsCard
              key={id}
              match={match}
              width={width}
              {...(forecasts[match.lineup] ?? NOBODY)}
              flash={flash?.post === id ? flash.text : null}
              rewardKey={award?.post === id ? award.key : 0}
              onPredict={side => predict(match, side)}
            />
          );
        })}
      </ScrollView>
    </View>
  );
}

/** What the member reads for a moment; nothing when they only changed their mind. */
export function rewardText({awarded, used, limit}: Partial<Reward>): string | null {
  const most = limit ?? 30;
  if (awarded) return `+1 puan · bu ay ${used ?? 1}/${most}`;
  return (used ?? 0) >= most ? `Bu ayın ${most} tahmin puanı doldu` : null;
}

const styles = StyleSheet.create({
  section: {marginBottom: space.lg},
  head: {flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 10, paddingHorizontal: space.lg},
  title: {flexShrink: 0, fontFamily: Font.extrabold, fontSize: 13, letterSpacing: 1.2, color: color.text},
  hint: {flexShrink: 1, fontFamily: Font.medium, fontSize: 12.5, color: color.faint},
  cards: {gap: GAP, paddingHorizontal: space.lg},
});
