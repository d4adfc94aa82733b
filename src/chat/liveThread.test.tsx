import {QueryClientProvider} from '@tanstack/react-query';
import {act, renderHook, waitFor} from '@testing-library/react-native';
import type {PropsWithChildren} from 'react';
import {queryClient} from '@/backend/queryClient';
import {type ChatLine, type LiveChat, sendLine, useLiveThread} from './liveThread';

const mockFeed = {hear: (_: {new: ChatLine}) => {}, ready: () => {}};
jest.mock('@/backend/client', () => ({supabase: {}}));
jest.mock('@/backend/liveChannel', () => ({
  useRowFeed: (_: string, __: object, hear: typeof mockFeed.hear, ready: () => void) => {
    Object.assign(mockFeed, {hear, ready});
  },
}));

const line = (id: number): ChatLine => ({id, user_id: 'bora', body: `${id}`, created_at: ''});
const loads: ((newestFirst: ChatLine[]) => void)[] = [];
const chat: LiveChat = {
  name: 'group-1',
  table: 'chat_group_messages',
  filter: '',
  read: () => ({abortSignal: () => new Promise(resolve => loads.push(data => resolve({data})))}),
  send: async () => ({data: 5, error: null}),
};
const wrapper = ({children}: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

test('lines that come while a chat loads, that come twice or in the wrong order stand there once and in order', async () => {
  const {result} = renderHook(() => useLiveThread(chat, 'ayse'), {wrapper});
  const ids = () => result.current.lines.map(({id}) => id);
  await waitFor(() => expect(loads).toHaveLength(1));
  act(() => mockFeed.hear({new: line(4)}));
  act(() => void mockFeed.ready()); // the load under way may have looked before this
  await act(async () => loads[0]?.([line(2), line(1)]));
  await waitFor(() => expect(ids()).toEqual([1, 2, 4]));
  await waitFor(() => expect(loads).toHaveLength(2));
  await act(async () => loads[1]?.([line(4), line(3), line(2), line(1)]));
  await waitFor(() => expect(ids()).toEqual([1, 2, 3, 4]));

  act(() => mockFeed.hear({new: {...line(5), user_id: 'ayse'}}));
  await act(async () => void (await sendLine(chat, 'ayse', 'Selam', 'a')));
  await waitFor(() => expect(ids()).toEqual([1, 2, 3, 4, 5]));
});
