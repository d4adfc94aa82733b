import {compareRanking} from './compareRanking';
import {filterByScope, type Player, rankPlayers} from './players';
import {placesOver, rankChanges, weekAgoPoints} from './rankMovement';

const player = (id: string, points: number, more: Partial<Player> = {}) =>
  ({id, name: id, points, wins: 0, city: 'İstanbul', district: 'Kadıköy', isMe: false, ...more}) as Player;

test('points decide, then wins, then the Turkish alphabet', () => {
  const order = [player('Ümit', 1200, {wins: 14}), player('Cem', 1200), player('Çağla', 1200), player('Irmak', 1200)];
  expect(
    [...order, player('İpek', 1200)]
      .reverse()
      .sort(compareRanking)
      .map(({id}) => id),
  ).toEqual(['Ümit', 'Cem', 'Çağla', 'Irmak', 'İpek']);
});

test('a hidden member leaves a gap, the member stays in any case', () => {
  const players = rankPlayers([player('c', 1), player('b', 2, {isMe: true}), player('a', 3)], new Set(['a', 'b']));
  expect(players.map(({id, rank}) => `${id}${rank}`)).toEqual(['b2', 'c3']);
});

const istanbul = {city: 'İstanbul', district: 'Kadıköy'};
test.each([
  ['country', istanbul, ['a', 'b', 'c', 'd']],
  ['city', istanbul, ['a', 'b']],
  ['district', istanbul, ['a']],
  ['district', null, ['d']],
] as const)('in the %s of %j play %j', (scope, region, ids) => {
  const players = [
    player('a', 4),
    player('b', 3, {district: 'Şişli'}),
    player('c', 2, {city: 'İzmir'}),
    player('d', 1, {city: '', district: '', isMe: true}),
  ];
  expect(filterByScope(players, scope, region).map(({id}) => id)).toEqual(ids);
});

test('equal points share a place', () =>
  expect([1500, 1400, 1300].map(placesOver([1300, 1400, 1500, 1400]))).toEqual([1, 2, 4]));

test('the movement of a week', () => {
  const change = (user_id: string, points_before: number) => ({
    user_id,
    points_before,
    points_after: 0,
    created_at: '',
  });
  const weekAgo = weekAgoPoints([change('up', 1000), change('up', 1020), change('a', 1500), change('back', 1100)]);
  const players = [player('a', 1540), player('up', 1200), player('back', 1100), player('still', 1050)];
  expect([...rankChanges(players, weekAgo)]).toEqual([
    ['a', 0.5],
    ['up', 2],
    ['back', -1],
  ]);
});
