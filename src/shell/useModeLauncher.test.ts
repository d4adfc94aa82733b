import {act, renderHook} from '@testing-library/react-native';
import {router} from 'expo-router';
import {reopenMatchModes} from '@/kit/reopenMatchModes';
import {TOURNAMENT} from './launcherLayout';
import {useModeLauncher} from './useModeLauncher';

jest.mock('expo-router', () => ({router: {push: jest.fn()}}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

test('a tile opens its mode once, and the way back ends at the open tiles, however slow the phone is', () => {
  const {result, rerender} = renderHook(useModeLauncher, {initialProps: '/matches'});
  act(() => result.current.open());
  act(() => result.current.openPhotoScreen('/pelto-tournament', TOURNAMENT)); // too early
  pass(620);
  act(() => {
    result.current.openPhotoScreen('/pelto-tournament', TOURNAMENT);
    result.current.openPhotoScreen('/pelto-tournament', TOURNAMENT);
  });
  pass(430);
  expect(router.push).toHaveBeenCalledTimes(1);
  rerender('/pelto-tournament');
  expect(result.current.shown).toBe(false);

  act(() => reopenMatchModes(TOURNAMENT));
  expect(result.current).toMatchObject({shown: true, slot: TOURNAMENT});
  pass(2000);
  rerender('/matches');
  expect(result.current).toMatchObject({shown: true, ready: true, slot: null});
  rerender('/profile');
  expect(result.current.shown).toBe(false);
});

test('closing takes a moment, in which nothing else opens', () => {
  const {result} = renderHook(useModeLauncher, {initialProps: '/'});
  act(() => result.current.open());
  pass(620);
  act(() => result.current.closeMatchTransition());
  act(() => result.current.openPhotoScreen('/pelto-tournament', TOURNAMENT));
  expect(result.current).toMatchObject({shown: true, slot: null});
  pass(380);
  expect(result.current.shown).toBe(false);
});
