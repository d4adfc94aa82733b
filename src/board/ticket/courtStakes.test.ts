import {courtStakes, ownStakes} from './courtStakes';

const players = (...points: (number | null)[]) => points.map(value => ({points: value}));

test.each([
  ['nobody opposite', 1000, [], [], false, null],
  ['opposite without points', 1000, [], [null], false, null],
  ['singles', 1000, [], [1200], false, '+50 / −30'],
  ['singles against even', 1000, [], [1000], false, '+40 / −40'],
  ['doubles with one opponent yet', 1000, [], [1000], true, '+30 / −30'],
  ['doubles', 1000, [1200], [1100, 1100], true, '+32 / −28'],
  ['without points of their own', null, [], [1000], false, null],
])('%s', (_, points, mates, others, doubles, text) => {
  expect(courtStakes(points, players(...mates), players(...others), doubles)).toBe(text);
});

test.each([
  [1000, false, '+40 / −40'],
  [1000, true, '+30 / −30'],
  [25, false, '+40 / −25'],
])('%i points with nobody opposite are measured against their like', (points, doubles, text) => {
  expect(ownStakes({points}, [], players(null), doubles)).toBe(text);
});
