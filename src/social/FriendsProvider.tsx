import {useQuery} from '@tanstack/react-query';
import {createContext, type PropsWithChildren, useEffect, useMemo} from 'react';
import {AppState} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {useRowFeed} from '@/backend/liveChannel';
import {queryClient} from '@/backend/queryClient';
import {readByIds} from '@/backend/readByIds';
import {type BackendError, refusal} from '@/backend/refusal';
import {reload, reloadOnNews} from '@/backend/reload';
import {serverNow, serverStamp} from '@/backend/serverTime';
import {onAppRefresh} from '@/kit/appRefresh';
import {type StateStore, useStateStore, useStore} from '@/kit/stateStore';
import {
  type FriendArrival,
  type FriendsData,
  type Friendship,
  friendIdsOf,
  friendsAfter,
  isOnline,
  noFriends,
  type Presence,
} from './friendRules';

const PRESENCE_HEARTBEAT_MS = 60_000;

export type FriendStatus = 'friends' | 'incoming' | 'outgoing' | 'none';

/** Answers a sentence for the member when it failed, null when it succeeded. */
type FriendAction = (id: string) => Promise<string | null>;

export interface FriendsState {
  isLive: boolean;
  /** Whether the lists have been loaded yet, or could not be. */
  load: 'pending' | 'error' | 'success';
  friendIds: string[];
  incomingIds: string[];
  outgoingIds: string[];
  statusOf(id: string): FriendStatus;
  isOnline(id: string): boolean;
  lastSeen(id: string): string | null;
  sendRequest: FriendAction;
  accept: FriendAction;
  /** Ends a friendship, withdraws a request or declines one. */
  remove: FriendAction;
  inviteToMatch(postId: string, friendId: string): Promise<string | null>;
  refresh(): Promise<void>;
  onlineIds: string[];
  arrival: FriendArrival | null;
  dismissArrival(): void;
}

const Friends = createContext<StateStore<FriendsState> | null>(null);

export function FriendsProvider({children}: PropsWithChildren) {
  const me = useMemberId();
  const {data, status} = useQuery({
    queryKey: friendsKey(me),
    enabled: me !== null,
    queryFn: ({signal}) => load(me, signal),
  });
  const operations = useMemo(() => friendOperations(me), [me]);

  useHeartbeat(me);
  useRowFeed<Friendship>(
    me && `friendships-${me}`,
    [
      {table: 'friendships', event: '*', filter: `addressee_id=eq.${me}`},
      {table: 'friendships', event: '*', filter: `requester_id=eq.${me}`},
      {table: 'friendships', event: 'DELETE'},
    ],
    ({eventType, old}) => {
      if (eventType !== 'DELETE' || data?.rows.some(({id}) => id === old.id)) reloadOnNews(friendsKey(me));
    },
    operations.refresh,
  );
  useEffect(() => onAppRefresh(operations.refresh), [operations]);

  const loaded = data ? 'success' : status;
  const state = useMemo<FriendsState>(
    () => ({...friendsOf(data ?? noFriends(0), me), ...operations, load: loaded}),
    [data, me, operations, loaded],
  );
  return <Friends value={useStateStore(state)}>{children}</Friends>;
}

export function useFriends<Part = FriendsState>(select?: (state: FriendsState) => Part): Part {
  return useStore(Friends, 'useFriends must be used inside FriendsProvider', select);
}

/** Tells the backend that the member is here, and looks who else is, while the app is in the foreground. */
function useHeartbeat(me: string | null) {
  useEffect(() => {
    if (!me) return;
    const touch = () => supabase?.rpc('touch_presence').then(); // a request leaves when it is awaited
    const beat = () => {
      touch();
      refresh(me);
    };
    let timer: ReturnType<typeof setInterval> | undefined = setInterval(beat, PRESENCE_HEARTBEAT_MS);
    touch(); // the first load is under way
    const foreground = AppState.addEventListener('change', state => {
      if (state === 'active') {
        beat();
        timer ??= setInterval(beat, PRESENCE_HEARTBEAT_MS);
      } else {
        clearInterval(timer);
        timer = undefined;
      }
    });
    return () => {
      clearInterval(timer);
      foreground.remove();
    };
  }, [me]);
}

const friendsKey = (me: string | null) => ['friends', me];

const refresh = (me: string | null) => reload(friendsKey(me));

/** Throws when the friendships cannot be read, so that what is known stays. */
async function load(me: string | null, signal: AbortSignal): Promise<FriendsData | null> {
  const backend = supabase;
  if (!backend || !me) return null;
  const friendships = await backend
    .from('friendships')
    .select('id, requester_id, addressee_id, status, created_at')
    .or(`requester_id.eq.${me},addressee_id.eq.${me}`)
    .limit(500)
    .abortSignal(signal);
  if (friendships.error) throw friendships.error;
  const presence = await readByIds<Presence>(friendIdsOf(friendships.data, me), ids =>
    backend.from('presence').select('user_id, last_seen_at').in('user_id', ids).abortSignal(signal),
  );
  const known = queryClient.getQueryData<FriendsData>(friendsKey(me)) ?? noFriends(0);
  return friendsAfter(known, friendships.data, presence, serverNow());
}

function friendsOf(data: FriendsData, me: string | null) {
  const {rows, lastSeen, arrival} = data;
  const friendIds = me ? friendIdsOf(rows, me) : [];
  const pending = rows.filter(row => row.status === 'pending');
  const incomingIds = pending.filter(row => row.addressee_id === me).map(row => row.requester_id);
  const outgoingIds = pending.filter(row => row.requester_id === me).map(row => row.addressee_id);
  const onlineIds = friendIds.filter(id => isOnline(data, id));
  return {
    isLive: me !== null,
    friendIds,
    incomingIds,
    outgoingIds,
    statusOf(id: string): FriendStatus {
      if (friendIds.includes(id)) return 'friends';
      if (incomingIds.includes(id)) return 'incoming';
      return outgoingIds.includes(id) ? 'outgoing' : 'none';
    },
    isOnline: (id: string) => onlineIds.includes(id),
    lastSeen: (id: string) => lastSeen[id] ?? null,
    onlineIds,
    arrival,
  };
}

function friendOperations(me: string | null) {
  type Backend = NonNullable<typeof supabase>;

  /** Writes and then loads, also after a failure, so that the lists are current when the answer comes. */
  async function run(
    write: (backend: Backend, me: string) => PromiseLike<{error: BackendError | null}>,
    sentence: string,
  ): Promise<string | null> {
    if (!supabase || !me) return 'Bunun için giriş yapmalısın.';
    const {error} = await write(supabase, me);
    await refresh(me);
    return error && refusal(error, sentence, {duplicate: 'Bu kişiyle zaten bir arkadaşlık isteği var.'});
  }

  return {
    sendRequest: (id: string) =>
      run(
        (backend, me) => backend.from('friendships').insert({requester_id: me, addressee_id: id}),
        'İstek gönderilemedi.',
      ),
    accept: (id: string) =>
      run(
        (backend, me) =>
          backend
            .from('friendships')
            .update({status: 'accepted', accepted_at: serverStamp()})
            .eq('requester_id', id)
            .eq('addressee_id', me),
        'İstek kabul edilemedi.',
      ),
    remove: (id: string) =>
      run(
        (backend, me) =>
          backend
            .from('friendships')
            .delete()
            .or(`and(requester_id.eq.${me},addressee_id.eq.${id}),and(requester_id.eq.${id},addressee_id.eq.${me})`),
        'İşlem yapılamadı.',
      ),
    inviteToMatch: (postId: string, friendId: string) =>
      run(backend => backend.rpc('invite_to_match', {p_post: postId, p_friend: friendId}), 'Davet gönderilemedi.'),
    refresh: () => refresh(me),
    dismissArrival() {
      queryClient.setQueryData<FriendsData | null>(friendsKey(me), known => known && {...known, arrival: null});
    },
  };
}
