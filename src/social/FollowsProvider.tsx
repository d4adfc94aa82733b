import {useQuery} from '@tanstack/react-query';
import {createContext, type PropsWithChildren, useCallback, useEffect, useMemo, useState} from 'react';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import type {Outcome} from '@/backend/Outcome';
import {queryClient} from '@/backend/queryClient';
import {type StateStore, useStateStore, useStore} from '@/kit/stateStore';

export interface FollowsState {
  isLive: boolean;
  /** Whom the signed-in member follows. */
  followingIds: ReadonlySet<string>;
  isFollowing(id: string): boolean;
  /** Follows or unfollows: on the screen at once, then on the backend. */
  toggleFollow(id: string): Outcome;
  /** Rises at each toggle and again with its answer; follow counts and lists reload with it. */
  version: number;
}

const Follows = createContext<StateStore<FollowsState> | null>(null);

const NOBODY: ReadonlySet<string> = new Set();

export function FollowsProvider({children}: PropsWithChildren) {
  const me = useMemberId();
  const [version, setVersion] = useState(0);
  const {data: followingIds = NOBODY} = useQuery({
    queryKey: followingKey(me),
    queryFn: () => loadFollowing(me),
    structuralSharing: false, // the answer is a set
    staleTime: Number.POSITIVE_INFINITY,
    refetchInterval: query => (query.state.status === 'error' ? RETRY_MS : false),
  });
  useEffect(() => () => queryClient.removeQueries({queryKey: followingKey(me)}), [me]);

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

const RETRY_MS = 30_000;
const followingKey = (me: string | null) => ['follows', 'mine', me];

async function loadFollowing(me: string | null): Promise<ReadonlySet<string>> {
  if (!supabase || !me) return NOBODY;
  const {data, error} = await supabase.from('follows').select('following_id').eq('follower_id', me);
  if (error) throw error;
  return new Set((data as {following_id: string}[]).map(row => row.following_id));
}

const writes = new Map<string, Promise<unknown>>();

async function toggle(me: string | null, id: string, raiseVersion: () => void) {
  const queryKey = followingKey(me);
  const follow = !queryClient.getQueryData<ReadonlySet<string>>(queryKey)?.has(id);
  const show = (shown: boolean) => {
    queryClient.setQueryData<ReadonlySet<string>>(queryKey, known => {
      if (!known) return; // signed out meanwhile
      const next = new Set(known);
      if (shown) next.add(id);
      else next.delete(id);
      return next;
    });
    raiseVersion();
  };
  // The first load would undo the tap.
  if (queryClient.isFetching({queryKey})) await queryClient.refetchQueries({queryKey}, {cancelRefetch: false});
  show(follow);
  if (!supabase || !me) return {error: null};

  // Quick taps on one member are written in their order.
  const write = (writes.get(id) ?? Promise.resolve()).then(() => writeFollow(me, id, follow));
  writes.set(id, write);
  const error = await write;
  if (writes.get(id) === write) writes.delete(id);
  if (error && error.code !== '23505') {
    show(!follow);
    return {error: 'İşlem tamamlanamadı. İnternet bağlantını kontrol et.'};
  }
  raiseVersion();
  return {error: null};
}

async function writeFollow(me: string, id: string, follow: boolean) {
  const follows = supabase?.from('follows');
  const answer = follow
    ? await follows?.insert({follower_id: me, following_id: id})
    : await follows?.delete().eq('follower_id', me).eq('following_id', id);
  return answer?.error;
}
