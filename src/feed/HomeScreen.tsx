import tazemo from '@assets/images/tazemo.jpg';
import {Image} from 'expo-image';
import {StatusBar} from 'expo-status-bar';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {SafeAreaView, useSafeAreaInsets} from 'react-native-safe-area-context';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import {Bands} from '@/kit/Bands';
import {color} from '@/kit/color';
import {useInTime} from '@/kit/useInTime';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {NewsCarousel} from '@/stories/NewsCarousel';
import {StoryBar} from '@/stories/StoryBar';
import {makeDemoMemberCounts, useCommunityFeed} from './communityFeed';
import {FeedHighlights} from './FeedHighlights';
import {HomeFeed} from './HomeFeed';
import {HOME_LIGHT, HomeHeader} from './HomeHeader';
import {HomeMenu} from './HomeMenu';
import {NewMembersCard} from './NewMembersCard';
import {VerifyProfileCard} from './VerifyProfileCard';

/** The first tab: what happens in the community, under a floating header. */
export function HomeScreen() {
  const {top} = useSafeAreaInsets();
  const me = useMemberId();
  const [headerHeight, setHeaderHeight] = useState(top + 46);
  const [menuOpen, setMenuOpen] = useState(false);
  const {control} = usePullRefresh({overlayTop: headerHeight});
  return (
    <SafeAreaView edges={['left', 'right']} style={styles.page}>
      <StatusBar style="light" />
      <View style={styles.light}>
        <Bands color={HOME_LIGHT} count={60} alpha={fading} />
      </View>
      {/* Before the feed, or the keyboard would have to pass all of it first. */}
      <HomeHeader onHeight={setHeaderHeight} onMenu={() => setMenuOpen(true)} />
      <HomeFeed
        top={headerHeight}
        refreshControl={control}
        header={<AboveTheFeed />}
        footer={me ? null : <Advertisement />}
      />
      <HomeMenu visible={menuOpen} onClose={() => setMenuOpen(false)} />
    </SafeAreaView>
  );
}

function AboveTheFeed() {
  const me = useMemberId();
  const {profile} = useAuth();
  const prompt = useInTime(!me || profile !== null);
  const {memberCounts, ...community} = useCommunityFeed();
  const [demoCounts] = useState(() => makeDemoMemberCounts());
  const {Türkiye: total = 0} = community.isLive ? memberCounts : demoCounts;
  return (
    <View style={styles.above}>
      <StoryBar />
      {prompt === 'waiting' ? (
        <View style={styles.coming} />
      ) : (
        <>
          {prompt === 'shown' && <VerifyProfileCard />}
          <NewsCarousel />
          <NewMembersCard {...community} total={total} />
          <FeedHighlights />
        </>
      )}
    </View>
  );
}

const Advertisement = () => (
  <View aria-label="Tazemo reklamı" role="img" style={styles.advertisement}>
    <Image source={tazemo} accessibilityLabel="Tazemo" contentFit="cover" style={StyleSheet.absoluteFill} />
  </View>
);

/** Quickly at first, and gone well above the foot of the screen. */
function fading(down: number): number {
  if (down < 0.32) return 1 - (down / 0.32) * 0.6;
  return Math.max(0, 0.4 * (1 - (down - 0.32) / 0.38));
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  light: {position: 'absolute', top: 0, left: 0, right: 0, height: 900, pointerEvents: 'none'},
  above: {gap: 14, paddingTop: 14, paddingBottom: 16},
  /** Keeps the feed below the screen's foot. */
  coming: {height: 900},
  advertisement: {height: 88, marginHorizontal: 12, overflow: 'hidden', borderRadius: 20, backgroundColor: color.card},
});
