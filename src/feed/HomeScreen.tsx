import {StatusBar} from 'expo-status-bar';
import {useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {SafeAreaView, useSafeAreaInsets} from 'react-native-safe-area-context';
import {Bands} from '@/kit/Bands';
import {ComingSoon} from '@/kit/ComingSoon';
import {color} from '@/kit/color';
import {navScrollProps} from '@/kit/navScroll';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {HOME_LIGHT, HomeHeader} from './HomeHeader';
import {HomeMenu} from './HomeMenu';

/** The first tab: what happens in the community, under a floating header. */
export function HomeScreen() {
  const {top} = useSafeAreaInsets();
  const [headerHeight, setHeaderHeight] = useState(top + 46);
  const [menuOpen, setMenuOpen] = useState(false);
  const {control} = usePullRefresh({overlayTop: headerHeight});
  return (
    <SafeAreaView edges={['left', 'right']} style={styles.page}>
      <StatusBar style="light" />
      <View style={styles.light}>
        <Bands color={HOME_LIGHT} count={60} alpha={fading} />
      </View>
      <ScrollView
        {...navScrollProps}
        refreshControl={control}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, {paddingTop: headerHeight}]}
      >
        {/* Here come, in this order, the stories, the photo prompt, the news, the new members and the feed. */}
        <ComingSoon />
      </ScrollView>
      <HomeHeader onHeight={setHeaderHeight} onMenu={() => setMenuOpen(true)} />
      <HomeMenu visible={menuOpen} onClose={() => setMenuOpen(false)} />
    </SafeAreaView>
  );
}

/** Quickly at first, and gone well above the foot of the screen. */
function fading(down: number): number {
  if (down < 0.32) return 1 - (down / 0.32) * 0.6;
  return Math.max(0, 0.4 * (1 - (down - 0.32) / 0.38));
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  light: {position: 'absolute', top: 0, left: 0, right: 0, height: 900, pointerEvents: 'none'},
  content: {flexGrow: 1, paddingBottom: 120},
});
