import {allocateCourt, pickedPlayerIds} from './allocateCourt';

/** "ada:A" joins for side A, "ada" for either; in this order. */
const joins = (...joiners: string[]) =>
  joiners.map((joiner, index) => {
    const [voter_id = '', side = null] = joiner.split(':') as [string, ('A' | 'B')?];
    return {post_id: 'm', voter_id, vote: 'join' as const, side, created_at: `2026-11-01T10:0${index}:00+00:00`};
  });

test.each([
  ['Tekler', ['ada', 'can'], [], ['ada'], ['can']],
  ['Tekler', ['ada:A', 'can:B'], [], ['can'], ['ada']],
  ['Çiftler', ['ada', 'can', 'ece', 'ali'], ['ece'], ['ada', 'can'], ['ali']],
  ['Karma çiftler', ['ada:A', 'can:A', 'ece'], ['ada'], ['ece'], ['can']],
] as const)('in %s %j get their places', (format, joiners, teamA, teamB, reserves) => {
  const votes = joins(...joiners).reverse(); // the backend lists votes in any order
  expect(allocateCourt({id: 'm', format}, votes)).toEqual({teamA, teamB, reserves});
});

const listing = {id: 'm', format: 'Tekler', pick_mode: 'first', selected_ids: null, roster_confirmed_at: null} as const;
test.each([
  ['who has a place', {}, ['ada']],
  [
    "the owner's pick, as far as they still want to play",
    {pick_mode: 'manual', selected_ids: ['can', 'gone']},
    ['can'],
  ],
  ['the settled roster', {selected_ids: ['gone'], roster_confirmed_at: '2026-11-02'}, ['gone']],
] as const)('the players are %s', (_, columns, players) =>
  expect(pickedPlayerIds({...listing, ...columns} as never, joins('ada', 'can'))).toEqual(players),
);
