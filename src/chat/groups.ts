import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {useRowFeed} from '@/backend/liveChannel';
import {type BackendError, isNoId, NO_BACKEND, refusal} from '@/backend/refusal';
import {reload, reloadOnNews} from '@/backend/reload';
import {useFocusReload} from '@/kit/useFocusReload';
import type {LiveChat} from './liveThread';

export interface ChatGroup {
  id: string;
  name: string;
  /** Who founded it, or whoever took over from them. */
  owner_id: string | null;
  avatar_url: string | null;
}

export interface ChatGroupMember {
  user_id: string;
  profile: {full_name: string | null; avatar_url: string | null} | null;
}

/** A group as the inbox lists it. */
export interface ChatGroupSummary {
  id: string;
  name: string;
  avatar_url: string | null;
  member_count: number;
  /** Null while nobody has written. */
  last_body: string | null;
  last_user: string | null;
  last_at: string;
  unread: number;
}

type Backend = NonNullable<typeof supabase>;

export const LONGEST_GROUP_NAME = 40;

/** What the member reads of a refusal. */
export const groupErrorText = (error: BackendError): string =>
  refusal(error, 'İşlem tamamlanamadı. Lütfen tekrar dene.', {
    missing: 'Grup sohbeti henüz sunucuda kurulu değil.',
  });

const NONE: ChatGroupSummary[] = [];
const listKey = (me: string | null) => ['groups', me];

/** The member's groups, as they are each time the screen comes into view and after each message. */
export function useMyGroups(me: string | null) {
  const {data, isFetched} = useQuery({
    queryKey: listKey(me),
    enabled: supabase !== null && me !== null,
    queryFn: async ({signal}) => {
      const answer = await supabase?.rpc('my_chat_groups').abortSignal(signal).throwOnError();
      return (answer?.data ?? NONE) as ChatGroupSummary[];
    },
  });
  const load = () => reload(listKey(me));
  useFocusReload(load);
  useRowFeed(
    me && `my-groups-${me}`,
    [{event: 'INSERT', table: 'chat_group_messages'}],
    () => reloadOnNews(listKey(me)),
    load,
  );
  return {groups: data ?? NONE, ready: isFetched, reload: load};
}

const groupKey = (me: string | null, id: string) => ['group', me, id];

/** A group and its members in the order in which they came. Null when it is gone or the member is not in it. */
export function useGroup(me: string | null, id: string) {
  const {data, isLoadingError, error} = useQuery({
    queryKey: groupKey(me, id),
    enabled: supabase !== null,
    queryFn: ({signal}) => loadGroup(supabase as Backend, id, signal),
    staleTime: 0,
  });
  const load = () => reload(groupKey(me, id));
  const follow = () => reloadOnNews(groupKey(me, id));
  // Its founder may leave, and another one follow.
  useRowFeed(
    supabase && `group-of-${id}`,
    [{event: 'UPDATE', table: 'chat_groups', filter: `id=eq.${id}`}],
    follow,
    load,
  );
  return {
    data,
    failure: isLoadingError ? (error as unknown as BackendError) : null,
    reload: load,
    /** For what others do. */
    follow,
  };
}

async function loadGroup(backend: Backend, id: string, signal: AbortSignal) {
  const [group, members] = await Promise.all([
    backend.from('chat_groups').select('id, name, owner_id, avatar_url').eq('id', id).abortSignal(signal).maybeSingle(),
    backend
      .from('chat_group_members')
      .select('user_id, profile:profiles(full_name, avatar_url)')
      .eq('group_id', id)
      .order('joined_at')
      .abortSignal(signal),
  ]);
  const error = group.error ?? members.error;
  if (error && !isNoId(error)) throw error;
  return group.data && {group: group.data as ChatGroup, members: members.data as ChatGroupMember[]};
}

export const groupChat = (id: string): LiveChat => ({
  name: `group-${id}`,
  table: 'chat_group_messages',
  filter: `group_id=eq.${id}`,
  read: backend =>
    backend
      .from('chat_group_messages')
      .select('id, group_id, user_id, body, created_at')
      .eq('group_id', id)
      .order('id', {ascending: false})
      .limit(500)
      .throwOnError(),
  send: (backend, body, key) => backend.rpc('send_group_message', {p_group: id, p_body: body, p_key: key}),
});

/** Runs one change of a group. Resolves to null, or to a sentence for the member. */
export async function changeGroup(
  change: (backend: Backend) => PromiseLike<{error: BackendError | null}>,
): Promise<string | null> {
  if (!supabase) return NO_BACKEND;
  const {error} = await change(supabase);
  return error && groupErrorText(error);
}
