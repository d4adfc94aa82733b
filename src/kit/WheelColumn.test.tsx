import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {ScrollView} from 'react-native';
import {WheelColumn} from './WheelColumn';

test('a wheel still chooses when the system took the finger away', () => {
  jest.useFakeTimers();
  const onChange = jest.fn();
  render(<WheelColumn label="Saat" values={['18', '19', '20']} value="18" onChange={onChange} />);
  const wheel = screen.UNSAFE_getByType(ScrollView);
  fireEvent(wheel, 'touchStart');
  fireEvent(wheel, 'touchCancel');
  fireEvent.scroll(wheel, {nativeEvent: {contentOffset: {x: 0, y: 80}}});
  act(() => jest.runOnlyPendingTimers());
  expect(onChange).toHaveBeenCalledWith('20');
});
