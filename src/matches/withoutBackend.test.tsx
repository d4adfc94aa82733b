import {act, renderHook, waitFor} from '@testing-library/react-native';
import {MatchApp} from './MatchApp';
import {useMatches} from './MatchesProvider';
import type {ListingDraft} from './matchItems';
import {usePlayers} from './PlayersProvider';

jest.mock('@/backend/client', () => ({supabase: null, isSupabaseConfigured: false}));

test('without a backend the device keeps listings, votes and points', async () => {
  const {result} = renderHook(() => ({...useMatches(), ...usePlayers()}), {wrapper: MatchApp});
  await act(async () => {}); // the device's data are read
  act(() => void result.current.addMatch({venue: 'Moda Kortları', date: '05.11.2026'} as ListingDraft));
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
