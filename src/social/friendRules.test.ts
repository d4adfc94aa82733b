import {formatLastSeen, friendsAfter, isOnline, noFriends} from './friendRules';

const NOW = Date.parse('2026-06-01T12:00:00Z');
const seen = (user_id: string, secondsAgo: number, at = NOW) => ({
  user_id,
  last_seen_at: new Date(at - secondsAgo * 1000).toISOString(),
});

test('one friend who came online since the last read is an arrival; the first read announces nobody', () => {
  const first = friendsAfter(noFriends(0), [], [seen('ali', 10), seen('efe', 180)], NOW);
  expect(first).toMatchObject({online: ['ali'], arrival: null});
  expect(isOnline(first, 'efe')).toBe(false); // 180 seconds are one too many
  const second = friendsAfter(first, [], [seen('ali', 10), seen('efe', 0), seen('can', 0)], NOW);
  expect(second.arrival).toEqual({id: 'efe', at: NOW});
  const third = friendsAfter({...second, arrival: null}, [], [seen('efe', 400), seen('can', 0)], NOW);
  expect(third.arrival).toBeNull(); // the other one of two at once is not told of later
  expect(friendsAfter(third, [], [seen('efe', 0)], NOW).arrival?.id).toBe('efe'); // back again
});

test('without a presence read what was known of it ages', () => {
  const known = friendsAfter(noFriends(0), [], [seen('ali', 10)], NOW);
  const later = friendsAfter(known, [], null, NOW + 175_000);
  expect([isOnline(known, 'ali'), isOnline(later, 'ali'), later.online]).toEqual([true, false, ['ali']]);
});

test.each([
  [20, '1 dk önce'],
  [-500, '1 dk önce'],
  [59 * 60 + 40, '1 sa önce'],
  [90 * 60, '2 sa önce'],
  [23.5 * 3600, '1 gün önce'],
  [36 * 3600, '2 gün önce'],
])('seen %i seconds ago is %j', (secondsAgo, text) =>
  expect(formatLastSeen(seen('ali', secondsAgo).last_seen_at, NOW)).toBe(text),
);
