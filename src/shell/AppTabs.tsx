import {Stack, usePathname} from 'expo-router';
import {StyleSheet, View} from 'react-native';
import {Beneath} from '@/kit/Beneath';
import {color} from '@/kit/color';
import {tabScreen} from '@/kit/screenFrames';
import {LeagueStats} from './LeagueStats';
import {MatchModeLauncher} from './MatchModeLauncher';
import {PeltoBottomNav} from './PeltoBottomNav';
import {useModeLauncher} from './useModeLauncher';

/** The four tab screens with the dock floating over them; the dock's ball opens the launcher in place. */
export function AppTabs() {
  const launcher = useModeLauncher(usePathname());
  const {open} = launcher;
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
