import type {Session} from '@supabase/supabase-js';
import {useQuery} from '@tanstack/react-query';
import {createContext, type PropsWithChildren, useContext, useEffect, useMemo, useState} from 'react';
import {isSupabaseConfigured, supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {type AccountOperations, accountOperations} from './accountOperations';
import {loadProfile, type Profile} from './profile';

export interface AuthState extends AccountOperations {
  /** Whether a backend is configured; without one the app runs on sample data. */
  enabled: boolean;
  /** True until the stored session has been read and its profile loaded once. */
  loading: boolean;
  session: Session | null;
  profile: Profile | null;
}

const Auth = createContext<AuthState | null>(null);

/** The session of this device: undefined until the stored one has been read. */
function useSession(): Session | null | undefined {
  const [session, setSession] = useState<Session | null | undefined>(supabase ? undefined : null);
  useEffect(() => {
    if (!supabase) return;
    const {data} = supabase.auth.onAuthStateChange((_event, next) => setSession(next));
    // A stored session that cannot be read counts as none; an event that came first holds.
    supabase.auth.getSession().then(
      answer => setSession(known => (known === undefined ? answer.data.session : known)),
      () => setSession(known => known ?? null),
    );
    return () => data.subscription.unsubscribe();
  }, []);
  return session;
}

export const profileKey = (memberId: string) => ['profile', memberId];

export function AuthProvider({children}: PropsWithChildren) {
  const session = useSession();
  const memberId = session?.user.id ?? '';
  const queryKey = profileKey(memberId);
  const profile = useQuery({
    queryKey,
    enabled: memberId !== '',
    queryFn: () => (supabase ? loadProfile(supabase, memberId, queryClient.getQueryData(queryKey)) : null),
  });

  // Every event with a session reloads the profile, a renewed token included.
  const token = session?.access_token;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the token stands for the event
  useEffect(() => {
    if (memberId) queryClient.invalidateQueries({queryKey: profileKey(memberId)});
  }, [memberId, token]);

  const loading = session === undefined || (memberId !== '' && profile.isPending);
  const state = useMemo<AuthState>(
    () => ({
      ...accountOperations(memberId),
      enabled: isSupabaseConfigured,
      loading,
      session: session ?? null,
      profile: profile.data ?? null,
    }),
    [memberId, loading, session, profile.data],
  );
  return <Auth value={state}>{children}</Auth>;
}

export function useAuth(): AuthState {
  const state = useContext(Auth);
  if (!state) throw new Error('useAuth must be used inside AuthProvider');
  return state;
}
