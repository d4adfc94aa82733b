import {Image} from 'expo-image';
import {router, useSegments} from 'expo-router';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {serverNow} from '@/backend/serverTime';
import {SUPPORT_LOGO} from '@/data/supportLogo';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {Pressable} from '@/kit/Pressable';
import {useAuth} from './AuthProvider';
import {confirmSignOut} from './confirmations';
import {suspensionText} from './suspension';

/** What a suspended member reads in place of every screen but the chat with support; null for everybody else. */
export function useSuspensionNotice(): string | null {
  'use no memo'; // the clock counts anew at every change of route
  const {profile} = useAuth();
  const [first, second] = useSegments() as string[];
  return first === 'messages' && second === 'support' ? null : suspensionText(profile, serverNow());
}

/** Covers the whole app for suspended members, and leaves them two ways: writing to support and signing out. */
export function BanGate() {
  const {profile, signOut} = useAuth();
  const {top, bottom} = useSafeAreaInsets();
  const text = useSuspensionNotice();
  if (!text) return null;
  return (
    <View style={styles.cover}>
      <ScrollView contentContainerStyle={[styles.content, {paddingTop: top + 28, paddingBottom: bottom + 28}]}>
        <Image source={SUPPORT_LOGO} style={styles.logo} />
        <View style={styles.emblem}>
          <Text style={styles.pink}>
            <Ic name="ban" size={30} />
          </Text>
        </View>
        <Text role="heading" style={styles.title}>
          Hesabın askıya alındı
        </Text>
        <Text style={styles.text}>{text}</Text>
        {profile?.ban_reason ? (
          <View style={styles.reason}>
            <Text style={styles.reasonLabel}>SEBEP</Text>
            <Text style={styles.reasonText}>{profile.ban_reason}</Text>
          </View>
        ) : null}
        <Text style={styles.note}>Bir yanlışlık olduğunu düşünüyorsan PELTO SUPPORT'a yaz.</Text>
        <LimePill
          style={styles.support}
          textStyle={styles.supportText}
          onPress={() => router.push('/messages/support')}
        >
          <Ic name="chatbubbles-outline" size={16} />
          {'  '}PELTO SUPPORT'a yaz
        </LimePill>
        <Pressable accessibilityRole="button" style={styles.signOut} onPress={() => confirmSignOut(signOut)}>
          <Text style={styles.signOutText}>Çıkış yap</Text>
        </Pressable>
      </ScrollView>
    </View>
  );
}

const PINK = '#FF7A93';

const styles = StyleSheet.create({
  cover: {...StyleSheet.absoluteFill, zIndex: 2000, backgroundColor: color.page},
  content: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 14, paddingHorizontal: 28},
  logo: {width: 64, height: 64, borderRadius: 16, borderWidth: 1, borderColor: color.line},
  emblem: {
    width: 70,
    height: 70,
    borderRadius: 35,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 8,
    backgroundColor: 'rgba(255,122,147,0.14)',
  },
  pink: {color: PINK},
  title: {fontFamily: Font.displayBlack, fontSize: 24, color: color.text, textAlign: 'center'},
  text: {fontFamily: Font.medium, fontSize: 15, lineHeight: 22, color: color.soft, textAlign: 'center'},
  reason: {alignSelf: 'stretch', gap: 4, padding: 16, borderRadius: 18, backgroundColor: 'rgba(255,255,255,0.06)'},
  reasonLabel: {fontFamily: Font.black, fontSize: 10, letterSpacing: 1.2, color: PINK},
  reasonText: {fontFamily: Font.medium, fontSize: 14, lineHeight: 20, color: color.text},
  note: {fontFamily: Font.medium, fontSize: 13, lineHeight: 19, color: color.faint, textAlign: 'center'},
  support: {minHeight: 50, marginTop: 6},
  supportText: {fontFamily: Font.bold, fontSize: 15},
  signOut: {minHeight: 46, justifyContent: 'center', paddingHorizontal: 20},
  signOutText: {fontFamily: Font.semibold, fontSize: 14, color: color.soft},
});
