import {QueryClientProvider} from '@tanstack/react-query';
import {act, renderHook, waitFor} from '@testing-library/react-native';
import type {PropsWithChildren} from 'react';
import {AuthProvider} from '@/account/AuthProvider';
import {BlocksProvider} from '@/account/BlocksProvider';
import {queryClient} from '@/backend/queryClient';
import {MatchesProvider, useMatches} from './MatchesProvider';
import type {MatchForm} from './matchItems';
import {PlayersProvider, usePlayers} from './PlayersProvider';

jest.mock('@/backend/client', () => ({supabase: null, isSupabaseConfigured: false}));

const App = ({children}: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>
    <AuthProvider>
      <BlocksProvider>
        <MatchesProvider>
          <PlayersProvider>{children}</PlayersProvider>
        </MatchesProvider>
      </BlocksProvider>
    </AuthProvider>
  </QueryClientProvider>
);

afterAll(() => queryClient.clear());

test('without a backend the device keeps listings, votes and points', async () => {
  const {result} = renderHook(() => ({...useMatches(), ...usePlayers()}), {wrapper: App});
  await act(async () => {}); // the device's data are read
  act(() => result.current.addMatch({venue: 'Moda Kortları', date: '05.11.2026'} as MatchForm));
  const listing = result.current.matches[0]?.id as string;

  const vote = (choice: 'join' | 'pass') => {
    act(() => result.current.voteOnMatch(listing, choice));
    const {joinVoters, passVoters, myVote} = result.current.matchPolls[listing] ?? {};
    return [joinVoters?.length, passVoters?.length, myVote];
  };
  expect([vote('join'), vote('pass'), vote('pass')]).toEqual([
    [1, 0, 'join'],
    [0, 1, 'pass'],
    [0, 0, null],
  ]);

  const changes: number[] = [];
  const score = () => changes.push(result.current.recordMatchResult(listing, {opponentPoints: 1200, won: true}));
  act(() => void score());
  act(() => void score()); // it has its score
  expect(changes).toEqual([50, 0]);
  await waitFor(() => expect(result.current.findPlayer('me')).toMatchObject({points: 1050, wins: 1, rank: 6}));
});
