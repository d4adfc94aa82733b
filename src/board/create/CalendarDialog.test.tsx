import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {useState} from 'react';
import {ScrollView} from 'react-native';
import {dateOf} from '@/kit/dateText';
import {CalendarDialog} from './CalendarDialog';

function Form() {
  const [date, setDate] = useState('10.01.2030');
  return (
    <CalendarDialog visible date={date} onChange={turn => setDate(known => turn(dateOf(known)))} onClose={jest.fn()} />
  );
}

test('two wheels that stop together both count', () => {
  jest.useFakeTimers();
  render(<Form />);
  for (const [place, wheel] of screen.UNSAFE_getAllByType(ScrollView).slice(0, 2).entries()) {
    fireEvent.scroll(wheel, {nativeEvent: {contentOffset: {x: 0, y: [440, 160][place]}}});
  }
  act(() => jest.advanceTimersByTime(200));
  expect(screen.getByText(/^12 Mayıs 2030/)).toBeTruthy();
});
