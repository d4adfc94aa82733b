import {QueryClientProvider} from '@tanstack/react-query';
import {act, renderHook} from '@testing-library/react-native';
import {queryClient} from '@/backend/queryClient';
import {useRead} from './useRead';

let mockWatched = true;
jest.mock('expo-router', () => ({useFocusEffect: () => {}}));
jest.mock('@/kit/useWatched', () => ({useWatched: () => mockWatched}));
jest.mock('@/backend/client', () => ({supabase: {}}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  queryClient.clear();
  jest.useRealTimers();
});

test('a page is read again while it is looked at, and keeps what it shows when that fails', async () => {
  let answers = 0;
  let lost = 0;
  const read = async () => (lost-- > 0 ? {data: null, error: 'Olmadı'} : {data: ++answers, error: null});
  const show = () => {
    const {data, error} = useRead(['page'], read);
    return [data, error?.message];
  };
  const {result, rerender} = renderHook(show, {
    wrapper: ({children}) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  const after = async (seconds: number) => {
    await act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
    return result.current;
  };
  expect(await after(1)).toEqual([1, undefined]);
  expect(await after(15)).toEqual([2, undefined]);

  lost = 1;
  expect(await after(15)).toEqual([2, undefined]);
  expect(await after(2)).toEqual([3, undefined]);
  lost = 4;
  expect(await after(25)).toEqual([3, 'Olmadı']);
  expect(await after(15)).toEqual([4, undefined]);

  mockWatched = false;
  rerender({});
  expect(await after(60)).toEqual([4, undefined]);
});
