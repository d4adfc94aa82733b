import {router, useSegments} from 'expo-router';
import {useEffect} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';

const PUBLIC_ROUTES = ['auth', 'legal', 'reset-password', 'faq'];

/** Sends visitors to the sign-in screen and members away from it, and covers the app until it knows which of them is here. */
export function AuthGate() {
  const {enabled, loading, session} = useAuth();
  const first = useSegments()[0] as string | undefined;
  const onAuth = first === 'auth';
  const onPublic = first !== undefined && PUBLIC_ROUTES.includes(first);
  const signedIn = session !== null;

  useEffect(() => {
    if (!enabled || loading) return;
    if (!signedIn && !onPublic) router.replace('/auth');
    if (signedIn && onAuth) router.replace('/');
  }, [enabled, loading, signedIn, onAuth, onPublic]);

  if (!enabled || !loading) return null;
  return (
    <View style={styles.cover}>
      <ActivityIndicator size="large" color="#FFFFFF" />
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
});
