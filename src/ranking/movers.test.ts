import type {Player} from '@/matches/players';
import {moversOf, shortName} from './movers';

test('the ticker names who moved most, in the order of the ranking among equals', () => {
  const ranking = ['a', 'b', 'c', 'd'].map(id => ({id}) as Player);
  const changes = new Map([
    ['b', 0.5],
    ['c', -3],
    ['d', 3],
  ]);
  expect(moversOf(ranking, changes).map(({player}) => player.id)).toEqual(['c', 'd', 'b']);
});

test.each([
  ['  Mehmet  Ali Yılmaz', 'Mehmet Ali Y.'],
  ['Ayşe', 'Ayşe'],
  [null, ''],
])('%j is %j for short', (name, short) => expect(shortName(name)).toBe(short));
