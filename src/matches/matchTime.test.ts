import {matchClock, matchDay, matchTime} from './matchTime';

test.each([
  ['05.11.2026', '19:00', '2026-11-05T16:00:00Z'],
  ['01.01.2027', '00:30', '2026-12-31T21:30:00Z'],
  ['05.11.2026', '', '2026-11-04T21:00:00Z'],
])('%s %s is one moment on every phone', (date, time, moment) => {
  expect(matchTime(date, time)).toBe(Date.parse(moment));
  expect([matchDay(Date.parse(moment)), matchClock(Date.parse(moment))]).toEqual([date, time || '00:00']);
});

test.each(['', 'yarın', '05.11'])('"%s" is no day', date => expect(matchTime(date, '19:00')).toBeNaN());
