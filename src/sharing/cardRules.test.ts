/*
 * Checks the two texts that depend on the result, the players' changes and the date, on cards that
 * differ from a plain singles match only in the fields each case names.
 */
import {playedText, teamStatus} from './cardRules';
import type {ShareCardData, ShareCardPlayer} from './shareCardData';

const player = (change: number | null, unranked = false): ShareCardPlayer => ({
  name: 'Elif',
  avatar: null,
  change,
  unranked,
});
const card = (changed: Partial<ShareCardData>): ShareCardData => ({
  label: 'TEKLER',
  teamA: [player(null)],
  teamB: [player(null)],
  score: null,
  winner: null,
  date: '',
  venue: '',
  ...changed,
});

// The status is asked for side A throughout, so winner 'B' is the loss, which has no word of its
// own.
test.each([
  ['a win', 'A', [player(12)], 'Kazandı · +12'],
  ['a loss', 'B', [player(-12)], '-12'],
  ['different changes', 'A', [player(10), player(8)], 'Kazandı · +10 / +8'],
  ['the same change twice', 'A', [player(10), player(10)], 'Kazandı · +10'],
  ['one unranked, whatever the change', 'A', [player(null, true), player(10)], 'Kazandı · Puansız / +10'],
  ['a draw without a change', 'D', [player(0)], 'Berabere · ±0'],
  ['no result', null, [player(null)], ''],
] as const)('the status of %s', (_, winner, teamA, expected) =>
  expect(teamStatus(card({winner, teamA: [...teamA]}), 'A')).toBe(expected),
);

// A date must begin with day and month in digits, or it is left out; "KARMA" in the label
// outweighs the number of players.
test.each([
  [{date: '12.03.2025 18:00–19:00'}, 'Tekler · 12 Mar 18:00'],
  [{date: '02.13.2025'}, 'Tekler · 2 '],
  [{date: '12 Mart 2025'}, 'Tekler'],
  [{teamB: [player(1), player(1)]}, 'Çiftler'],
  [{label: 'KARMA ÇİFTLER · DOSTLUK'}, 'Karma çiftler'],
])('%j was played as %j', (changed, expected) => expect(playedText(card(changed))).toBe(expected));
