import {useQuery} from '@tanstack/react-query';
import {createContext, type PropsWithChildren, useContext, useMemo} from 'react';
import {useAuth} from '@/account/AuthProvider';
import {supabase} from '@/backend/client';
import type {MatchResult} from './resultTeams';

export interface MatchPost {
  id: string;
  owner_id: string;
  status: string;
  expires_at: string;
  city: string;
  district: string;
}

export interface PlayerRegion {
  city: string;
  district: string;
}

export interface MatchesState {
  activePlayerRegion: PlayerRegion | null;
  server: {posts: MatchPost[]; results: MatchResult[]};
}

const Matches = createContext<MatchesState | null>(null);
const NOTHING = {posts: [], results: []};

/** The open listings and the results that a member may have to confirm. */
export function MatchesProvider({children}: PropsWithChildren) {
  const {session, profile} = useAuth();
  const me = session?.user.id ?? null;
  const {data: server = NOTHING} = useQuery({
    queryKey: ['matches', me],
    enabled: supabase !== null && me !== null,
    queryFn: () => loadMatches(me as string),
  });
  const {city, district} = profile ?? {};
  const state = useMemo(
    () => ({activePlayerRegion: city && district ? {city, district} : null, server}),
    [city, district, server],
  );
  return <Matches value={state}>{children}</Matches>;
}

export function useMatches(): MatchesState {
  const state = useContext(Matches);
  if (!state) throw new Error('useMatches must be used inside MatchesProvider');
  return state;
}

async function loadMatches(me: string): Promise<MatchesState['server']> {
  const [posts, results] = await Promise.all([
    supabase
      ?.from('match_posts')
      .select('id, owner_id, status, expires_at, city, district')
      .eq('status', 'open')
      .gt('expires_at', new Date().toISOString())
      .order('expires_at')
      .limit(200),
    supabase
      ?.from('match_results')
      .select('status, opponent_id, opponent2_id')
      .eq('status', 'pending')
      .or(`opponent_id.eq.${me},opponent2_id.eq.${me}`),
  ]);
  return {posts: posts?.data ?? [], results: results?.data ?? []};
}
