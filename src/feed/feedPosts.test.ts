import {timeAgo} from './feedPosts';

test.each([
  [-60, 'şimdi'],
  [29, 'şimdi'],
  [30, '1 dk'],
  [59 * 60, '59 dk'],
  [59.5 * 60, '1 sa'],
  [90 * 60, '2 sa'],
  [23.5 * 3600, '1 g'],
  [6 * 86_400, '6 g'],
  [6.5 * 86_400, '25 Ara'],
])('%d seconds ago is %j', (seconds, text) => {
  const now = Date.parse('2026-12-31T12:00:00Z');
  expect(timeAgo(new Date(now - seconds * 1000).toISOString(), now)).toBe(text);
});
