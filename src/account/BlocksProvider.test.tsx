import {QueryClientProvider} from '@tanstack/react-query';
import {act, renderHook} from '@testing-library/react-native';
import type {PropsWithChildren} from 'react';
import {AppState} from 'react-native';
import {queryClient} from '@/backend/queryClient';
import {BlocksProvider, useBlocks} from './BlocksProvider';

let mockMember = 'ayse';
const mockBackend = {
  /** The answer of a procedure; a rejection is a failed one. */
  ask: async (_procedure: string): Promise<unknown> => null,
  insert: async (_row: unknown): Promise<unknown> => ({error: null}),
};
jest.mock('./AuthProvider', () => ({useAuth: () => ({session: mockMember ? {user: {id: mockMember}} : null})}));
jest.mock('@/backend/client', () => ({
  supabase: {
    rpc: (name: string) => ({throwOnError: async () => ({data: await mockBackend.ask(name)})}),
    from: () => ({insert: (row: unknown) => mockBackend.insert(row)}),
  },
}));

const wrapper = ({children}: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>
    <BlocksProvider>{children}</BlocksProvider>
  </QueryClientProvider>
);
const settle = () => act(() => new Promise(resolve => setTimeout(resolve, 20)));
async function start() {
  const hook = renderHook(() => useBlocks(), {wrapper});
  await settle();
  return hook;
}
const relations = [
  {user_id: 'bora', i_blocked: true},
  {user_id: 'can', i_blocked: false},
];

beforeEach(() => {
  mockMember = 'ayse';
  mockBackend.ask = async name => (name === 'is_admin' ? true : relations);
});
afterEach(() => queryClient.clear());

test('a late answer gives the next member neither operator controls nor a foreign list', async () => {
  const late: ((answer: unknown) => void)[] = [];
  mockBackend.ask = () => new Promise(resolve => late.push(resolve));
  const {result, rerender} = await start();
  mockMember = 'deniz';
  mockBackend.ask = async name => (name === 'is_admin' ? null : []);
  rerender(null);
  for (const answer of late) answer(relations);
  await settle();
  expect(result.current).toMatchObject({isAdmin: false, blockedByMe: []});
  mockMember = '';
  rerender(null);
  expect(await result.current.block('bora')).toEqual({error: 'Giriş yapmalısın.'});
});

test('members stay hidden when the list cannot be loaded again, and a new block counts at once', async () => {
  const {result} = await start();
  expect(result.current.isAdmin).toBe(true);
  mockBackend.ask = async () => {
    throw new Error('offline');
  };
  mockBackend.insert = async () => ({error: {code: '23505'}});
  expect(await act(() => result.current.block('ece'))).toEqual({error: null});
  await settle();
  expect([...result.current.hiddenIds]).toEqual(['ece', 'bora', 'can']);
  expect(result.current.blockedByMe).toEqual(['ece', 'bora']);
});

test('a block that the other side has ended is over when the member comes back to the app', async () => {
  const listening = jest.spyOn(AppState, 'addEventListener');
  const {result} = await start();
  expect(result.current.isHidden('can')).toBe(true);
  mockBackend.ask = async () => relations.slice(0, 1);
  act(() => {
    for (const [, changed] of listening.mock.calls) changed('active');
  });
  await settle();
  expect([...result.current.hiddenIds]).toEqual(['bora']);
});

test('a report carries what the backend knows columns for', async () => {
  const sent: unknown[] = [];
  mockBackend.insert = async row => ({error: sent.push(row) > 1 ? {code: '42501'} : null});
  const {result} = await start();
  const fields = {userId: 'can', reason: 'spam', details: '  '} as const;
  expect(await result.current.report(fields)).toEqual({error: null});
  expect(sent[0]).toEqual({
    reporter_id: 'ayse',
    reported_user_id: 'can',
    reason: 'spam',
    details: null,
    message_id: null,
    post_id: null,
    listing_id: null,
  });
  expect((await result.current.report({...fields, commentId: 'c'})).error).toMatch('gönderilemedi');
  expect(sent[1]).toMatchObject({comment_id: 'c'});
});
