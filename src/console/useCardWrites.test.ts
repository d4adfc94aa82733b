import {act, renderHook} from '@testing-library/react-native';
import {queryClient} from '@/backend/queryClient';
import {useCardWrites} from './useCardWrites';

let mockAnswer = (_: {error: null}) => {};
jest.mock('@/account/useMemberId', () => ({useMemberId: () => 'nil'}));
jest.mock('@/backend/client', () => ({
  supabase: {
    from: () => ({
      update: () => ({
        eq: () =>
          new Promise(resolve => {
            mockAnswer = resolve;
          }),
      }),
    }),
  },
}));

test('a switch that is tapped back while it saves goes on showing what is saved', async () => {
  const cards = ['console', 'news_items'];
  queryClient.setQueryData(cards, [{id: 'cup', published: true}]);
  const {result} = renderHook(() => useCardWrites('news_items', 'Haber'));
  await act(async () => void result.current.show('cup', false));
  await act(async () => void result.current.show('cup', true));
  await act(async () => mockAnswer({error: null}));
  expect(queryClient.getQueryData(cards)).toEqual([{id: 'cup', published: false}]);
  queryClient.clear();
});
