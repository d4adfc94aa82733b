import {fireEvent, render, screen} from '@testing-library/react-native';
import {GlassSegment, nearestOption} from './GlassSegment';

const selected = () => screen.getAllByRole('tab').map(tab => tab.props.accessibilityState.selected);

test('a tap reports another enabled option; a button option runs its own action and is never chosen', () => {
  const onChange = jest.fn();
  const onSelect = jest.fn();
  const options = [
    {value: 1, label: 'Tekler'},
    {value: 2, label: 'Çiftler'},
    {value: 3, label: 'Karma', disabled: true},
    {value: 4, label: 'Diğer', onSelect},
  ];
  const {rerender} = render(<GlassSegment options={options} value={1} onChange={onChange} />);
  expect(selected()).toEqual([true, false, false, false]);
  for (const {label} of options) fireEvent.press(screen.getByText(label));
  expect(onChange.mock.calls).toEqual([[2]]);
  expect(onSelect).toHaveBeenCalledTimes(1);

  rerender(<GlassSegment options={options} value={4} onChange={onChange} />);
  expect(selected()).toEqual([false, false, false, false]);

  rerender(<GlassSegment options={options} value={null} onChange={onChange} />);
  fireEvent.press(screen.getByText('Tekler'));
  expect(onChange).toHaveBeenLastCalledWith(1);
});

const on = {};
const off = {disabled: true};
test.each([
  ['the nearest one', [on, on, on], 1.6, 2],
  ['the left one of two as near', [on, on, on], 0.5, 0],
  ['the nearest enabled one', [on, off, off, on], 1.4, 0],
  ['none when all are disabled', [off, off], 1, -1],
])('a drag ends on %s', (_name, options, position, expected) => {
  expect(nearestOption(options, position)).toBe(expected);
});
