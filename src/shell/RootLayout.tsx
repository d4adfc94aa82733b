import Ionicons from '@expo/vector-icons/Ionicons';
import {LeagueSpartan_800ExtraBold} from '@expo-google-fonts/league-spartan/800ExtraBold';
import {LeagueSpartan_900Black} from '@expo-google-fonts/league-spartan/900Black';
import {Outfit_400Regular} from '@expo-google-fonts/outfit/400Regular';
import {Outfit_500Medium} from '@expo-google-fonts/outfit/500Medium';
import {Outfit_600SemiBold} from '@expo-google-fonts/outfit/600SemiBold';
import {Outfit_700Bold} from '@expo-google-fonts/outfit/700Bold';
import {Outfit_800ExtraBold} from '@expo-google-fonts/outfit/800ExtraBold';
import {Outfit_900Black} from '@expo-google-fonts/outfit/900Black';
import {QueryClientProvider} from '@tanstack/react-query';
import {setAudioModeAsync} from 'expo-audio';
import {loadAsync, useFonts} from 'expo-font';
import {InteractionManager, Platform, StyleSheet, View} from 'react-native';
import {GestureHandlerRootView} from 'react-native-gesture-handler';
import {AuthDeepLinkHandler} from '@/account/AuthDeepLinkHandler';
import {useAuth} from '@/account/AuthProvider';
import {useSuspensionNotice} from '@/account/BanGate';
import {queryClient} from '@/backend/queryClient';
import {Beneath} from '@/kit/Beneath';
import '@/kit/tapFeedback'; // reads the member's choice before the first press
import {AppGates} from './AppGates';
import {AuthGate} from './AuthGate';
import {IntroSplash} from './IntroSplash';
import {RootStack} from './RootStack';
import {SharedState} from './SharedState';
import {useIntroDone} from './useIntroDone';

const fonts = {
  ...Ionicons.font,
  Outfit_400Regular,
  Outfit_500Medium,
  Outfit_600SemiBold,
  Outfit_700Bold,
  Outfit_800ExtraBold,
  Outfit_900Black,
  LeagueSpartan_800ExtraBold,
  LeagueSpartan_900Black,
};

// Begun here, the fonts arrive while the rest of the app still starts. `useFonts` below tells when, also of a failure.
loadAsync(fonts).catch(() => {});

// The app is silent when the phone is, and leaves other apps' music alone.
setAudioModeAsync({playsInSilentMode: false, interruptionMode: 'mixWithOthers'}).catch(() => {});

// A browser's lists wait for an idle moment to draw what comes next, and a page where something always moves may have none.
if (Platform.OS === 'web') InteractionManager.setDeadline(8);

/** Around every screen: fonts, the shared state, the routes, and what opens the app. */
export function RootLayout() {
  const [loaded, failed] = useFonts(fonts);
  const [introDone, endIntro] = useIntroDone();
  if (!loaded && !failed) return <View style={styles.ground} />;
  return (
    <GestureHandlerRootView style={styles.ground}>
      <QueryClientProvider client={queryClient}>
        <SharedState>
          <Screens />
          <AuthGate />
          <AuthDeepLinkHandler />
          {introDone ? <AppGates /> : <IntroSplash onDone={endIntro} />}
        </SharedState>
      </QueryClientProvider>
    </GestureHandlerRootView>
  );
}

/** The routes, out of reach while the start or a suspension covers them. */
function Screens() {
  const {loading} = useAuth();
  const notice = useSuspensionNotice();
  return (
    <Beneath covered={loading || notice !== null} style={styles.ground}>
      <RootStack />
    </Beneath>
  );
}

const styles = StyleSheet.create({ground: {flex: 1, backgroundColor: '#16181D'}});
