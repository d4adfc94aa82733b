import {QueryClientProvider} from '@tanstack/react-query';
import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {queryClient} from '@/backend/queryClient';
import {LiveDrawScreen} from './LiveDrawScreen';

jest.mock('expo-router', () => ({
  useLocalSearchParams: () => ({id: 'demo-kupa'}),
  useFocusEffect: () => {},
  router: {},
}));
jest.mock('@/backend/client', () => ({supabase: null, isSupabaseConfigured: false}));
jest.mock('@/account/useMemberId', () => ({useMemberId: () => 'demo-p1'}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  queryClient.clear();
  jest.useRealTimers();
});

test('a draw can be seen again: a countdown, one entry after the other, then the whole tree', async () => {
  render(<LiveDrawScreen />, {
    wrapper: ({children}) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
  await pass(1);
  expect(screen.getByText('KURA TAMAMLANDI')).toBeTruthy();
  expect(screen.queryByText('?')).toBeNull();

  fireEvent.press(screen.getByText(/Kurayı baştan izle/));
  expect(screen.getByText('Kura başlıyor')).toBeTruthy();
  expect(screen.getAllByText('?')).toHaveLength(8);
  await pass(3);
  expect(screen.getByText('1/8')).toBeTruthy();
  expect(screen.getAllByText('?')).toHaveLength(7);
  await pass(4);
  expect(screen.getByText('Melisa Tekin')).toBeTruthy();
  expect(screen.getByText(/3\. eşleşme/)).toBeTruthy();
  await pass(7 * 4 + 2);
  expect(screen.getByText('8/8')).toBeTruthy(); // the last one stays a little longer
  await pass(2);
  expect(screen.getByText('KURA TAMAMLANDI')).toBeTruthy();
});
