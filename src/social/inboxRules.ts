import {cutText} from '@/kit/cutText';

export interface DirectMessage {
  id: number;
  sender_id: string;
  recipient_id: string;
  body: string;
  created_at: string;
  read_at: string | null;
  edited_at: string | null;
}

/** One line of the inbox. */
export interface Conversation {
  otherId: string;
  lastMessage: DirectMessage;
  unread: number;
}

export const MESSAGE_EDIT_MINUTES = 15;
const LONGEST = 1000;

/** Trimmed and cut to what the backend takes. */
export const messageBody = (text: string) => cutText(text.trim(), LONGEST);

export const otherOf = (row: DirectMessage, me: string) => (row.sender_id === me ? row.recipient_id : row.sender_id);

const unreadOf = (row: DirectMessage, me: string) => (row.recipient_id === me && !row.read_at ? 1 : 0);

/** The inbox of these messages, which come newest first. */
export function conversationsOf(rows: DirectMessage[], me: string): Conversation[] {
  const conversations = new Map<string, Conversation>();
  for (const row of rows) {
    const otherId = otherOf(row, me);
    const known = conversations.get(otherId);
    if (known) known.unread += unreadOf(row, me);
    else conversations.set(otherId, {otherId, lastMessage: row, unread: unreadOf(row, me)});
  }
  return [...conversations.values()];
}

/** A new message moves its conversation to the front, unless a newer one is there; one that is delivered twice counts once. */
export function withNewMessage(conversations: Conversation[], row: DirectMessage, me: string): Conversation[] {
  const otherId = otherOf(row, me);
  const known = conversations.find(conversation => conversation.otherId === otherId);
  if (known?.lastMessage.id === row.id) return conversations;
  const unread = (known?.unread ?? 0) + unreadOf(row, me);
  if (known && row.id < known.lastMessage.id) return withUnread(conversations, otherId, unread);
  const moved = {otherId, lastMessage: row, unread};
  return [moved, ...conversations.filter(conversation => conversation !== known)];
}

/** An edit or a read mark shows in its place and counts nothing anew. */
export function withChangedMessage(conversations: Conversation[], row: DirectMessage): Conversation[] {
  return conversations.map(conversation =>
    conversation.lastMessage.id === row.id ? {...conversation, lastMessage: row} : conversation,
  );
}

export function withUnread(conversations: Conversation[], otherId: string, unread: number): Conversation[] {
  return conversations.map(conversation =>
    conversation.otherId === otherId ? {...conversation, unread} : conversation,
  );
}

/**
 * A thread, oldest first, with these rows in it: each in the place of its earlier state or else where its time puts it.
 * Read marks also come for messages that lie before the loaded ones.
 */
export function withRows(thread: DirectMessage[], rows: DirectMessage[]): DirectMessage[] {
  if (!rows.length) return thread;
  const byId = new Map(thread.map(message => [message.id, message]));
  for (const row of rows) byId.set(row.id, laterOf(byId.get(row.id), row));
  return [...byId.values()].sort((a, b) => Date.parse(a.created_at) - Date.parse(b.created_at) || a.id - b.id);
}

/** Read marks and edits only ever come to a message, so the state that has more of them is the later one. */
function laterOf(known: DirectMessage | undefined, row: DirectMessage): DirectMessage {
  if (!known) return row;
  const older = (row.edited_at ?? '') < (known.edited_at ?? '') || (known.read_at && !row.read_at);
  return older ? known : row;
}
