import {renderHook} from '@testing-library/react-native';
import type {GestureResponderEvent, View} from 'react-native';
import {notePlaces, useSteady} from './steady';

test('a button that was only scrolled is taken on a phone, though something has come in above it before', () => {
  jest.useFakeTimers();
  const list = {above: 0, scrolled: 0};
  const view = {
    getBoundingClientRect: () => ({x: 0, y: 500 + list.above - list.scrolled}),
    offsetLeft: 0,
    get offsetTop() {
      return 500 + list.above;
    },
    offsetHeight: 60,
  };
  const comesIn = (element: unknown = null) =>
    renderHook(() => useSteady({current: element as View | null}, {quick: false, known: false})).result;
  const button = comesIn(view);
  notePlaces();
  Object.assign(list, {above: 300, scrolled: 300}); // the list holds what is in sight
  notePlaces();

  jest.advanceTimersByTime(1000);
  list.scrolled += 90;
  comesIn();
  expect(button.current({nativeEvent: {timestamp: performance.now()}} as GestureResponderEvent)).toBe(true);
  jest.useRealTimers();
});
