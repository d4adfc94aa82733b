import {newestMatchesTime, parseTabSeen} from './tabSeen';

const at = (day: number) => `2026-12-0${day}T10:00:00Z`;
const listing = {owner_id: 'other', status: 'open', created_at: at(1), roster_confirmed_at: null};
const result = {status: 'confirmed', created_at: at(1), confirmed_at: null};

test.each([
  ['nothing', [], [], 0],
  ["a settled roster of another's listing", [{...listing, roster_confirmed_at: at(3)}], [], Date.parse(at(3))],
  [
    'own and cancelled listings',
    [
      {...listing, owner_id: 'me'},
      {...listing, status: 'cancelled'},
    ],
    [],
    0,
  ],
  [
    'a confirmed result',
    [listing],
    [
      {...result, confirmed_at: at(4)},
      {...result, status: 'pending', created_at: at(9)},
    ],
    Date.parse(at(4)),
  ],
])('the newest moment of %s', (_, posts, results, expected) =>
  expect(newestMatchesTime('me', posts, results)).toBe(expected),
);

test.each([[null], ['x'], ['{"matches": "1", "feed": 2}'], ['null']])('%s is no record', text =>
  expect(parseTabSeen(text)).toBeNull(),
);
