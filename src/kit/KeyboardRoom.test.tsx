import {act, render, renderHook} from '@testing-library/react-native';
import {DeviceEventEmitter, StyleSheet, Text} from 'react-native';
import {KeyboardRoom} from './KeyboardRoom';
import {useKeyboardOpen} from './useKeyboardOpen';

test('the foot of a page under a header stands on the keyboard, and comes down with it', () => {
  const {root, UNSAFE_root} = render(
    <KeyboardRoom>
      <Text>Gönder</Text>
    </KeyboardRoom>,
  );
  const [view] = UNSAFE_root.findAll(({instance}) => instance?.measure);
  view?.instance.measure.mockImplementation((tell: (...place: number[]) => void) => tell(0, 0, 390, 700, 0, 100));
  const room = () => StyleSheet.flatten(root.props.style);
  const keyboard = (change: 'Show' | 'Hide', screenY: number) =>
    act(() => DeviceEventEmitter.emit(`keyboardDid${change}`, {endCoordinates: {screenY}}));
  const {result: isOpen} = renderHook(useKeyboardOpen);
  keyboard('Show', 500);
  expect(room()).toMatchObject({paddingBottom: 300});
  expect(isOpen.current).toBe(true);
  keyboard('Hide', 800);
  expect(room()).toMatchObject({paddingBottom: 0});
  expect(isOpen.current).toBe(false);
});
