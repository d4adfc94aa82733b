import {router, Stack, useSegments} from 'expo-router';
import {Fragment, type PropsWithChildren, useEffect, useState} from 'react';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import {Font} from '@/kit/Font';

const PUBLIC_ROUTES = ['auth', 'legal', 'reset-password', 'faq'];

/**
 * Sends visitors to the sign-in screen and members away from it, and covers the app until it knows which of them is here.
 * Whoever comes next finds the app as if it had just been started: nothing in it outlives its member.
 */
export function AuthGate({children}: PropsWithChildren) {
  const {enabled, loading, leaving} = useAuth();
  const memberId = useMemberId();
  const first = useSegments()[0] as string | undefined;
  const onAuth = first === 'auth';
  const onPublic = first !== undefined && PUBLIC_ROUTES.includes(first);
  const here = memberId ?? (loading ? null : 'visitor');
  const [drawn, setDrawn] = useState(here);
  if (drawn === null && here !== null) setDrawn(here);

  useEffect(() => {
    if (drawn === here) return;
    // Nothing that one member had open is behind the next one's "Back".
    if (router.canDismiss()) router.dismissAll();
    router.replace(memberId ? '/' : '/auth');
    const timer = setTimeout(() => setDrawn(here)); // the router has followed by then
    return () => clearTimeout(timer);
  }, [drawn, here, memberId]);

  useEffect(() => {
    if (!enabled || loading || drawn !== here) return;
    if (!memberId && !onPublic) router.replace('/auth');
    if (memberId && onAuth) router.replace('/');
  }, [enabled, loading, drawn, here, memberId, onAuth, onPublic]);

  return (
    <>
      {here !== null && drawn === here ? (
        <Fragment key={here}>{children}</Fragment>
      ) : (
        <Stack screenLayout={nothing} screenOptions={{headerShown: false}} />
      )}
      {enabled && (loading || leaving) && <Cover leaving={leaving} />}
    </>
  );
}

/** Between two members the router has its routes, but none of them is drawn. */
const nothing = () => <View style={styles.nothing} />;

function Cover({leaving}: {leaving: string | null}) {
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
  nothing: {flex: 1, backgroundColor: '#16181D'},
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
