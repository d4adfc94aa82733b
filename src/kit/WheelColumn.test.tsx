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

const at = (y: number) => ({nativeEvent: {contentOffset: {x: 0, y}}});

/** A wheel of hours at 19:00, and what it has chosen since. */
function openWheel() {
  jest.useFakeTimers();
  const chosen: string[] = [];
  const {unmount} = render(
    <WheelColumn label="Saat" values={['18', '19', '20']} value="19" onChange={value => chosen.push(value)} />,
  );
  return {wheel: screen.UNSAFE_getByType(ScrollView), chosen, unmount};
}

test.each(['touchEnd', 'touchCancel'])('a wheel that a finger caught while it rolled chooses after its %s', end => {
  const {wheel, chosen} = openWheel();
  fireEvent(wheel, 'touchStart');
  fireEvent.scroll(wheel, at(80));
  act(() => jest.runOnlyPendingTimers());
  expect(chosen).toEqual([]);
  fireEvent(wheel, end);
  act(() => jest.runOnlyPendingTimers());
  expect(chosen).toEqual(['20']);
});

test('a wheel that is closed while it rolls chooses what it has reached, not what a browser tells of it afterwards', () => {
  const {wheel, chosen, unmount} = openWheel();
  const {onScroll} = wheel.props;
  fireEvent.scroll(wheel, at(80));
  unmount();
  onScroll(at(0));
  jest.runOnlyPendingTimers();
  expect(chosen).toEqual(['20']);
});
