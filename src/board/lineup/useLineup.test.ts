import {act, renderHook} from '@testing-library/react-native';
import {useLineup} from './useLineup';

const joined = (voter_id: string) => ({post_id: 'match', voter_id, vote: 'join'});
const elif = {full_name: 'Elif Demir', points: 1300};
const mockMatches = {
  playerPoints: 900,
  server: {
    posts: [
      {id: 'match', owner_id: 'me', format: 'Tekler'},
      {id: 'managed', owner_id: 'elif', host_id: 'me', owner: elif, format: 'Tekler'},
    ],
    votes: [joined('ali'), joined('can')],
  },
};
jest.mock('@/account/useMemberId', () => ({useMemberId: () => 'me'}));
jest.mock('@/matches/MatchesProvider', () => ({
  useMatches: (select: (state: typeof mockMatches) => unknown) => select(mockMatches),
}));
jest.mock('@/matches/PlayersProvider', () => ({usePlayers: () => []}));
jest.mock('@tanstack/react-query', () => ({useQuery: () => ({})}));
jest.mock('@/backend/client', () => ({supabase: null}));

test('the place of a player who has withdrawn takes the next one at the first tap', () => {
  const {result, rerender} = renderHook(() => useLineup('match', () => {}));
  const put = (id: string) => {
    act(() => result.current.tapJoiner(id));
    act(() => result.current.tapSlot('B1'));
  };
  put('ali');
  expect(result.current.playerAt('B1')?.id).toBe('ali');
  mockMatches.server.votes = [joined('can')];
  rerender({});
  put('can');
  expect(result.current.playerAt('B1')?.id).toBe('can');
});

test('whoever plays in the manager’s place stands there with their own name and points', () => {
  const {result} = renderHook(() => useLineup('managed', () => {}));
  expect(result.current).toMatchObject({isOwner: false, owner: {name: 'Elif', points: 1300}});
});
