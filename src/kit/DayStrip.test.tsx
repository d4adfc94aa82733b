import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {DayStrip, longDateLabel, TIME_SLOTS, TimeStrip} from './DayStrip';

beforeEach(() => jest.useFakeTimers({now: new Date(2027, 0, 25, 21)}));
afterEach(() => jest.useRealTimers());

const selected = () =>
  screen
    .getAllByRole('radio')
    .flatMap(({props}) => (props.accessibilityState.selected ? [props.accessibilityLabel] : []));

test.each([
  ['25.01.2027', ['Pazartesi, 25 Ocak'], 'DİĞER'],
  ['14.02.2027', ['Pazar, 14 Şubat'], 'DİĞER'],
  ['15.02.2027', [], '15'], // the first day after the three weeks
  ['24.01.2027', [], '24'],
])('with %s chosen the strip marks %j and its calendar shows %s', (value, marked, calendar) => {
  render(<DayStrip value={value} onChange={() => {}} onOpenCalendar={() => {}} />);
  expect(screen.getAllByRole('radio')).toHaveLength(21);
  expect(selected()).toEqual(marked);
  expect(screen.getByLabelText('Takvimden başka tarih seç')).toHaveTextContent(new RegExp(calendar));
});

test('in a form that is open at midnight the days move on, and the chosen one stays', () => {
  render(<DayStrip value="26.01.2027" onChange={() => {}} onOpenCalendar={() => {}} />);
  const day = screen.getByLabelText('Salı, 26 Ocak');
  expect(day).toHaveTextContent('YARIN26Oca');
  act(() => jest.advanceTimersByTime(3 * 3_600_000));
  expect(day).toHaveTextContent('BUGÜN26Oca');
  expect(selected()).toEqual(['Salı, 26 Ocak']);
});

test('a tap reports the day or the hour, also the chosen one', () => {
  const onChange = jest.fn();
  render(
    <>
      <DayStrip value="25.01.2027" onChange={onChange} onOpenCalendar={onChange} />
      <TimeStrip value="18:30" onChange={onChange} />
    </>,
  );
  fireEvent.press(screen.getByLabelText('Pazartesi, 1 Şubat'));
  fireEvent.press(screen.getByText('18:30'));
  expect(onChange.mock.calls).toEqual([['01.02.2027'], ['18:30']]);
  expect([TIME_SLOTS.length, TIME_SLOTS[37], TIME_SLOTS.at(-1)]).toEqual([48, '18:30', '23:30']);
  expect(longDateLabel('29.02.2028')).toBe('Salı, 29 Şubat');
});
