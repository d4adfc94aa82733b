import {showAlert} from '@/kit/showAlert';
import {voteOnListing} from './voteOnListing';

let mockWarning: object[] | Promise<object[]> = [];
jest.mock('@/backend/client', () => ({supabase: {rpc: async () => ({data: await mockWarning, error: null})}}));
jest.mock('@/kit/showAlert', () => ({showAlert: jest.fn()}));

beforeEach(() => {
  jest.clearAllMocks();
  mockWarning = [];
});

test('a tap while the vote is under way changes nothing', async () => {
  let answer = (_: {error: null}) => {};
  const send = jest.fn(() => new Promise<{error: null}>(resolve => (answer = resolve)));
  const first = voteOnListing('me', send, 'listing', 'pass');
  await voteOnListing('me', send, 'listing', 'pass');
  expect(send).toHaveBeenCalledTimes(1);
  answer({error: null});
  await first;
  voteOnListing('me', send, 'listing', 'pass');
  expect(send).toHaveBeenCalledTimes(2);
});

test.each([
  ['Vazgeç', 0],
  ['Yine de katıl', 1],
])('who would meet somebody a fifth time is asked first: %s', async (choice, sent) => {
  mockWarning = [
    {full_name: 'Can Cem', rakip: 4, takim: 5},
    {full_name: null, rakip: 4, takim: 0},
  ];
  const send = jest.fn(async () => ({error: null}));
  const vote = voteOnListing('me', send, `listing ${choice}`, 'join');
  await new Promise(process.nextTick);
  const [title, message, buttons] = jest.mocked(showAlert).mock.calls[0] ?? [];
  expect(title).toBe('Bu maç puansız olabilir');
  expect(message).toContain(
    '\n• Can Cem: rakip olarak ve takım arkadaşı olarak 4 maç\n• Oyuncu: rakip olarak 4 maç\n\n',
  );
  buttons?.find(({text}) => text === choice)?.onPress?.();
  await vote;
  expect(send).toHaveBeenCalledTimes(sent);
});

test('a join waits 5 s for the question about the pair limit, and then goes out without', async () => {
  jest.useFakeTimers();
  mockWarning = new Promise(() => {});
  const send = jest.fn(async () => ({error: null}));
  voteOnListing('me', send, 'unanswered listing', 'join');
  await jest.advanceTimersByTimeAsync(4999);
  expect(send).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(send).toHaveBeenCalled();
  jest.useRealTimers();
});
