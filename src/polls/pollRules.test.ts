import {commentAge, heatColor, pollCountdown, topSlots, voterCount} from './pollRules';
import {pollShareText} from './sharePoll';

const HOUR = 3_600_000;

test.each([
  [90_000, '00:01:30', '1 dakika 30 saniye', true],
  [3 * HOUR, '03:00:00', '3 saat', false],
  [26 * HOUR + 300_000, '1g 02:05:00', '1 gün 2 saat', false],
  [48 * HOUR, '2g 00:00:00', '2 gün', false],
  [400, '00:00:00', '0 saniye', true],
  [0, 'Kapandı', 'Anket kapandı', true],
])('with %i ms left a poll says %j', (left, short, long, urgent) =>
  expect(pollCountdown(new Date(1e12 + left).toISOString(), 1e12)).toEqual({ms: left, short, long, urgent}),
);

test('a slot warms up with its votes', () => {
  expect([-1, 0, 4, 8, 12].map(count => heatColor(count, 0.75))).toEqual([
    'rgba(90,93,97,0.75)',
    'rgba(90,93,97,0.75)',
    'rgba(156,169,49,0.75)',
    'rgba(221,244,0,0.75)',
    'rgba(221,244,0,0.75)',
  ]);
});

test('slots with as many votes are all at the top; a member counts once', () => {
  const [a, b] = ['a', 'b'].map(id => ({id, name: id, avatar: null})) as [never, never];
  const slots = ['19:00', '20:00', '21:00'];
  expect(topSlots({slots, votes: {'19:00': [a, b], '20:00': [a], '21:00': [b, a]}})).toEqual({
    max: 2,
    top: ['19:00', '21:00'],
  });
  expect(topSlots({slots, votes: {}})).toEqual({max: 0, top: []});
  expect(voterCount({votes: {'19:00': [a, b], '20:00': [a]}})).toBe(2);
});

test('a shared poll brings its link, and leaves out what it lacks', () => {
  const poll = {id: 'x y', district: 'Kadıköy', format: 'Tekler', date: '05.12.2026', slots: ['19:00', '20:00']};
  expect(pollShareText({...poll, venue: null, note: null}).split('\n')).toEqual([
    '🗳️ *PELTO maç anketi* · Kadıköy · Tekler',
    '',
    '📅 5 Aralık Cumartesi',
    '⏰ 19:00 · 20:00',
    '',
    'Hangi saat sana uyar? Oy ver: https://pelto.example/ilan/?anket=x%20y',
  ]);
  expect(
    pollShareText({...poll, venue: 'Moda', note: 'Kim var?'})
      .split('\n')
      .slice(4, 6),
  ).toEqual(['📍 Moda', '💬 Kim var?']);
});

test.each([
  [-5, 'şimdi'],
  [59, 'şimdi'],
  [3599, '59 dk'],
  [3600, '1 sa'],
  [86_399, '23 sa'],
  [86_400, '1 g'],
])('a comment of %i seconds ago says %j', (seconds, age) =>
  expect(commentAge(new Date(1e12).toISOString(), 1e12 + seconds * 1000)).toBe(age),
);
