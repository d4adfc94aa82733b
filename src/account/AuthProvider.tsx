import type {Session} from '@supabase/supabase-js';
import {useQuery} from '@tanstack/react-query';
import {createContext, type PropsWithChildren, useContext, useEffect, useMemo, useState} from 'react';
import {forgetSession, isSupabaseConfigured, storedSession, supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {useForeground} from '@/backend/useForeground';
import {onAppRefresh} from '@/kit/appRefresh';
import {type AccountOperations, accountOperations} from './accountOperations';
import {loadProfile, type Profile, profileKey} from './profile';
import {useSession} from './useSession';
import {useStoredProfile} from './useStoredProfile';

export interface AuthState extends AccountOperations {
  /** Whether a backend is configured; without one the app runs on sample data. */
  enabled: boolean;
  /** True from the start until the stored session has been read and its profile loaded, then never again. */
  loading: boolean;
  session: Session | null;
  profile: Profile | null;
  /** What the app says while the member signs out or deletes the account. */
  leaving: string | null;
}

const Auth = createContext<AuthState | null>(null);

/** How long the start waits for storage and network before the app opens without them. */
const START_PATIENCE = 8000;

export function AuthProvider({children}: PropsWithChildren) {
  const [session, endHere] = useSession();
  const memberId = session?.user.id ?? '';
  const queryKey = profileKey(memberId);
  const profile = useQuery({
    queryKey,
    enabled: memberId !== '',
    queryFn: async () => {
      const loaded = supabase && (await loadProfile(supabase, memberId, queryClient.getQueryData(queryKey)));
      // The account is deleted, on another phone or by an answer that got lost. A late one says nothing of the next member.
      if (!loaded && (await storedSession())?.user.id === memberId) await forgetSession();
      return loaded;
    },
  });

  useStoredProfile(memberId, profile.data);

  // Every event with a session reloads the profile, a renewed token included.
  const token = session?.access_token;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the token stands for the event
  useEffect(() => {
    if (memberId) queryClient.invalidateQueries({queryKey: profileKey(memberId)});
  }, [memberId, token]);

  const [loading, setLoading] = useState(isSupabaseConfigured);
  if (loading && session !== undefined && (memberId === '' || !profile.isPending)) setLoading(false);
  useEffect(() => {
    const timer = setTimeout(() => setLoading(false), START_PATIENCE);
    return () => clearTimeout(timer);
  }, []);

  const [leaving, setLeaving] = useState<string | null>(null);
  const operations = useMemo<AccountOperations>(() => {
    const all = accountOperations(memberId, endHere);
    const saying = async <Answer,>(text: string, work: Promise<Answer>) => {
      setLeaving(text);
      return work.finally(() => setLeaving(null));
    };
    return {
      ...all,
      signOut: () => saying('Çıkış yapılıyor…', all.signOut()),
      deleteAccount: () => saying('Hesabın siliniyor…', all.deleteAccount()),
    };
  }, [memberId, endHere]);
  useEffect(() => onAppRefresh(operations.refreshProfile), [operations]);
  useForeground(operations.refreshProfile); // a suspension may have begun or ended meanwhile
  const state = useMemo<AuthState>(
    () => ({
      ...operations,
      enabled: isSupabaseConfigured,
      loading,
      session: session ?? null,
      profile: profile.data ?? null,
      leaving,
    }),
    [operations, loading, session, profile.data, leaving],
  );
  return <Auth value={state}>{children}</Auth>;
}

export function useAuth(): AuthState {
  const state = useContext(Auth);
  if (!state) throw new Error('useAuth must be used inside AuthProvider');
  return state;
}
