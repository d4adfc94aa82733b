import {act, render, screen} from '@testing-library/react-native';
import {DirectBubble} from './DirectBubble';

afterEach(() => jest.useRealTimers());

test("the day after, a message that still stands on the screen shows its date, as yesterday's", () => {
  const evening = new Date(2027, 0, 25, 18, 46);
  jest.useFakeTimers({now: evening});
  const message = {id: '1', text: 'Kort boş', sentAt: evening.toISOString(), mine: false, read: true, local: false};
  render(<DirectBubble {...message} edited={false} goesOn={false} marked={false} onHold={() => {}} />);
  screen.getByText('18:46');
  act(() => jest.advanceTimersByTime(6 * 3_600_000));
  screen.getByText('25 Oca 18:46');
});
