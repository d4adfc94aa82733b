import {rosterTeams} from './rosterTeams';

// Who wants to play, in the order in which they asked: "2B" is member 2 for side B, "3" is member 3 for either side. The owner
// is "o". Expected are both teams and who waits for side A, side B and either.
const cases: [string, {format?: string; manual?: boolean; selected?: string; settled?: boolean}, string, string][] = [
  ['nobody yet', {}, '', 'o | '],
  ['singles: the first has the place', {}, '1 2A 3B 4', 'o | 1 | 2 | 3 | 4'],
  ['doubles fill side B first', {format: 'Çiftler'}, '1 2 3 4', 'o 3 | 1 2 |  |  | 4'],
  ['nobody is moved to a side they did not ask for', {format: 'Çiftler'}, '1B 2B 3B 4A 5A', 'o 4 | 1 2 | 5 | 3 | '],
  ['the owner picks: all wait', {format: 'Çiftler', manual: true}, '1 2B', 'o |  |  | 2 | 1'],
  ['the owner has picked one', {format: 'Çiftler', manual: true, selected: '2'}, '1 2B', 'o | 2 |  |  | 1'],
  ['settled: nobody waits', {format: 'Çiftler', selected: '3 1 2', settled: true}, '1B 2B 3A 4', 'o 3 | 1 2'],
  ['settled: who has no vote still plays', {selected: '7', settled: true}, '', 'o | 7'],
  ['settled: both want side B', {format: 'Çiftler', selected: '1 2 3', settled: true}, '1B 2B 3B', 'o 3 | 1 2'],
  ['a vote of the owner counts for nothing', {}, 'o 1', 'o | 1'],
];

test.each(cases)('%s', (_, {format = 'Tekler', manual, selected, settled}, wishes, expected) => {
  const listing = {
    id: 'listing',
    owner_id: 'o',
    format: format as 'Tekler',
    pick_mode: manual ? ('manual' as const) : ('first' as const),
    selected_ids: selected?.split(' ') ?? null,
    roster_confirmed_at: settled ? '2026-11-01' : null,
  };
  const votes = wishes.split(' ').flatMap((wish, place) => ({
    post_id: 'listing',
    voter_id: wish.slice(0, 1),
    vote: 'join' as const,
    side: (wish.slice(1) || null) as 'A' | 'B' | null,
    created_at: `2026-10-0${place + 1}`,
  }));
  const others = votes.map(vote => ({...vote, post_id: 'another', voter_id: 'x'}));
  const passed = {...votes[0], post_id: 'listing', voter_id: 'p', vote: 'pass' as const, side: null, created_at: ''};
  const {teamA, teamB, reservesA, reservesB, reservesAny} = rosterTeams(listing, [
    ...others,
    ...(wishes ? votes.toReversed() : []),
    passed,
  ]);
  const waiting = [reservesA, reservesB, reservesAny];
  const shown = [teamA, teamB, ...(waiting.some(list => list.length) ? waiting : [])];
  expect(shown.map(ids => ids.join(' ')).join(' | ')).toBe(expected);
});
