import {act, renderHook} from '@testing-library/react-native';
import {AppState} from 'react-native';
import {useAsOf} from './useNow';

const MINUTE = 60_000;
const SENT = Date.UTC(2027, 0, 25, 12, 0, 30);

afterEach(() => jest.useRealTimers());

test('an age is exact when first drawn, moves on by itself, and is right again as soon as a sleeping phone wakes', () => {
  jest.useFakeTimers({now: SENT + 5 * MINUTE});
  const drawn = jest.fn();
  renderHook(() => drawn(useAsOf(now => Math.floor((now - SENT) / MINUTE))));
  act(() => jest.advanceTimersByTime(2 * MINUTE));
  jest.setSystemTime(SENT + 600 * MINUTE);
  act(() => jest.mocked(AppState.addEventListener).mock.calls[0]?.[1]('active'));
  expect(drawn.mock.calls).toEqual([[5], [7], [600]]);
});
