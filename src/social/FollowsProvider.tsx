import {queryOptions, useQuery} from '@tanstack/react-query';
import {createContext, type PropsWithChildren, useCallback, useMemo, useState} from 'react';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {keepRow} from '@/backend/keepRow';
import type {Outcome} from '@/backend/Outcome';
import {queryClient} from '@/backend/queryClient';
import {toggle as switchTo} from '@/backend/toggle';
import {type StateStore, useStateStore, useStore} from '@/kit/stateStore';

export interface FollowsState {
  isLive: boolean;
  /** Whom the signed-in member follows. */
  followingIds: ReadonlySet<string>;
  isFollowing(id: string): boolean;
  /** Follows or unfollows: on the screen at once, then on the backend. */
  toggleFollow(id: string): Outcome;
  /** Rises at each toggle and again with its answer. */
  version: number;
}

const Follows = createContext<StateStore<FollowsState> | null>(null);

const NOBODY: ReadonlySet<string> = new Set();

export function FollowsProvider({children}: PropsWithChildren) {
  const me = useMemberId();
  const [version, setVersion] = useState(0);
  const {data: followingIds = NOBODY} = useQuery(followingQuery(me));

  const toggleFollow = useCallback((id: string) => toggle(me, id, () => setVersion(known => known + 1)), [me]);
  const state = useMemo<FollowsState>(
    () => ({
      isLive: me !== null,
      followingIds,
      isFollowing: id => followingIds.has(id),
      toggleFollow,
      version,
    }),
    [me, followingIds, toggleFollow, version],
  );
  return <Follows value={useStateStore(state)}>{children}</Follows>;
}

export function useFollows<Part = FollowsState>(select?: (state: FollowsState) => Part): Part {
  return useStore(Follows, 'useFollows must be used inside FollowsProvider', select);
}

const followingKey = (me: string | null) => ['my-follows', me];
const followingQuery = (me: string | null) =>
  queryOptions({
    queryKey: followingKey(me),
    queryFn: () => loadFollowing(me),
    structuralSharing: false, // the answer is a set
    staleTime: Number.POSITIVE_INFINITY,
  });

async function loadFollowing(me: string | null): Promise<ReadonlySet<string>> {
  if (!supabase || !me) return NOBODY;
  const {data, error} = await supabase.from('follows').select('following_id').eq('follower_id', me);
  if (error) throw error;
  return new Set((data as {following_id: string}[]).map(row => row.following_id));
}

const knownFollows = (me: string | null) => queryClient.getQueryData<ReadonlySet<string>>(followingKey(me));

/** Whom the member follows, as soon as the app knows it after a start; nobody where it can't be read. */
export const followedBy = (me: string | null): Promise<ReadonlySet<string>> =>
  queryClient.ensureQueryData(followingQuery(me)).catch(() => NOBODY);

async function toggle(me: string | null, id: string, raiseVersion: () => void) {
  // Before the first load nobody knows whether the tap follows or unfollows. After it nothing may come between two quick taps.
  const followed = (knownFollows(me) ?? (await followedBy(me))).has(id);
  const written = switchTo({
    thing: `follow ${id}`,
    queryKey: followingKey(me),
    from: followed,
    to: !followed,
    withValue: (known: ReadonlySet<string>, follow) => {
      const next = new Set(known);
      if (follow) next.add(id);
      else next.delete(id);
      return next;
    },
    write: async follow => (me ? keepRow('follows', {follower_id: me, following_id: id}, follow) : {error: null}),
  });
  raiseVersion();
  const error = await written;
  raiseVersion();
  queryClient.invalidateQueries({queryKey: ['follows']}); // everybody's counts and lists
  return {error: error && 'İşlem tamamlanamadı. İnternet bağlantını kontrol et.'};
}
