import type {MatchResult} from '@/matches/matchRecords';
import {parseSets, playerStanding, shareDataFromResult, shortName} from './shareCardData';

const member = (full_name: string | null) => ({full_name, avatar_url: null}) as MatchResult['reporter'];
const result = (changed: Partial<MatchResult>) =>
  ({
    reporter_id: 'elif',
    partner_id: 'can',
    opponent_id: 'ada',
    opponent2_id: null,
    reporter: member('Elif Yıldız'),
    partner: null,
    opponent: member('Ada Er'),
    opponent2: null,
    format: 'Çiftler',
    score: '6-4 6-3',
    winner_id: 'can',
    changes: {elif: 12, ada: -9},
    reporter_change: 12,
    opponent_change: -9,
    unranked_ids: null,
    post: {match_date: '12.03.2027', match_time: '23:15', venue: 'Moda', format: 'Çiftler'},
    ...changed,
  }) as MatchResult;

test('a result becomes a card, also where something is missing', () => {
  expect(shareDataFromResult(result({}))).toEqual({
    label: 'ÇİFTLER',
    teamA: [
      {name: 'Elif Yıldız', avatar: null, change: 12, unranked: false},
      {name: 'Oyuncu', avatar: null, change: 12, unranked: false}, // without an entry of his own the team's change holds
    ],
    teamB: [{name: 'Ada Er', avatar: null, change: -9, unranked: false}],
    score: '6-4 6-3',
    winner: 'A',
    date: '12.03.2027 23:15–00:15',
    venue: 'Moda',
  });
  expect(shareDataFromResult(result({winner_id: null, post: null, format: 'Tekler'}))).toMatchObject({
    label: 'TEKLER',
    winner: 'D',
    date: '',
    venue: '',
  });
  const unranked = shareDataFromResult(result({unranked_ids: ['elif'], winner_id: 'ada'}));
  expect(unranked).toMatchObject({winner: 'B', teamA: [{change: 0, unranked: true}, {change: 12}]});
});

test.each([
  ['6-4 3-6 10-8', [[6, 4], [3, 6], [10, 8]]], // biome-ignore format: one case a line
  ['6 – 4', [[6, 4]]],
  ['6-4 7-6 (yarıda)', [[6, 4], [7, 6]]], // biome-ignore format: one case a line
  ['7-6(5)', [[7, 6]]],
  [null, []],
])('the sets of %j', (score, sets) => expect(parseSets(score)).toEqual(sets));

test.each([
  ['Elif', 'Elif'],
  ['  Elif   Su  Yıldız ', 'Elif Y.'],
  ['', ''],
])('%j is %j in short', (name, short) => expect(shortName(name)).toBe(short));

test('members with equal points share a place in their own district', () => {
  const players = [
    ['a', 'Kadıköy', 1300],
    ['b', 'Kadıköy', 1200],
    ['c', 'Kadıköy', 1100],
    ['me', 'Kadıköy', 1100],
    ['d', 'Şişli', 1900],
    ['e', '', 1000],
  ].map(([id, district, points]) => ({id, district, points}) as {id: string; district: string; points: number});
  expect(playerStanding(players, 'me')).toEqual({points: 1100, rank: 'Kadıköy #3'});
  expect(playerStanding(players, 'e')).toEqual({points: 1000, rank: null});
  expect(playerStanding(players, 'gone')).toEqual({points: null, rank: null});
  expect(playerStanding(players, null)).toEqual({points: null, rank: null});
});
