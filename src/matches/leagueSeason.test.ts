import {getLeagueSeason} from './leagueSeason';
import {getRollingSeasonWindow, getSeasonWindow, parseMatchDate} from './seasonWindows';

const local = (date: Date) => date.toLocaleString('sv');

test.each([
  ['2026-10-01T00:00:00+03:00', {number: 1, daysLeft: 182}],
  ['2027-03-31T23:59:59.999+03:00', {number: 1, msLeft: 1, daysLeft: 1}],
  ['2027-04-01T00:00:00+03:00', {number: 2}],
  ['2028-01-15T00:00:00+03:00', {number: 5}],
])('at %s the season is %o', (moment, season) => expect(getLeagueSeason(new Date(moment))).toMatchObject(season));

test('windows of months and of days', () => {
  const quarter = getSeasonWindow(3, new Date(2027, 4, 15));
  expect([quarter.start, quarter.end].map(local)).toEqual(['2027-04-01 00:00:00', '2027-07-01 00:00:00']);
  const rolling = getRollingSeasonWindow(28, new Date(2026, 11, 4));
  expect([rolling.start, rolling.end].map(local)).toEqual(['2026-12-02 00:00:00', '2026-12-30 00:00:00']);
  expect(getRollingSeasonWindow(28, new Date(2026, 0, 1)).start).toEqual(new Date(2026, 10, 4));
});

test.each([
  ['05.11.2026', new Date(2026, 10, 5)],
  ['31.02.2027', new Date(2027, 2, 3)],
  ['2026-11-05T10:00:00Z', new Date(Date.UTC(2026, 10, 5, 10))],
  ['', null],
])('the match date %j', (text, moment) => expect(parseMatchDate(text)).toEqual(moment));
