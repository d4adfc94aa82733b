import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {AppState} from 'react-native';
import {WhoWinsFeed} from './WhoWinsFeed';

const START = Date.UTC(2027, 2, 1, 16);
const mockMatches = {
  server: {
    posts: [
      {
        id: 'match',
        owner_id: 'me',
        owner: {full_name: 'Elif Demir'},
        selected_ids: ['bora'],
        status: 'open',
        roster_confirmed_at: '2027-02-28',
        expires_at: new Date(START).toISOString(),
        format: 'Tekler',
        match_date: '01.03.2027',
        match_time: '19:00',
        venue: 'Moda',
      },
    ],
    votes: [],
  },
};
jest.mock('@/matches/MatchesProvider', () => ({
  useMatches: (select: (state: typeof mockMatches) => unknown) => select(mockMatches),
}));
jest.mock('@/matches/PlayersProvider', () => ({usePlayers: () => () => undefined}));
jest.mock('@/account/BlocksProvider', () => ({useBlocks: () => () => false}));
jest.mock('@/account/useMemberId', () => ({useMemberId: () => 'me'}));

const mockForecasts: Record<string, object> = {};
jest.mock('./predictions', () => ({
  useForecasts: () => mockForecasts,
  useLineupFeed: () => {},
  async predictMatch(_: string, {lineup}: {lineup: string}, before: {mine: string | null}, mine: string) {
    mockForecasts[lineup] = {a: 0, b: 0, mine};
    return {reward: {awarded: before.mine === null, used: 1, limit: 30}, failed: false};
  },
}));

test('the point of a prediction is shown once, and a match that has begun is gone when the member comes back', async () => {
  jest.useFakeTimers({now: START - 60_000});
  render(<WhoWinsFeed />);
  const predict = (name: RegExp) => act(async () => fireEvent.press(screen.getByLabelText(name)));
  await predict(/^Elif kazanır/);
  expect(screen.getByText(/\+1 puan$/)).toBeTruthy();
  await predict(/^Oyuncu kazanır/);
  expect(screen.queryByText(/\+1 puan$/)).toBeNull();

  jest.setSystemTime(START + 60_000);
  act(() => {
    for (const [, changed] of jest.mocked(AppState.addEventListener).mock.calls) changed('active');
  });
  expect(screen.queryByLabelText(/kazanır/)).toBeNull();
  jest.useRealTimers();
});
