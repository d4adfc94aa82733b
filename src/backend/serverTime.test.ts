import {learnServerTime, serverNow} from './serverTime';

const NOON = Date.parse('2027-03-01T09:00:00Z');

/** What the device takes for the backend's time after answers of which each took 100 ms on the way there and back. */
function learned(deviceIsAhead: number, answersAt: number[]) {
  const clock = jest.spyOn(Date, 'now');
  for (const at of answersAt) {
    const date = new Date(NOON + at).toUTCString(); // without its milliseconds
    learnServerTime(date, NOON + at - 100 + deviceIsAhead, NOON + at + 100 + deviceIsAhead);
  }
  clock.mockReturnValue(NOON + deviceIsAhead);
  return serverNow() - NOON;
}

test('the backend’s time is learned from its answers, within a second at once and more exactly with each', () => {
  expect(learned(0, [0, 500, 900])).toBe(0); // a right clock stays as it is
  const hour = 3_600_000;
  for (const wrong of [hour, -60_000, 2 * hour]) {
    expect(Math.abs(learned(wrong, [350]))).toBeLessThan(1100);
    expect(Math.abs(learned(wrong, [1990, 3010, 4500]))).toBeLessThanOrEqual(110);
  }
  learnServerTime(null, 0, 0);
  learnServerTime('soon', 0, 0);
  expect(Math.abs(serverNow() - NOON)).toBeLessThanOrEqual(110);
});
