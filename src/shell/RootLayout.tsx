import {LeagueSpartan_800ExtraBold} from '@expo-google-fonts/league-spartan/800ExtraBold';
import {LeagueSpartan_900Black} from '@expo-google-fonts/league-spartan/900Black';
import {Outfit_400Regular} from '@expo-google-fonts/outfit/400Regular';
import {Outfit_500Medium} from '@expo-google-fonts/outfit/500Medium';
import {Outfit_600SemiBold} from '@expo-google-fonts/outfit/600SemiBold';
import {Outfit_700Bold} from '@expo-google-fonts/outfit/700Bold';
import {Outfit_800ExtraBold} from '@expo-google-fonts/outfit/800ExtraBold';
import {Outfit_900Black} from '@expo-google-fonts/outfit/900Black';
import {QueryClientProvider} from '@tanstack/react-query';
import {useFonts} from 'expo-font';
import {Stack} from 'expo-router';
import {StyleSheet, View} from 'react-native';
import {GestureHandlerRootView} from 'react-native-gesture-handler';
import {AnnouncementGate} from '@/account/AnnouncementGate';
import {AuthDeepLinkHandler} from '@/account/AuthDeepLinkHandler';
import {AuthProvider} from '@/account/AuthProvider';
import {BanGate} from '@/account/BanGate';
import {BlocksProvider} from '@/account/BlocksProvider';
import {PinGate} from '@/account/PinGate';
import {WelcomeGuide} from '@/account/WelcomeGuide';
import {WhatsNewGate} from '@/account/WhatsNewGate';
import {queryClient} from '@/backend/queryClient';
import {AuthGate} from './AuthGate';

const fonts = {
  Outfit_400Regular,
  Outfit_500Medium,
  Outfit_600SemiBold,
  Outfit_700Bold,
  Outfit_800ExtraBold,
  Outfit_900Black,
  LeagueSpartan_800ExtraBold,
  LeagueSpartan_900Black,
};

/** Around every screen: fonts, the shared state and the stack of routes. */
export function RootLayout() {
  const [loaded, failed] = useFonts(fonts);
  if (!loaded && !failed) return <View style={styles.ground} />;
  return (
    <GestureHandlerRootView style={styles.ground}>
      <QueryClientProvider client={queryClient}>
        <AuthProvider>
          <BlocksProvider>
            <Stack
              screenOptions={{
                headerShown: false,
                animation: 'ios_from_right',
                animationDuration: 260,
                gestureEnabled: true,
                fullScreenGestureEnabled: true,
                contentStyle: {backgroundColor: '#121418'},
              }}
            />
            <AuthGate />
            <AuthDeepLinkHandler />
            <WhatsNewGate />
            <WelcomeGuide />
            <AnnouncementGate />
            <PinGate />
            <BanGate />
          </BlocksProvider>
        </AuthProvider>
      </QueryClientProvider>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ground: {flex: 1, backgroundColor: '#16181D'}});
