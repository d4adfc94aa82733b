import {act, renderHook} from '@testing-library/react-native';
import {onAppRefresh} from './appRefresh';
import {usePullRefresh} from './usePullRefresh';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['700 ms when everything is there at once', 0, 700],
  ['until the slowest reload is done', 2_000, 2_000],
])('a pull shows the spinner for %s', async (_name, reloadTime, shownFor) => {
  const failing = onAppRefresh(() => Promise.reject(new Error('no network')));
  const slow = onAppRefresh(() => new Promise(resolve => setTimeout(resolve, reloadTime)));
  const {result} = renderHook(() => usePullRefresh());
  const after = async (time: number) => {
    await act(() => jest.advanceTimersByTimeAsync(time));
    return result.current.refreshing;
  };

  act(() => {
    result.current.control.props.onRefresh?.();
  });
  expect(result.current.refreshing).toBe(true);
  expect(await after(shownFor - 1)).toBe(true);
  expect(await after(1)).toBe(false);
  failing();
  slow();
});
