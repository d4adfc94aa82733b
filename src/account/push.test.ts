import {router} from 'expo-router';
import {registerForPush, setupPushHandlers, unregisterPush} from './push';

const mockRows = new Map<string, string>();
let mockToken: () => Promise<{data: string}>;
let mockTapped: {last: unknown; tell: (response: unknown) => void};
const mockStored = new Map<string, string>();
const mockSteps = {permission: true, upsert: async () => {}};

jest.mock('expo-constants', () => ({
  __esModule: true,
  default: {expoConfig: {extra: {eas: {projectId: 'pelto'}}}},
  ExecutionEnvironment: {StoreClient: 'storeClient'},
}));
jest.mock('@/kit/storage', () => ({
  readItem: async (key: string) => mockStored.get(key) ?? null,
  writeItem: (key: string, text: string) => mockStored.set(key, text),
}));
jest.mock('expo-device', () => ({isDevice: true}));
jest.mock('expo-router', () => ({router: {navigate: jest.fn(), replace: jest.fn(), canDismiss: () => false}}));
jest.mock('expo-notifications', () => ({
  AndroidImportance: {HIGH: 6},
  setNotificationChannelAsync: async () => {},
  setNotificationHandler: () => {},
  getPermissionsAsync: async () => ({granted: false}),
  requestPermissionsAsync: async () => ({granted: mockSteps.permission}),
  getExpoPushTokenAsync: () => mockToken(),
  getLastNotificationResponseAsync: async () => mockTapped.last,
  addNotificationResponseReceivedListener(tell: typeof mockTapped.tell) {
    mockTapped.tell = tell;
    return {remove() {}};
  },
}));
jest.mock('@/backend/client', () => ({
  supabase: {
    from: () => ({
      upsert: async ({token, user_id}: {token: string; user_id: string}) => {
        await mockSteps.upsert();
        mockRows.set(token, user_id);
      },
      delete: () => ({eq: async (_: string, token: string) => mockRows.delete(token)}),
    }),
  },
}));

const turn = () => new Promise(resolve => setTimeout(resolve));

beforeEach(() => {
  mockRows.clear();
  mockToken = async () => ({data: 'phone'});
  mockTapped = {last: null, tell: () => {}};
  Object.assign(mockSteps, {permission: true, upsert: async () => {}});
});

test('a phone is registered when its member allows it, and forgotten when they leave', async () => {
  mockSteps.permission = false;
  await registerForPush('ayse');
  expect(mockRows.size).toBe(0);
  mockSteps.permission = true;
  await registerForPush('ayse');
  expect(mockRows.get('phone')).toBe('ayse');
  await unregisterPush();
  expect(mockRows.size).toBe(0);
});

test('a registration that ends after the member has left writes nothing', async () => {
  let giveToken = (_: {data: string}) => {};
  mockToken = () =>
    new Promise(resolve => {
      giveToken = resolve;
    });
  const registering = registerForPush('ayse');
  await turn();
  mockToken = async () => ({data: 'phone'});
  await unregisterPush();
  giveToken({data: 'phone'});
  await registering;
  expect(mockRows.size).toBe(0);
});

test('leaving waits for a registration on its way, and then removes it', async () => {
  let arrive = () => {};
  mockSteps.upsert = () =>
    new Promise(resolve => {
      arrive = resolve;
    });
  registerForPush('ayse');
  await turn();
  const leaving = unregisterPush();
  await turn();
  arrive();
  await leaving;
  expect(mockRows.size).toBe(0);
});

test('a tapped notification opens its page once, also after the next sign-in and start', async () => {
  const tap = (identifier: string, link?: unknown) => ({
    notification: {date: 1, request: {identifier, content: {data: {link}}}},
  });
  mockTapped.last = tap('first', '/matches');
  const told = jest.fn();
  const stop = await setupPushHandlers(told);
  mockTapped.tell(mockTapped.last);
  stop();
  await setupPushHandlers(told);
  mockTapped.tell(tap('second', '/friends'));
  for (const link of ['https://evil.example', 5, undefined]) mockTapped.tell(tap('third', link));
  await turn();
  expect(jest.mocked(router.replace).mock.calls).toEqual([['/matches']]); // a tab has one place
  expect(jest.mocked(router.navigate).mock.calls).toEqual([['/friends']]);
  expect(told.mock.calls).toEqual([['/matches'], ['/friends']]);

  mockTapped.last = tap('second', '/friends');
  jest.resetModules();
  await require('./push').setupPushHandlers();
  await turn();
  expect(require('expo-router').router.navigate).not.toHaveBeenCalled();
});
