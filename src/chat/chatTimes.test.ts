import {closesLabel, dayText, shortAgo} from './chatTimes';

const NOW = new Date(2026, 0, 5, 20, 0).getTime();
const MINUTE = 60_000;
const [HOUR, DAY] = [60 * MINUTE, 1440 * MINUTE];
const at = (moment: number) => new Date(moment).toISOString();

test.each([
  [90 * MINUTE, '21:30', '1 sa 30 dk'],
  [HOUR, '21:00', '1 sa 0 dk'],
  [HOUR - 1000, '20:59', '59 dk'],
  [5 * HOUR, '6 Oca 01:00', '5 sa 0 dk'],
  [DAY, '6 Oca 20:00', '1 gün'],
  [2 * DAY + 23 * HOUR, '8 Oca 19:00', '2 gün'],
  [-HOUR, '19:00', '0 dk'],
])('a chat that closes in %i ms closes at %j, in %j', (wait, hour, left) =>
  expect(closesLabel(at(NOW + wait), NOW)).toEqual({hour, left}),
);

test.each([
  [-5000, 'şimdi'],
  [59_000, 'şimdi'],
  [59 * MINUTE, '59dk'],
  [HOUR, '1s'],
  [DAY, '1g'],
  [7 * DAY, '1h'],
  [51 * 7 * DAY, '51h'],
  [52 * 7 * DAY, '1y'],
])('a message of %i ms ago is %j old', (age, text) => expect(shortAgo(at(NOW - age), NOW)).toBe(text));

test.each([
  [20 * HOUR, 'Bugün'],
  [20 * HOUR + MINUTE, 'Dün'],
  [44 * HOUR + MINUTE, '3 Ocak'],
])('messages of %i ms ago stand under %j', (age, text) => expect(dayText(at(NOW - age), NOW)).toBe(text));
