import {useQuery} from '@tanstack/react-query';
import {createContext, type PropsWithChildren, useEffect, useMemo, useRef} from 'react';
import {useBlocks} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';
import {useRowFeed} from '@/backend/liveChannel';
import type {Outcome} from '@/backend/Outcome';
import {reload} from '@/backend/reload';
import {useForeground} from '@/backend/useForeground';
import {onAppRefresh} from '@/kit/appRefresh';
import {type StateStore, useStateStore, useStore} from '@/kit/stateStore';
import type {Conversation, DirectMessage} from './inboxRules';
import type {Listener} from './listeners';
import {
  editMessage,
  inboxKey,
  loadInbox,
  loadThread,
  markRead,
  messageFeed,
  messagesKey,
  sendMessage,
  takeIn,
  threadKey,
} from './messageOperations';

export interface MessagesState {
  isLive: boolean;
  myId: string | null;
  /** The partner with the newest message first. */
  conversations: Conversation[];
  unreadTotal: number;
  loading: boolean;
  /** An answer has come, were it a failure. */
  ready: boolean;
  /** Nothing could be read yet. */
  failed: boolean;
  refreshInbox(): Promise<void>;
  /** Hears of every message that is sent, received, edited or read; returns the function that ends it. */
  subscribe(listener: Listener<DirectMessage>): () => void;
  /** The same `key` a second time sends nothing again. */
  send(recipientId: string, body: string, key?: string): Promise<{message: DirectMessage | null; error: string | null}>;
  editMessage(id: number, body: string): Outcome;
  markRead(otherId: string): Promise<void>;
}

const Messages = createContext<StateStore<MessagesState> | null>(null);

const NONE: Conversation[] = [];

export function MessagesProvider({children}: PropsWithChildren) {
  const me = useMemberId();
  const {data, isFetching, isFetched} = useQuery({
    queryKey: inboxKey(me),
    enabled: me !== null,
    queryFn: () => loadInbox(me as string),
  });
  const conversations = data ?? NONE;
  const failed = isFetched && !data; // also while it is tried again
  const operations = useMemo(() => messageOperations(me), [me]);
  const {refreshInbox} = operations;
  const isHidden = useBlocks(state => state.isHidden);

  useRowFeed<DirectMessage>(
    me && `inbox-${me}`,
    [
      {event: 'INSERT', table: 'messages', filter: `recipient_id=eq.${me}`},
      {event: 'UPDATE', table: 'messages', filter: `sender_id=eq.${me}`},
      {event: 'UPDATE', table: 'messages', filter: `recipient_id=eq.${me}`},
    ],
    change => me && takeIn(me, change.new, change.eventType === 'INSERT'),
    refreshInbox,
  );
  useForeground(refreshInbox);
  useEffect(() => onAppRefresh(refreshInbox), [refreshInbox]);

  const state = useMemo<MessagesState>(
    () => ({
      isLive: me !== null,
      myId: me,
      conversations,
      // Nobody can open, and so read, what somebody wrote whom a block hides.
      unreadTotal: conversations.reduce((total, {otherId, unread}) => total + (isHidden(otherId) ? 0 : unread), 0),
      loading: isFetching,
      ready: isFetched,
      failed,
      ...operations,
    }),
    [me, conversations, isFetching, isFetched, failed, operations, isHidden],
  );
  return <Messages value={useStateStore(state)}>{children}</Messages>;
}

export function useMessages<Part = MessagesState>(select?: (state: MessagesState) => Part): Part {
  return useStore(Messages, 'useMessages must be used inside MessagesProvider', select);
}

const messageOperations = (me: string | null) => ({
  refreshInbox: () => reload(messagesKey(me)), // with the open thread
  subscribe: (listener: Listener<DirectMessage>) => messageFeed.add(listener),
  send: (recipientId: string, body: string, key?: string) => sendMessage(me, recipientId, body, key),
  editMessage: (id: number, body: string) => editMessage(me, id, body),
  async markRead(otherId: string) {
    if (me) await markRead(me, otherId);
  },
});

const EMPTY: DirectMessage[] = [];

interface Thread {
  /** The oldest first. */
  messages: DirectMessage[];
  loading: boolean;
  /** Nothing could be read yet. */
  failed: boolean;
}

/** The open thread with one member. What it holds is read while the member has it before them. */
export function useConversation(otherId?: string | null, watched = true): Thread {
  const {isLive, myId, markRead} = useMessages();
  const enabled = isLive && Boolean(otherId);
  const {
    data = EMPTY,
    isPending,
    isLoadingError: failed,
  } = useQuery({
    queryKey: threadKey(myId, otherId),
    enabled,
    queryFn: () => loadThread(myId as string, otherId as string),
  });
  const reading = enabled && watched && !isPending ? otherId : null;
  const lastUnread = data.filter(({sender_id, read_at}) => sender_id === otherId && !read_at).at(-1)?.id;
  const marked = useRef<string | null>(null);
  useEffect(() => {
    // Once in any case: older ones than these may be unread too.
    if (!reading || (!lastUnread && marked.current === reading)) return;
    marked.current = reading;
    markRead(reading);
  }, [reading, lastUnread, markRead]);
  return {messages: enabled ? data : EMPTY, loading: enabled && isPending, failed};
}
