import {topPercent} from './SeasonCelebration';

test.each([
  [1, 1000, 1],
  [5, 200, 3],
  [1, 1, 100],
])('place %i of %i is in the first %i percent', (rank, players, percent) =>
  expect(topPercent(rank, players)).toBe(percent),
);
