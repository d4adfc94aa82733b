export interface SupportRow {
  id: number;
  user_id: string;
  from_admin: boolean;
  body: string;
  created_at: string;
  read_at: string | null;
  user: {full_name: string | null} | null;
}

export interface SupportConversation {
  userId: string;
  name: string;
  /** The newest message, whoever wrote it. */
  last: SupportRow;
  /** How many of the member's messages no operator has read. */
  unread: number;
}

/** One conversation for each member, the newest first. A message may come twice. */
export function conversationsOf(messages: SupportRow[]): SupportConversation[] {
  const conversations = new Map<string, SupportConversation>();
  const unique = [...new Map(messages.map(message => [message.id, message])).values()];
  for (const message of unique.sort((one, other) => other.id - one.id)) {
    const {user_id: userId, user} = message;
    const known = conversations.get(userId) ?? {userId, name: user?.full_name || 'Üye', last: message, unread: 0};
    if (!message.from_admin && !message.read_at) known.unread += 1;
    conversations.set(userId, known);
  }
  return [...conversations.values()];
}
