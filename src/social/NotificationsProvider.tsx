import {useQuery} from '@tanstack/react-query';
import {createContext, type PropsWithChildren, useEffect, useEffectEvent, useMemo, useState} from 'react';
import {pushSupported, registerForPush, setupPushHandlers} from '@/account/push';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {useRowFeed} from '@/backend/liveChannel';
import {queryClient} from '@/backend/queryClient';
import {reload} from '@/backend/reload';
import {inServerTime, serverStamp} from '@/backend/serverTime';
import {useForeground} from '@/backend/useForeground';
import {onAppRefresh} from '@/kit/appRefresh';
import {type StateStore, useStateStore, useStore} from '@/kit/stateStore';
import {Listeners} from './listeners';

export interface Notification {
  id: number;
  actor_id: string | null;
  /** One of the kinds that NotificationRow has pictures for; others get a plain bell. */
  kind: string;
  title: string;
  body: string;
  /** A route of the app. */
  link: string | null;
  created_at: string;
  read_at: string | null;
}

export interface NotificationsState {
  isLive: boolean;
  /** The newest first. */
  items: Notification[];
  unread: number;
  loading: boolean;
  /** Nothing could be read yet. */
  failed: boolean;
  refresh(): Promise<void>;
  markAllRead(): Promise<void>;
  markRead(id: Notification['id']): Promise<void>;
  removeOne(id: Notification['id']): Promise<void>;
  removeAll(): Promise<void>;
}

const Notifications = createContext<StateStore<NotificationsState> | null>(null);

const NONE: Notification[] = [];

export function NotificationsProvider({children}: PropsWithChildren) {
  const me = useMemberId();
  const [opened, setOpened] = useState<Opened>({});
  const {
    data: items = NONE,
    isFetching,
    isLoadingError,
  } = useQuery({
    queryKey: listKey(me),
    enabled: me !== null,
    queryFn: load,
    select: rows => rows.map(row => (hasOpened(opened, row) ? {...row, read_at: row.read_at ?? row.created_at} : row)),
  });
  const operations = useMemo(() => notificationOperations(me), [me]);

  useRowFeed<Notification>(
    me && `notifications-${me}`,
    [{event: '*', table: 'notifications', filter: `user_id=eq.${me}`}],
    ({new: row}) => {
      changeList(me, known => withRow(known, row));
      arrivals.tell(row);
    },
    operations.refresh,
  );
  useForeground(operations.refresh);
  useEffect(() => onAppRefresh(operations.refresh), [operations]);
  usePushes(me, link => {
    setOpened(known => ({...known, [link]: Date.now()}));
    operations.markOpened(link);
  });

  const state = useMemo<NotificationsState>(
    () => ({
      isLive: me !== null,
      items,
      unread: items.filter(item => !item.read_at).length,
      loading: isFetching,
      failed: isLoadingError,
      ...operations,
    }),
    [me, items, isFetching, isLoadingError, operations],
  );
  return <Notifications value={useStateStore(state)}>{children}</Notifications>;
}

export function useNotifications<Part = NotificationsState>(select?: (state: NotificationsState) => Part): Part {
  return useStore(Notifications, 'useNotifications must be used inside NotificationsProvider', select);
}

/** Registers this phone for the member and opens what they tap, until the next member comes. */
function usePushes(me: string | null, onOpen: (link: string) => void) {
  const tell = useEffectEvent(onOpen);
  useEffect(() => {
    if (!me || !pushSupported) return;
    registerForPush(me).catch(() => {}); // the list serves without pushes
    const handlers = setupPushHandlers(link => tell(link)).catch(() => () => {});
    return () => {
      handlers.then(remove => remove());
    };
  }, [me]);
}

/** When the member tapped a notification of the phone, by its link and this device's clock. */
type Opened = Record<string, number>;

/** Their message does more than to lead to a page, so that it still comes after the tap. */
const PROMPTS = ['rate_prompt', 'share_prompt'];

/** Whether a tap has read it, though the list may not know yet. */
const hasOpened = (opened: Opened, {kind, link, created_at}: Notification): boolean =>
  !PROMPTS.includes(kind) && Date.parse(created_at) <= inServerTime(opened[link ?? ''] ?? 0);

const arrivals = new Listeners<Notification>();
const listKey = (me: string | null) => ['notifications', me];

const changeList = (me: string | null, change: (items: Notification[]) => Notification[]) =>
  queryClient.setQueryData<Notification[]>(listKey(me), known => known && change(known));

/** A chat's line follows its newest message. A line that is new here and read already was deleted a moment ago. */
function withRow(items: Notification[], row: Notification): Notification[] {
  const others = items.filter(({id}) => id !== row.id);
  if (row.read_at && others.length === items.length) return items;
  return [row, ...others].sort((a, b) => Date.parse(b.created_at) - Date.parse(a.created_at) || b.id - a.id);
}

/** The newest notifications. What arrives during the read is kept. */
const load = (): Promise<Notification[]> =>
  arrivals.during(
    async () => {
      const answer = await supabase
        ?.rpc('newest_notifications', {}, {get: true})
        .select('id, actor_id, kind, title, body, link, created_at, read_at')
        .throwOnError();
      return answer?.data ?? [];
    },
    (items, heard) => heard.reduce(withRow, items),
  );

/** The screen changes first; a write that fails shows at the next load. */
function notificationOperations(me: string | null) {
  const table = () => supabase?.from('notifications');
  async function write(
    change: (items: Notification[]) => Notification[],
    send: () => PromiseLike<unknown> | undefined,
  ) {
    if (!me) return;
    changeList(me, change);
    await send();
    changeList(me, change); // a load that was under way may have brought what was before
    if (queryClient.isFetching({queryKey: listKey(me)})) reload(listKey(me)); // or still bring it
  }
  const read = (stamp: string, id?: Notification['id']) => (items: Notification[]) =>
    items.map(item => (item.read_at || (id !== undefined && item.id !== id) ? item : {...item, read_at: stamp}));
  return {
    refresh: () => reload(listKey(me)),
    markRead(id: Notification['id']) {
      const stamp = serverStamp();
      return write(read(stamp, id), () => table()?.update({read_at: stamp}).eq('id', id).is('read_at', null));
    },
    /** What the phone's own notification has told of. */
    async markOpened(link: string) {
      await table()
        ?.update({read_at: serverStamp()})
        .eq('user_id', me ?? '')
        .eq('link', link)
        .not('kind', 'in', `(${PROMPTS})`)
        .is('read_at', null);
    },
    markAllRead() {
      const stamp = serverStamp();
      return write(read(stamp), () =>
        table()
          ?.update({read_at: stamp})
          .eq('user_id', me ?? '')
          .is('read_at', null),
      );
    },
    removeOne: (id: Notification['id']) =>
      write(
        items => items.filter(item => item.id !== id),
        () => table()?.delete().eq('id', id),
      ),
    removeAll() {
      const gone = new Set(queryClient.getQueryData<Notification[]>(listKey(me))?.map(({id}) => id));
      return write(
        items => items.filter(({id}) => !gone.has(id)),
        () =>
          table()
            ?.delete()
            .eq('user_id', me ?? ''),
      );
    },
  };
}
