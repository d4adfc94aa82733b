import {fireEvent, render, screen} from '@testing-library/react-native';
import {FAQ_ITEMS} from '@/data/faq';
import {FaqScreen} from './FaqScreen';

jest.mock('expo-router', () => ({useFocusEffect: () => {}}));

test('one answer is open at a time: the first one on arrival, none after a press on the open one', () => {
  render(<FaqScreen />);
  const open = () => FAQ_ITEMS.flatMap(({a}, index) => (screen.queryByText(a) ? [index] : []));
  const press = (index: number) => fireEvent.press(screen.getByText(FAQ_ITEMS[index]?.q ?? ''));
  expect(open()).toEqual([0]);
  press(3);
  expect(open()).toEqual([3]);
  press(3);
  expect(open()).toEqual([]);
});
