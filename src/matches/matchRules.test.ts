import {decideMatch, type SetScore} from './decideMatch';
import {eloCases, scoreCases} from './matchRules.cases';
import {calculateMatchPointChange, formatProjection, projectElo} from './projectElo';

test.each(eloCases)(
  '$points points, with $teammates against $opponents',
  ({points, teammates = [], opponents, gives}) => expect(projectElo(points, teammates, opponents)).toMatchObject(gives),
);

test('there is nothing to project without an opponent', () => expect(projectElo(1000, [], [])).toBeNull());

test('the change of a finished match', () => {
  expect(calculateMatchPointChange({playerPoints: 1000, opponentPoints: 1200, won: true})).toBe(50);
  expect(calculateMatchPointChange({playerPoints: 1000, teammatePoints: 1200, opponentPoints: 1100, won: false})).toBe(
    -28,
  );
});

test.each([
  [1000, 1200, '+50 / −30'],
  [0, 1000, '+60 / 0'],
])('%i against %i reads %s', (points, opponent, text) => {
  const projection = projectElo(points, [], [opponent]);
  expect(projection && formatProjection(projection)).toBe(text);
});

test.each(scoreCases)('%s is won by %s', (score, winner, unfinished = []) => {
  const sets = score.split(' ').map(set => set.split('-').map(Number) as SetScore);
  expect(decideMatch(sets)).toMatchObject({winner: winner === 'D' ? null : winner, unfinished});
});

test('a decision tells its reason and the counts behind it', () => {
  expect(decideMatch([])).toMatchObject({winner: null, reason: 'level'});
  expect(decideMatch([[5, 3]])).toMatchObject({reason: 'games', bySets: false});
  expect(
    decideMatch([
      [6, 4],
      [0, 5],
    ]),
  ).toMatchObject({reason: 'overtaken', setsA: 1, setsB: 0, gamesA: 6, gamesB: 9});
  expect(
    decideMatch([
      [6, 4],
      [4, 6],
      [10, 8],
    ]),
  ).toMatchObject({reason: 'sets', bySets: true, setsA: 2, setsB: 1});
});
