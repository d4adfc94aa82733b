import {supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {addedOnce, newSendKey} from '@/backend/repeated';
import {serverStamp} from '@/backend/serverTime';
import {
  type Conversation,
  conversationsOf,
  type DirectMessage,
  messageBody,
  otherOf,
  withChangedMessage,
  withNewMessage,
  withRows,
  withUnread,
} from './inboxRules';
import {Listeners} from './listeners';

/** Every message that comes in: received, sent, edited or read. */
export const messageFeed = new Listeners<DirectMessage>();

export const messagesKey = (me: string | null) => ['messages', me];
export const inboxKey = (me: string | null) => ['messages', me, 'inbox'];
export const threadKey = (me: string | null, otherId: string | null | undefined) => ['messages', me, 'thread', otherId];

const changeInbox = (me: string, change: (conversations: Conversation[]) => Conversation[]) =>
  queryClient.setQueryData<Conversation[]>(inboxKey(me), known => known && change(known));

export function takeIn(me: string, row: DirectMessage, isNew: boolean) {
  changeInbox(me, known => (isNew ? withNewMessage(known, row, me) : withChangedMessage(known, row)));
  queryClient.setQueryData<DirectMessage[]>(
    threadKey(me, otherOf(row, me)),
    thread => thread && withRows(thread, [row]),
  );
  messageFeed.tell(row);
}

/** The inbox from the newest messages. */
export async function loadInbox(me: string): Promise<Conversation[]> {
  return messageFeed.during(
    () => readMessages(`sender_id.eq.${me},recipient_id.eq.${me}`, 500),
    (thread, heard) => conversationsOf([...withRows(thread, heard)].reverse(), me),
  );
}

/** The newest messages of two members, oldest first. */
export async function loadThread(me: string, otherId: string): Promise<DirectMessage[]> {
  return messageFeed.during(
    () =>
      readMessages(
        `and(sender_id.eq.${me},recipient_id.eq.${otherId}),and(sender_id.eq.${otherId},recipient_id.eq.${me})`,
        200,
      ),
    (rows, heard) =>
      withRows(
        rows,
        heard.filter(row => otherOf(row, me) === otherId),
      ),
  );
}

async function readMessages(condition: string, limit: number): Promise<DirectMessage[]> {
  const answer = await supabase
    ?.from('messages')
    .select('*')
    .or(condition)
    .order('created_at', {ascending: false})
    .limit(limit)
    .throwOnError();
  return (answer?.data ?? []).reverse();
}

export async function markRead(me: string, otherId: string): Promise<void> {
  changeInbox(me, known => withUnread(known, otherId, 0));
  // A load that began before the write still counts the messages as unread.
  await messageFeed.during(
    async () =>
      supabase
        ?.from('messages')
        .update({read_at: serverStamp()})
        .eq('recipient_id', me)
        .eq('sender_id', otherId)
        .is('read_at', null),
    (_, heard) => {
      const fresh = heard.filter(row => row.sender_id === otherId && !row.read_at).length;
      changeInbox(me, known => withUnread(known, otherId, fresh));
    },
  );
}

/** Under the same `key` a message is sent once, however often an answer gets lost. */
export async function sendMessage(me: string | null, recipientId: string, text: string, key: string = newSendKey()) {
  const backend = supabase;
  if (!backend || !me) return {message: null, error: 'Mesaj göndermek için giriş yapmalısın.'};
  const body = messageBody(text);
  if (!body) return {message: null, error: null};
  const row = {sender_id: me, recipient_id: recipientId, body, send_key: key};
  const {data, error} = await addedOnce<DirectMessage>(
    () => backend.from('messages').insert(row).select('*').single(),
    () => backend.from('messages').select('*').match({sender_id: me, send_key: key}).maybeSingle(),
  );
  if (error && /mesaj alm|mesaj alıyor/.test(error.message)) return {message: null, error: error.message};
  if (!data) return {message: null, error: 'Mesaj gönderilemedi. İnternet bağlantını kontrol et.'};
  takeIn(me, data, true);
  return {message: data, error: null};
}

export async function editMessage(me: string | null, id: number, text: string) {
  if (!supabase || !me) return {error: 'Giriş yapmalısın.'};
  const {data, error} = await supabase.rpc('edit_message', {p_id: id, p_body: messageBody(text)});
  if (error) {
    const known = /15 dakika|kendi mesaj|karakter/.test(error.message);
    return {error: known ? error.message : 'Mesaj düzenlenemedi.'};
  }
  if (data) takeIn(me, data, false);
  return {error: null};
}
