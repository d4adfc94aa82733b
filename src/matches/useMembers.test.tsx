import {QueryClientProvider} from '@tanstack/react-query';
import {renderHook, waitFor} from '@testing-library/react-native';
import {queryClient} from '@/backend/queryClient';
import {readPlayers} from './playerDirectory';
import type {Player} from './players';
import {useMember, useMembers} from './useMembers';

const mockListed = {id: 'ada', name: 'Ada Ak'} as Player;
jest.mock('@/account/useMemberId', () => ({useMemberId: () => 'me'}));
jest.mock('@/account/BlocksProvider', () => ({
  useBlocks: (select: (state: object) => unknown) => select({isHidden: (id: string) => id === 'blocked'}),
}));
jest.mock('./PlayersProvider', () => ({
  usePlayers: (select: (state: object) => unknown) =>
    select({players: [mockListed], isLive: true, findPlayer: (id: string) => (id === 'ada' ? mockListed : undefined)}),
}));
jest.mock('./playerDirectory', () => ({readPlayers: jest.fn()}));

test('members below the last of the directory are read together, once', async () => {
  jest
    .mocked(readPlayers)
    .mockImplementation(async ids => new Map(ids.map(id => [id, {id, full_name: `${id} Bal`} as never])));
  const {result} = renderHook(
    () => ({list: useMembers(['cem', 'ada', 'blocked', 'me']), row: useMember('ece'), again: useMember('cem')}),
    {wrapper: ({children}) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>},
  );
  expect(result.current.list).toMatchObject({members: [mockListed], load: 'pending'});
  await waitFor(() => expect(result.current.list.load).toBe('success'));
  expect(result.current.list.members.map(({name, isMe}) => [name, isMe])).toEqual([
    ['cem Bal', false],
    ['Ada Ak', undefined],
    ['me Bal', true],
  ]);
  expect([result.current.row?.name, result.current.again?.name]).toEqual(['ece Bal', 'cem Bal']);
  expect(jest.mocked(readPlayers).mock.calls).toEqual([[['cem', 'me', 'ece']]]);
});
