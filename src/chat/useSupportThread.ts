import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {reload} from '@/backend/reload';
import {addedOnce} from '@/backend/repeated';
import type {Database} from '@/backend/schema';
import {serverStamp} from '@/backend/serverTime';

const COLUMNS = 'id, from_admin, body, created_at, read_at';

/** A message between a member and the operators, in either direction. */
export type SupportChatMessage = Pick<
  Database['public']['Tables']['support_chat']['Row'],
  'id' | 'from_admin' | 'body' | 'created_at' | 'read_at'
>;

const threadKey = (memberId: string | null) => ['support', memberId];
const NONE: SupportChatMessage[] = [];

/** The member's conversation with the operators, its newest 200 messages. It loads whenever it comes on the screen. */
export function useSupportThread(memberId: string | null) {
  const {data, isPending, isLoadingError, isFetched} = useQuery({
    queryKey: threadKey(memberId),
    enabled: memberId !== null,
    queryFn: ({signal}) => loadThread(memberId as string, signal),
    staleTime: 0,
  });
  const rows = data ?? NONE;
  return {
    /** Oldest first. */
    rows,
    unread: rows.filter(row => row.from_admin && !row.read_at).length,
    last: rows.at(-1) ?? null,
    loading: isPending && memberId !== null,
    /** An answer has come, were it a failure. */
    ready: isFetched,
    /** Nothing could be read yet. */
    failed: isLoadingError,
    reload: (options?: {cancelRefetch?: boolean}) => reload(threadKey(memberId), options),
  };
}

async function loadThread(memberId: string, signal: AbortSignal): Promise<SupportChatMessage[]> {
  if (!supabase) return NONE;
  const {data} = await supabase
    .from('support_chat')
    .select(COLUMNS)
    .eq('user_id', memberId)
    .order('created_at', {ascending: false})
    .limit(200)
    .abortSignal(signal)
    .throwOnError();
  return data.reverse();
}

/** Whether the message has reached the operators. The thread holds it at once. Under the same `key` it is sent once. */
export async function writeToSupport(memberId: string, body: string, key: string): Promise<boolean> {
  const backend = supabase;
  if (!backend) return false;
  const row = {user_id: memberId, body, send_key: key};
  const {data: written} = await addedOnce<SupportChatMessage>(
    () => backend.from('support_chat').insert(row).select(COLUMNS).single(),
    () => backend.from('support_chat').select(COLUMNS).match({user_id: memberId, send_key: key}).maybeSingle(),
  );
  if (!written) return false;
  queryClient.setQueryData<SupportChatMessage[]>(threadKey(memberId), (rows = NONE) => [
    ...rows.filter(({id}) => id !== written.id),
    written,
  ]);
  return true;
}

/** Tells the operators that their answers were read. The next load shows it here too. */
export async function markAnswersRead(memberId: string) {
  await supabase
    ?.from('support_chat')
    .update({read_at: serverStamp()})
    .eq('user_id', memberId)
    .eq('from_admin', true)
    .is('read_at', null);
}
