import {act, renderHook} from '@testing-library/react-native';
import {useCloseThen} from './useCloseThen';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('what follows a sheet runs once: when the sheet is gone, or soon after where nobody says so', () => {
  const close = jest.fn();
  const {result} = renderHook(() => useCloseThen(close));
  const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));

  const told = jest.fn();
  act(() => result.current.closeThen(told));
  expect([close.mock.calls.length, told.mock.calls.length]).toEqual([1, 0]);
  act(() => result.current.onDismiss());
  expect(told).toHaveBeenCalledTimes(1);
  wait(1000);
  expect(told).toHaveBeenCalledTimes(1);

  const untold = jest.fn();
  act(() => result.current.closeThen(untold));
  wait(250);
  act(() => result.current.onDismiss());
  expect(untold).toHaveBeenCalledTimes(1);
});

test('an action waits for its own sheet, not for the one before', () => {
  const {result} = renderHook(() => useCloseThen(() => {}));
  act(() => result.current.closeThen(() => {}));
  act(() => result.current.onDismiss());
  const next = jest.fn();
  act(() => jest.advanceTimersByTime(200));
  act(() => result.current.closeThen(next));
  act(() => jest.advanceTimersByTime(200));
  expect(next).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(50));
  expect(next).toHaveBeenCalledTimes(1);
});
