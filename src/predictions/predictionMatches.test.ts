import type {MatchPost, MatchVote} from '@/matches/matchRecords';
import {placeLine, predictableMatches, teamsOf, timeLeft} from './predictionMatches';

const NOW = Date.parse('2027-03-01T12:00:00Z');
const post = (changed: Partial<MatchPost> = {}) =>
  ({
    id: 'match',
    owner_id: 'owner',
    owner: {full_name: 'Elif', points: 1200},
    status: 'open',
    roster_confirmed_at: '2027-03-01',
    expires_at: new Date(NOW + 3_600_000).toISOString(),
    format: 'Çiftler',
    selected_ids: ['a', 'b', 'c'],
    ...changed,
  }) as MatchPost;
const joins = (...voters: [id: string, side: 'A' | 'B' | null][]) =>
  voters.map(
    ([voter_id, side], order) =>
      ({
        post_id: 'match',
        voter_id,
        vote: 'join',
        side,
        created_at: String(order),
        voter: {full_name: voter_id, points: 1000},
      }) as MatchVote,
  );
const ids = ({teamA, teamB}: ReturnType<typeof teamsOf>) => [teamA, teamB].map(team => team.map(({id}) => id).join());

test.each([
  ['as their votes say', post(), joins(['a', 'B'], ['b', 'A'], ['c', 'B']), ['owner,b', 'a,c']],
  ['B first without a side', post(), joins(['a', null], ['b', null], ['c', null]), ['owner,c', 'a,b']],
  ['where there is room without a vote', post(), joins(['b', 'B']), ['owner,c', 'b,a']],
  ['one a side in singles', post({format: 'Tekler', selected_ids: ['a']}), [], ['owner', 'a']],
  [
    'without who joined and was not picked',
    post(),
    joins(['x', 'A'], ['a', 'A'], ['b', 'B'], ['c', 'B']),
    ['owner,a', 'b,c'],
  ],
])('players stand %s', (_, listing, votes, expected) => expect(ids(teamsOf(listing, votes))).toEqual(expected));

test('a player whose profile is unknown still stands there', () =>
  expect(teamsOf(post({format: 'Tekler', selected_ids: ['a']}), []).teamB).toEqual([
    {id: 'a', name: 'Oyuncu', avatar: null, points: null},
  ]));

test('the next twelve settled matches can be predicted', () => {
  const at = (hours: number) => new Date(NOW + hours * 3_600_000).toISOString();
  const many = Array.from({length: 13}, (_, place) => post({id: String(place), expires_at: at(20 - place)}));
  const others = [
    post({id: 'begun', expires_at: at(0)}),
    post({id: 'cancelled', status: 'cancelled'}),
    post({id: 'open', roster_confirmed_at: null}),
    post({id: 'broken', expires_at: ''}),
    post({id: 'with somebody hidden', selected_ids: ['a', 'b', 'hidden']}),
  ];
  const found = predictableMatches([...others, ...many], [], NOW, id => id === 'hidden').map(match => match.post.id);
  expect(found).toEqual(
    many
      .map(({id}) => id)
      .reverse()
      .slice(0, 12),
  );
});

test.each([
  [24 * 60, '1 gün 0 sa'],
  [60, '1 sa 0 dk'],
  [59, '59 dk'],
  [0.5, '0 dk'],
  [-5, '0 dk'],
])('%d minutes are %j', (minutes, text) => expect(timeLeft(minutes * 60_000)).toBe(text));

test.each([
  ['Kalamış (KAPALI kort)', 'Pzt 19:00 · Kadıköy · Kapalı kort'],
  ['Moda (Açık kort)', 'Pzt 19:00 · Kadıköy · Açık kort'],
  ['Açık ve kapalı', 'Pzt 19:00 · Kadıköy · Kapalı kort'],
  ['Moda', 'Pzt 19:00 · Kadıköy'],
])('a match at %j reads %j', (venue, line) =>
  expect(placeLine(post({venue, match_date: '01.03.2027', match_time: '19:00', district: 'Kadıköy'}))).toBe(line),
);
