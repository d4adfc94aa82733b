import AsyncStorage from '@react-native-async-storage/async-storage';
import {fireEvent, render, screen} from '@testing-library/react-native';
import {selectionAsync} from 'expo-haptics';
import {Text} from 'react-native';
import {Pressable} from './Pressable';
import {setTapFeedbackEnabled} from './tapFeedback';

jest.mock('expo-haptics', () => ({selectionAsync: jest.fn(() => Promise.reject(new Error('no motor')))}));

const ticks = () => jest.mocked(selectionAsync).mock.calls.length;

let now = Date.now();
beforeEach(() => {
  now += 10_000; // the last tick of the test before lies well back
  jest.useFakeTimers({now});
  jest.mocked(selectionAsync).mockClear();
});
afterEach(() => jest.useRealTimers());

test('presses of all controls share one tick every 60 ms, and each does its work', () => {
  const onPress = jest.fn();
  render(
    <>
      <Pressable onPress={onPress}>
        <Text>bir</Text>
      </Pressable>
      <Pressable onPress={onPress}>
        <Text>iki</Text>
      </Pressable>
    </>,
  );
  for (const name of ['bir', 'iki', 'bir', 'iki']) {
    fireEvent.press(screen.getByText(name));
    jest.advanceTimersByTime(40);
  }
  expect(onPress).toHaveBeenCalledTimes(4);
  expect(ticks()).toBe(2);
});

test('a control that opted out and a phone with ticks turned off stay still', () => {
  render(
    <>
      <Pressable onPress={() => {}} feedback={false}>
        <Text>zemin</Text>
      </Pressable>
      <Pressable onPress={() => {}}>
        <Text>düğme</Text>
      </Pressable>
    </>,
  );
  fireEvent.press(screen.getByText('zemin'));
  setTapFeedbackEnabled(false);
  fireEvent.press(screen.getByText('düğme'));
  expect(ticks()).toBe(0);
  expect(AsyncStorage.setItem).toHaveBeenCalledWith('pelto-tap-feedback', '0');

  setTapFeedbackEnabled(true);
  fireEvent.press(screen.getByText('düğme'));
  expect(ticks()).toBe(1);
});
