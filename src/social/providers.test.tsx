import {notifyManager, QueryClientProvider} from '@tanstack/react-query';
import {act, renderHook, waitFor} from '@testing-library/react-native';
import type {PropsWithChildren} from 'react';
import {AppState} from 'react-native';
import {queryClient} from '@/backend/queryClient';
import {FollowsProvider, followedBy, useFollows} from './FollowsProvider';
import {FriendsProvider, useFriends} from './FriendsProvider';
import {MessagesProvider, useConversation, useMessages} from './MessagesProvider';
import {NotificationsProvider, useNotifications} from './NotificationsProvider';

interface Request {
  /** The table or procedure, and what was done with it: "messages select", "follows insert". */
  name: string;
  answer(data: unknown, error?: {code?: string; message: string}): void;
}

/** Stands in for the backend: requests wait until the test answers them, feeds say what the test makes them say. */
const mockBackend = {
  me: 'ayse' as string | null,
  requests: [] as Request[],
  feeds: new Map<string, (change: {eventType: string; new: object}) => void>(),
  /** Opens the link of a notification of the phone. */
  tap: (_: string) => {},
};

const mockIsHidden = (id: string) => id === 'blocked';
jest.mock('@/account/AuthProvider', () => ({
  useAuth: () => ({session: mockBackend.me ? {user: {id: mockBackend.me}} : null}),
}));
jest.mock('@/account/BlocksProvider', () => ({
  useBlocks: (select: (state: object) => unknown) => select({isHidden: mockIsHidden}),
}));
jest.mock('@/account/push', () => ({
  pushSupported: true,
  registerForPush: async () => {},
  async setupPushHandlers(tell: typeof mockBackend.tap) {
    mockBackend.tap = tell;
    return () => {};
  },
}));
jest.mock('@/backend/client', () => {
  function request(name: string) {
    let settle: (answer: object) => void = () => {};
    const answered = new Promise<object>(resolve => {
      settle = resolve;
    });
    let done = '';
    let throws = false;
    // biome-ignore lint/suspicious/noExplicitAny: answers to every method of the client's builder
    const builder: any = new Proxy(
      {},
      {
        get: (_, method: string) => {
          if (method === 'then') {
            mockBackend.requests.push({
              name: `${name} ${done}`.trim(),
              answer: (data, error) => settle(error && throws ? Promise.reject(error) : {data, error: error ?? null}),
            });
            return answered.then.bind(answered);
          }
          return () => {
            throws ||= method === 'throwOnError';
            done ||= ['select', 'insert', 'update', 'delete'].includes(method) ? method : '';
            return builder;
          };
        },
      },
    );
    return builder;
  }
  const channel = (name: string) => {
    const self = {
      state: 'joined',
      on(type: string, _: object, heard: (change: object) => void) {
        if (type === 'postgres_changes') mockBackend.feeds.set(name, heard);
        return self;
      },
      subscribe: () => self,
    };
    return self;
  };
  const realtime = {setAuth: async () => {}};
  return {supabase: {realtime, from: request, rpc: request, channel, removeChannel: async () => 'ok'}};
});

notifyManager.setScheduler(queueMicrotask); // so that an answer and what it draws are one step

beforeEach(() => {
  queryClient.clear();
  mockBackend.me = 'ayse';
  mockBackend.requests = [];
  mockBackend.feeds.clear();
});

/** Answers the oldest waiting request of this name. */
async function answer(name: string, data: unknown, error?: {code?: string; message: string}) {
  await waitFor(() => expect(mockBackend.requests.map(request => request.name)).toContain(name));
  const place = mockBackend.requests.findIndex(request => request.name === name);
  const [request] = mockBackend.requests.splice(place, 1);
  await act(async () => request?.answer(data, error));
}
async function hear(feed: string, row: object, eventType = 'INSERT') {
  await waitFor(() => expect(mockBackend.feeds.has(feed)).toBe(true));
  await act(async () => mockBackend.feeds.get(feed)?.({eventType, new: row}));
}
const inside =
  (Provider: (props: PropsWithChildren) => React.JSX.Element) =>
  ({children}: PropsWithChildren) => (
    <QueryClientProvider client={queryClient}>
      <Provider>{children}</Provider>
    </QueryClientProvider>
  );

const message = (id: number, from: string, to: string) => ({
  id,
  sender_id: from,
  recipient_id: to,
  body: `${id}`,
  created_at: new Date(id * 1000).toISOString(),
  read_at: null,
  edited_at: null,
});

test('a message that arrives while the inbox and the thread load stays in both', async () => {
  const {result} = renderHook(() => ({inbox: useMessages(), thread: useConversation('bora')}), {
    wrapper: inside(MessagesProvider),
  });
  await hear('inbox-ayse', message(2, 'bora', 'ayse'));
  await answer('messages select', [message(1, 'bora', 'ayse')]);
  await answer('messages select', [message(1, 'bora', 'ayse')]);
  await waitFor(() => expect(result.current.thread.messages.map(({id}) => id)).toEqual([1, 2]));
  expect(result.current.inbox.conversations[0]?.lastMessage.id).toBe(2);
});

test('a message that arrives in the open thread is read, and counts as read', async () => {
  const {result} = renderHook(() => ({inbox: useMessages(), thread: useConversation('bora')}), {
    wrapper: inside(MessagesProvider),
  });
  for (let count = 0; count < 2; count++) await answer('messages select', []);
  await answer('messages update', null);
  await hear('inbox-ayse', message(1, 'bora', 'ayse'));
  await answer('messages update', null);
  await waitFor(() => expect(result.current.inbox.conversations).toHaveLength(1));
  expect(result.current.inbox.unreadTotal).toBe(0);
  // Elsewhere it waits to be read, but for what nobody can open
  await hear('inbox-ayse', message(2, 'blocked', 'ayse'));
  await hear('inbox-ayse', message(3, 'can', 'ayse'));
  await waitFor(() => expect(result.current.inbox.conversations).toHaveLength(3));
  expect(result.current.inbox.unreadTotal).toBe(1);
});

test('the inbox and the open thread load again when the app returns to the foreground', async () => {
  const foreground = jest.mocked(AppState.addEventListener);
  foreground.mockClear();
  renderHook(() => useConversation('bora'), {wrapper: inside(MessagesProvider)});
  for (let count = 0; count < 2; count++) await answer('messages select', []);
  expect(mockBackend.requests.filter(({name}) => name === 'messages select')).toEqual([]);
  act(() => {
    for (const [, changed] of foreground.mock.calls) changed('active');
  });
  for (let count = 0; count < 2; count++) await answer('messages select', []);
});

test('a failed message answers a sentence, and only a refusal of the backend its own', async () => {
  const {result} = renderHook(() => useMessages(), {wrapper: inside(MessagesProvider)});
  await answer('messages select', []);
  const refused = result.current.send('bora', 'Selam');
  const rule = {code: 'P0001', message: 'Bu oyuncu şu an mesaj almıyor.'};
  await answer('messages insert', null, rule);
  await answer('messages select', null); // no earlier sending has arrived
  expect((await refused).error).toBe(rule.message);

  const lost = result.current.send('bora', 'Selam');
  for (let count = 0; count < 2; count++) await answer('messages insert', null, {message: 'Failed to fetch'});
  expect((await lost).error).toBe('Mesaj gönderilemedi. İnternet bağlantını kontrol et.');
});

test.each([
  ['a duplicate', '23505'],
  ['one more than he takes unread', 'P0001'],
])('a message whose answer got lost is sent again as %s and stands in the thread once', async (why, code) => {
  const {result} = renderHook(() => ({inbox: useMessages(), thread: useConversation('bora')}), {
    wrapper: inside(MessagesProvider),
  });
  for (let count = 0; count < 2; count++) await answer('messages select', []);
  const sent = result.current.inbox.send('bora', 'Selam');
  await answer('messages insert', null, {message: 'Failed to fetch'});
  await answer('messages insert', null, {code, message: why});
  await answer('messages select', message(1, 'ayse', 'bora'));
  expect((await sent).error).toBeNull();
  await waitFor(() => expect(result.current.thread.messages.map(({id}) => id)).toEqual([1]));
});

test('the next member starts with no friends, and a late answer for the last one is dropped', async () => {
  const {result, rerender} = renderHook(() => useFriends(), {wrapper: inside(FriendsProvider)});
  const friendship = {requester_id: 'ayse', addressee_id: 'bora', status: 'accepted', created_at: ''};
  await answer('friendships select', [friendship]);
  await answer('presence select', [{user_id: 'bora', last_seen_at: new Date().toISOString()}]);
  await waitFor(() => expect(result.current.onlineIds).toEqual(['bora']));

  act(() => void result.current.refresh());
  mockBackend.me = 'can';
  rerender({});
  expect(result.current.friendIds).toEqual([]);
  await answer('friendships select', [friendship]); // asked for the last member
  await answer('friendships select', []);
  expect(result.current).toMatchObject({friendIds: [], onlineIds: [], arrival: null});
});

test('a follow shows at once; a failure takes it back, one that exists or whose answer got lost is none', async () => {
  const {result} = renderHook(() => useFollows(), {wrapper: inside(FollowsProvider)});
  await answer('follows select', []);
  for (const [id, codes, followed, error] of [
    ['bora', ['08006'], false, 'İşlem tamamlanamadı. İnternet bağlantını kontrol et.'],
    ['bora', ['23505'], true, null],
    ['can', ['', '23505'], true, null],
  ] as const) {
    const {version} = result.current;
    let toggled: ReturnType<typeof result.current.toggleFollow> | undefined;
    await act(async () => {
      toggled = result.current.toggleFollow(id);
    });
    expect(result.current.isFollowing(id)).toBe(true);
    for (const code of codes) await answer('follows insert', null, {code, message: ''});
    expect(await toggled).toEqual({error});
    expect(result.current.isFollowing(id)).toBe(followed);
    expect(result.current.version).toBe(version + 2);
  }
});

test('two quick taps on a follow button end where they began', async () => {
  const {result} = renderHook(() => useFollows(), {wrapper: inside(FollowsProvider)});
  await answer('follows select', []);
  const tap = result.current.toggleFollow; // both come before the button is drawn again
  await act(async () => {
    tap('bora');
    tap('bora');
  });
  expect(result.current.isFollowing('bora')).toBe(false);
  await answer('follows insert', null);
  await answer('follows delete', null);
  expect(result.current.isFollowing('bora')).toBe(false);
});

test('whoever asks before the first load whom the member follows starts it, and hears its answer', async () => {
  const followed = followedBy('ayse');
  const {result} = renderHook(() => useFollows(), {wrapper: inside(FollowsProvider)});
  await answer('follows select', [{following_id: 'bora'}]);
  expect(await followed).toEqual(new Set(['bora']));
  expect(result.current.isFollowing('bora')).toBe(true);
  expect(mockBackend.requests).toEqual([]);
});

test('a load that fails says so, and later leaves what is known', async () => {
  const {result} = renderHook(() => useNotifications(), {wrapper: inside(NotificationsProvider)});
  const offline = {message: 'Failed to fetch'};
  await answer('newest_notifications select', null, offline);
  await waitFor(() => expect(result.current).toMatchObject({items: [], failed: true}));
  act(() => void result.current.refresh());
  await answer('newest_notifications select', [{id: 1}]);
  act(() => void result.current.refresh());
  await answer('newest_notifications select', null, offline);
  await waitFor(() => expect(result.current).toMatchObject({items: [{id: 1}], failed: false, loading: false}));
});

test('a notification is listed once, and read and deleted before the backend answers', async () => {
  const {result} = renderHook(() => useNotifications(), {wrapper: inside(NotificationsProvider)});
  const at = (second: number) => new Date(second * 1000).toISOString();
  const row = (id: number) => ({
    id,
    kind: 'message',
    title: '',
    body: '',
    link: null,
    created_at: at(id),
    read_at: null,
  });
  await answer('newest_notifications select', [row(1)]);
  await hear('notifications-ayse', row(2));
  await hear('notifications-ayse', row(2));
  const ids = () => result.current.items.map(({id}) => id);
  expect([ids(), result.current.unread]).toEqual([[2, 1], 2]);
  await hear('notifications-ayse', {...row(1), body: 'Neredesin?', created_at: at(3)}, 'UPDATE');
  expect(result.current.items).toMatchObject([{id: 1, body: 'Neredesin?'}, {id: 2}]);
  act(() => void result.current.markRead(2));
  await waitFor(() => expect(result.current.unread).toBe(1));
  act(() => void result.current.removeOne(1));
  await waitFor(() => expect(ids()).toEqual([2]));
});

test('a notification that was deleted during a load stays away', async () => {
  const {result} = renderHook(() => useNotifications(), {wrapper: inside(NotificationsProvider)});
  const rows = [{id: 1}, {id: 2}];
  await answer('newest_notifications select', rows);
  act(() => void result.current.refresh());
  act(() => void result.current.removeOne(1));
  await answer('newest_notifications select', rows);
  await answer('notifications delete', null);
  await waitFor(() => expect(result.current.items).toEqual([{id: 2}]));

  act(() => void result.current.refresh());
  act(() => void result.current.removeOne(2));
  await answer('notifications delete', null); // and the load answers late
  for (const late of [rows, []]) await answer('newest_notifications select', late);
  await waitFor(() => expect(result.current).toMatchObject({items: [], loading: false}));
});

test('whoever taps a notification of the phone has read it, but no prompt and nothing that comes later', async () => {
  const {result} = renderHook(() => useNotifications(), {wrapper: inside(NotificationsProvider)});
  const row = (id: number, kind: string, link: string, age = 60_000) => ({
    id,
    kind,
    link,
    created_at: new Date(Date.now() - age).toISOString(),
    read_at: null,
  });
  const rows = [row(3, 'match_reminder', '/matches?post=1'), row(2, 'rate_prompt', '/matches?post=1')];
  rows.push(row(1, 'match_roster', '/matches?post=2'));
  const unread = () => result.current.items.filter(item => !item.read_at).map(({id}) => id);
  act(() => mockBackend.tap('/matches?post=1')); // which has started the app
  await answer('newest_notifications select', rows);
  await waitFor(() => expect(unread()).toEqual([2, 1]));
  await answer('notifications update', null, {message: 'Failed to fetch'});
  act(() => void result.current.refresh());
  await answer('newest_notifications select', rows);
  await hear('notifications-ayse', row(4, 'match_roster', '/matches?post=1', -1000));
  await waitFor(() => expect(unread()).toEqual([4, 2, 1]));
});
