import type {BoardTicket} from '@/board/rows/BoardTicket';
import {ask} from '@/kit/ask';
import {askToLeaveMatch} from './matchActions';

jest.mock('@/kit/ask', () => ({ask: jest.fn()}));
const mockNoAnswer = () => new Promise(() => {});
jest.mock('@/matches/matchOperations', () => ({
  matchOperations: () => ({leavingCosts: mockNoAnswer, leave: mockNoAnswer}),
}));

test('whoever waits for the price of leaving is asked with it within a second, once, and over no other page', async () => {
  jest.useFakeTimers();
  const card = {postId: 'match', matchAt: Date.now() + 3_600_000} as BoardTicket;
  const tapTwice = (inFront: boolean) => {
    for (let taps = 0; taps < 2; taps++) askToLeaveMatch('me', card, () => inFront);
    return jest.advanceTimersByTimeAsync(1000);
  };
  await tapTwice(false);
  await tapTwice(true);
  jest.mocked(ask).mock.lastCall?.[3](); // yes
  await tapTwice(true);
  const withPrice = expect.stringContaining('−10 puan ve 1 ihtar');
  expect(jest.mocked(ask).mock.calls).toEqual([['Maçtan ayrıl', withPrice, 'Ayrıl', expect.any(Function)]]);
});
