import {Stack, usePathname} from 'expo-router';
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {loadBoardAhead} from '@/board/boardQueries';
import {Beneath} from '@/kit/Beneath';
import {color} from '@/kit/color';
import {tabScreen} from '@/kit/screenFrames';
import {LeagueStats} from './LeagueStats';
import {MatchModeLauncher} from './MatchModeLauncher';
import {PeltoBottomNav} from './PeltoBottomNav';
import {useModeLauncher} from './useModeLauncher';

/** By then the screen that the app starts with has loaded. */
const START_MS = 5000;

/** The four tab screens with the dock floating over them; the dock's ball opens the launcher in place. */
export function AppTabs() {
  const launcher = useModeLauncher(usePathname());
  const {open} = launcher;
  const me = useMemberId();
  useEffect(() => {
    if (!me) return;
    const timer = setTimeout(() => loadBoardAhead(me), START_MS);
    return () => clearTimeout(timer);
  }, [me]);
  const handleNavigation = (path: string, pushRoute: () => void) => (path === '/match-menu' ? open() : pushRoute());
  return (
    <View style={styles.host}>
      <Beneath covered={launcher.shown} style={styles.host}>
        {/* Before the screens, or the keyboard would have to pass all of a feed first. */}
        <PeltoBottomNav onNavigate={handleNavigation} />
        <Stack
          screenOptions={{headerShown: false, animation: 'none', contentStyle: styles.host}}
          screenLayout={tabScreen}
        />
      </Beneath>
      {launcher.shown && <MatchModeLauncher launcher={launcher} leagueStats={<LeagueStats />} />}
    </View>
  );
}

const styles = StyleSheet.create({host: {flex: 1, overflow: 'hidden', backgroundColor: color.accent}});
