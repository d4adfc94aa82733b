import {curveOf} from './ratingCurve';

/** Moves of matches named by a letter: "a +20" */
function curve(moves: string, today?: number) {
  let points = 1000;
  const rows = moves.split(', ').map((move, place) => {
    const [match_id = '', change] = move.split(' ');
    const before = points;
    points += Number(change);
    return {match_id, points_before: before, points_after: points, created_at: `2027-01-01T00:00:${10 + place}Z`};
  });
  const {points: shown, matches} = curveOf(rows, today ?? points);
  return [matches, ...shown.map(point => point.points)];
}

test.each<[string, string, number | undefined, number[]]>([
  ['two matches', 'a +20, b -5', undefined, [2, 1000, 1020, 1015]],
  ['an objection that is still open', 'a +20, b +30, a -20', undefined, [1, 1000, 1030]],
  ['a result that was turned', 'a +20, b +30, a -20, a -15', undefined, [2, 1000, 985, 1015]],
  ['points that came otherwise', 'a +20', 1023, [1, 1000, 1020, 1023]],
  ['a match that was taken back for good', 'a +20, a -20', undefined, [0]],
])('the curve of %s', (_, moves, today, expected) => expect(curve(moves, today)).toEqual(expected));
