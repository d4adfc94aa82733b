import type {TournamentBundle} from '@/tournaments/tournamentRecords';
import {owedMatches} from './owedMatches';

const bundle = (format: string, status: string) =>
  ({
    tournament: {format},
    entries: ['a', 'b', 'c', 'd'].map(id => ({id, status: id === 'd' ? 'waitlist' : 'confirmed'})),
    matches: [{status, entry_a: 'a', entry_b: 'b'}],
  }) as unknown as TournamentBundle;

test.each([
  ['league', 'played', {a: ['c'], b: ['c'], c: ['a', 'b']}],
  ['league', 'disputed', {a: ['b', 'c'], b: ['a', 'c'], c: ['a', 'b']}],
  ['knockout', 'pending', {a: ['b'], b: ['a']}],
  ['groups', 'played', {}],
])('%s with a match that is %s', (format, status, expected) => {
  const {first, opponentsOf} = owedMatches(bundle(format, status));
  const owed = first.map(entry => [entry.id, opponentsOf(entry).map(({id}) => id)]);
  expect(Object.fromEntries(owed)).toEqual(expected);
});
