import type {MatchVote} from '@/matches/matchRecords';
import {drawLineup, drawOnce, revealSteps} from './drawLineup';
import {
  EMPTY_LINEUP,
  joinersOf,
  type LineupJoiner,
  letOwnerPlay,
  type PairLimit,
  pairWarning,
  place,
  slotsOf,
  stakesOf,
  swap,
  teamsOf,
} from './lineup';

const joiner = (id: string, want: LineupJoiner['want'] = null): LineupJoiner => ({
  id,
  want,
  name: id,
  avatar: null,
  points: 1000,
  rank: null,
});
const owner = {id: 'me', points: 1200};

test('a piece has one place; on a taken one it sends the other back, and two pieces change places', () => {
  const both = place(place(EMPTY_LINEUP, 'a', 'B1'), 'b', 'B2');
  expect(place(both, 'a', 'B2').placed).toEqual({B2: 'a'});
  expect(swap(both, 'B1', 'B2').placed).toEqual({B1: 'b', B2: 'a'});
  expect(swap(both, 'B1', 'A1').placed).toEqual({A1: 'a', B2: 'b'});
  const withoutOwner = place(letOwnerPlay(both, false), 'c', 'A0');
  expect(letOwnerPlay(withoutOwner, true)).toMatchObject({ownerPlays: true, placed: {B1: 'a', B2: 'b'}});
});

test('joiners stand in the order in which they came, ranked in the listing’s district', () => {
  const vote = (voter_id: string, created_at: string, more = {}) =>
    ({
      post_id: 'p',
      voter_id,
      vote: 'join',
      side: null,
      created_at,
      voter: {full_name: voter_id, points: 1100},
      ...more,
    }) as MatchVote;
  const player = (id: string, points: number, district = 'Moda') => ({id, points, district, city: 'İstanbul'});
  const listing = {id: 'p', owner_id: 'me', city: 'İstanbul', district: 'Moda'};
  const votes = [
    vote('b', '2'),
    vote('a', '1'),
    vote('me', '0'),
    vote('x', '0', {vote: 'pass'}),
    vote('y', '0', {post_id: 'q'}),
  ];
  const players = [player('c', 1300), player('a', 1050), player('b', 1100, 'Pendik')];
  expect(joinersOf(listing, votes, players).map(({id, rank}) => [id, rank])).toEqual([
    ['a', 2],
    ['b', null],
  ]);
});

const pair = (a: string, b: string, rakip: number, takim = 0): PairLimit => ({a, b, rakip, takim});
test.each<[string, PairLimit[], string | null]>([
  ['met three times', [pair('b', 'me', 3)], null],
  ['met four times', [pair('b', 'me', 4)], 'me ile b son 30 günde 4 puanlı maçta rakip oldu.'],
  ['rivals of old in one team', [pair('me', 'a', 4)], null],
  ['partners four times', [pair('c', 'b', 0, 4)], 'b ile c son 30 günde 4 puanlı maçta aynı takımda oynadı.'],
  ['both', [pair('me', 'a', 0, 9), pair('a', 'c', 5)], 'a ile c son 30 günde 4 puanlı maçta rakip oldu.'],
])('%s', (_name, limits, warning) => {
  const teams = {A: [{id: 'me'}, {id: 'a'}], B: [{id: 'b'}, {id: 'c'}]};
  expect(pairWarning(teams, limits, String)).toBe(warning);
});

test('what is at stake counts with the players who are there and with equals where nobody is', () => {
  const joiners = [joiner('a'), joiner('b')];
  const teams = teamsOf(place(EMPTY_LINEUP, 'a', 'B1'), slotsOf(true, true), joiners, owner);
  expect(teams).toMatchObject({A: [owner], B: [{id: 'a'}]});
  const stakes = (id: string, points: number, side: 'A' | 'B', doubles = true, ranked = true) => {
    const {win, loss} = stakesOf({id, points}, side, teams, doubles, ranked);
    return [win, loss];
  };
  expect(stakes('me', 1200, 'A')).toEqual([22, -38]);
  expect(stakes('me', 1200, 'A', false)).toEqual([30, -50]);
  expect(stakesOf({id: 'a', points: 1000}, 'B', {A: [], B: []}, true, true)).toMatchObject({win: 30, loss: -30});
  expect(stakes('me', 1200, 'A', true, false)).toEqual([0, 0]);
});

describe('the draw', () => {
  const doubles = slotsOf(true, true);

  test('gives every joiner the same chance of every place', () => {
    let seed = 7;
    const random = () => {
      seed = (seed * 48_271) % 2_147_483_647;
      return seed / 2_147_483_647;
    };
    const joiners = ['a', 'b', 'c', 'd'].map(id => joiner(id));
    const counts: Record<string, number> = {};
    for (let game = 0; game < 12_000; game++) {
      for (const [slot, id] of Object.entries(drawOnce(doubles, joiners, random))) {
        counts[slot + id] = (counts[slot + id] ?? 0) + 1;
      }
    }
    expect(Object.keys(counts)).toHaveLength(12);
    for (const count of Object.values(counts)) expect(Math.abs(count / 3000 - 1)).toBeLessThan(0.07);
  });

  test('keeps to the teams that joiners asked for, as far as there is room', () => {
    const joiners = [joiner('b1', 'B'), joiner('any'), joiner('b2', 'B'), joiner('a', 'A')];
    for (let game = 0; game < 20; game++) {
      expect(drawOnce(doubles, joiners)).toMatchObject({A1: 'a', B1: expect.stringMatching(/^b/)});
      expect(drawOnce(['B1'], [joiner('a', 'A'), joiner('any')])).toEqual({B1: 'any'});
    }
    expect(Object.values(drawOnce(doubles, [joiner('x', 'B'), joiner('y', 'B'), joiner('z', 'B')]))).toHaveLength(3);
  });

  test('is repeated while players have met too often, at most 30 times', () => {
    const draws = (limits: PairLimit[]) => {
      const random = jest.fn(() => 0.9);
      drawLineup(['B1'], [joiner('a'), joiner('b')], {owner: 'me', limits}, random);
      return random.mock.calls.length; // one for each shuffle of two
    };
    expect([draws([]), draws([pair('b', 'me', 4), pair('a', 'me', 4)])]).toEqual([1, 31]);
  });

  test.each([
    [slotsOf(false, true), [961], 1641],
    [slotsOf(true, false), [961, 2276, 3839, 5674], 6354],
  ])('is revealed at %j: players land after %j ms, and it is over after %i', (slots, landings, end) => {
    const steps = revealSteps(slots, 5);
    expect(steps.flatMap(step => ('land' in step ? [step.at] : []))).toEqual(landings);
    expect(steps.at(-1)).toEqual({at: end, over: true});
    expect(steps.map(({at}) => at)).toEqual(steps.map(({at}) => at).sort((a, b) => a - b));
  });
});
