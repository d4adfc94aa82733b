import {router, useSegments} from 'expo-router';
import {useEffect, useRef} from 'react';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import {Font} from '@/kit/Font';

const PUBLIC_ROUTES = ['auth', 'legal', 'reset-password', 'faq'];

/**
 * Sends visitors to the sign-in screen and members away from it, and covers the app until it knows which of them is here.
 * Nothing that one member had open is behind the next one's "Back".
 */
export function AuthGate() {
  const {enabled, loading, leaving} = useAuth();
  const memberId = useMemberId();
  const first = useSegments()[0] as string | undefined;
  const onAuth = first === 'auth';
  const onPublic = first !== undefined && PUBLIC_ROUTES.includes(first);
  const lastMember = useRef<string | null>(null);

  useEffect(() => {
    if (!enabled || loading) return;
    const left = lastMember.current !== null && lastMember.current !== memberId;
    lastMember.current = memberId;
    if (left && router.canDismiss()) router.dismissAll();
    if (!memberId && (left || !onPublic)) router.replace('/auth');
    if (memberId && (left || onAuth)) router.replace('/');
  }, [enabled, loading, memberId, onAuth, onPublic]);

  if (!enabled || !(loading || leaving)) return null;
  return (
    <View style={[styles.cover, leaving !== null && styles.leaving]}>
      <ActivityIndicator size="large" color="#FFFFFF" />
      {leaving && (
        <Text role="status" style={styles.text}>
          {leaving}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    zIndex: 999,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#16181D',
  },
  // Over the notice of a suspension too, which has a way out of its own
  leaving: {zIndex: 3000, gap: 18, backgroundColor: 'rgba(12,16,20,0.88)'},
  text: {fontFamily: Font.semibold, fontSize: 16, color: '#FFFFFF'},
});
