import {matchClock, matchDay} from '@/matches/matchTime';
import {projectElo} from '@/matches/projectElo';
import type {BoardTicket} from './BoardTicket';
import type {BoardPost, BoardResult, BoardVote, TournamentMatch} from './boardRows';
import {boardTickets} from './boardTickets';

const NOW = Date.parse('2026-11-05T16:00:00Z');
const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const NONE = {posts: [], votes: [], results: []};
const viewer = {
  me: 'me',
  points: 1200,
  now: NOW,
  noShowIds: new Set(['reported']),
  isHidden: (id: string) => id === 'hidden',
};
const row = (id: string, points = 1000) => ({id, full_name: `Üye ${id}`, avatar_url: null, points});

/** A listing of "owner" that starts in so many hours. */
function listing(hours: number, more: Partial<BoardPost> = {}): BoardPost {
  const start = NOW + hours * HOUR;
  const owner_id = more.owner_id ?? 'owner';
  const basics = {id: 'listing', owner_id, host_id: null, format: 'Tekler', status: 'open', pick_mode: 'first'};
  const rest = {venue: 'Moda', city: 'İstanbul', district: '', friendly: false, challenge_id: null, selected_ids: null};
  const when = {match_date: matchDay(start), match_time: matchClock(start), roster_confirmed_at: null};
  return {...basics, ...rest, ...when, owner: row(owner_id), ...more} as BoardPost;
}
const settled = (hours: number, more: Partial<BoardPost> = {}) =>
  listing(hours, {roster_confirmed_at: '2026-11-01', selected_ids: ['me'], ...more});

const vote = (voter_id: string, kind: 'join' | 'pass' = 'join', post_id = 'listing'): BoardVote => ({
  post_id,
  voter_id,
  vote: kind,
  side: null,
  created_at: '2026-11-01',
  voter: row(voter_id),
});

const result = (more: Partial<BoardResult> = {}) =>
  ({
    id: 'result',
    post_id: 'listing',
    reporter_id: 'owner',
    reporter: row('owner'),
    opponent_id: 'me',
    opponent: row('me'),
    format: 'Tekler',
    winner_id: 'me',
    score: '4-6 3-6',
    status: 'confirmed',
    created_at: new Date(NOW - DAY).toISOString(),
    changes: {owner: -30, me: 30},
    dispute_reason: null,
    post: {match_date: '04.11.2026', match_time: '18:00', venue: 'Moda', format: 'Tekler'},
    ...more,
  }) as BoardResult;

type Shown = Partial<Record<keyof BoardTicket, unknown>> | null;

const listingCases: [string, BoardPost, Shown][] = [
  ['takes players', listing(5), {stage: 'open', mine: false, canScore: false}],
  ['began without a roster', listing(0), null],
  ['was taken back', listing(5, {status: 'cancelled'}), null],
  ['of my own', listing(5, {owner_id: 'me'}), {mine: true, open: expect.objectContaining({owner: true, full: true})}],
  ['of somebody hidden', listing(5, {owner_id: 'hidden'}), null],
  ['that somebody hidden manages', listing(5, {host_id: 'hidden'}), null],
  ['that I manage for somebody hidden', listing(5, {owner_id: 'hidden', host_id: 'me'}), {stage: 'open'}],
  ['of others with somebody hidden', settled(5, {selected_ids: ['hidden']}), null],
  ['settled with somebody hidden', settled(5, {owner_id: 'hidden'}), {stage: 'upcoming'}],
  ['settled', settled(5), {stage: 'upcoming', mine: true, canScore: false, canAddPhoto: true}],
  ['under way', settled(-0.9), {stage: 'playing', outcome: undefined, canScore: true}],
  ['over', settled(-1), {stage: 'played', outcome: 'awaiting', canScore: true}],
  ['at its last minute', settled(-72.98), {outcome: 'awaiting', canScore: true}],
  ['that nobody scored', settled(-73), {outcome: 'expired', canScore: false}],
  ['of others', settled(-2, {selected_ids: ['x']}), {mine: false, canScore: false, canAddPhoto: false}],
  ['that I only host', settled(-2, {selected_ids: ['x'], host_id: 'me'}), {mine: true, canScore: false}],
  [
    'of friends',
    settled(-2, {friendly: true}),
    {stage: 'played', outcome: undefined, canScore: false, teamA: [{person: expect.anything()}]},
  ],
  [
    'not played, as another player says',
    settled(-0.5, {status: 'not_played', not_played_reason: 'Sakatlık'}),
    {stage: 'played', outcome: 'not_played', note: 'Sakatlık', canScore: true},
  ],
  ['not played, long ago', settled(-73, {status: 'not_played', not_played_reason: 'Diğer'}), {canScore: false}],
  ['won without play', settled(-2, {status: 'not_played', not_played_reason: 'Rakip gelmedi'}), {canScore: false}],
  ['ended by an operator', settled(-2, {status: 'not_played', not_played_reason: 'Yönetici iptal etti'}), null],
  ['that I am said to have missed', settled(-2, {id: 'reported', status: 'not_played'}), {noShowMe: true}],
  ['without a date', settled(0, {match_date: ''}), {stage: 'played', outcome: 'expired'}],
];

test.each(listingCases)('a match %s', (_, post, expected) => {
  const [ticket] = boardTickets({...NONE, posts: [post], votes: [vote('x')]}, NONE, [], viewer);
  if (expected) expect(ticket).toMatchObject(expected);
  else expect(ticket).toBeUndefined();
});

test('only the owner of a challenge wins more than usual', () => {
  const [ticket] = boardTickets({...NONE, posts: [settled(5, {challenge_id: 'c'})]}, NONE, [], viewer);
  const [owner, mine] = [projectElo(1000, [], [1200]), projectElo(1200, [], [1000])];
  expect(ticket?.teamA[0]).toMatchObject({win: (owner?.win ?? 0) + 10, loss: owner?.loss, draw: owner?.draw});
  expect(ticket?.teamB[0]).toMatchObject({win: mine?.win, loss: mine?.loss, person: {points: 1200, me: true}});
});

test('a vote that was withdrawn does not come back from the older list', () => {
  const board = {...NONE, posts: [listing(5)], votes: [vote('me'), vote('x', 'pass')]};
  const own = {...NONE, posts: [listing(5)], votes: [vote('x', 'pass')]};
  const [ticket] = boardTickets(board, own, [], viewer);
  expect(ticket).toMatchObject({mine: false, teamB: [], passers: [{id: 'x'}]});
});

const resultCases: [string, Partial<BoardResult>, Shown][] = [
  ['that I won', {}, {won: true, aWon: false, canObject: true, teamB: [{change: 30}]}],
  ['that I lost', {winner_id: 'owner'}, {won: false, aWon: true}],
  ['without a winner', {winner_id: null}, {won: null, draw: true, aWon: false}],
  ['of others', {opponent_id: 'x'}, {won: null, mine: false, canObject: false}],
  ['beyond the pair limit', {unranked_ids: ['me']}, {teamA: [{change: -30}], teamB: [{change: 0, unranked: true}]}],
  [
    'under objection',
    {status: 'disputed', dispute_reason: 'Skor yanlış'},
    {outcome: 'disputed', note: 'Skor yanlış', canObject: false, won: true, teamA: [{person: expect.anything()}]},
  ],
  ['that an operator decided', {dispute_reason: ''}, {canObject: false}],
  ['of three days ago', {created_at: new Date(NOW - 3 * DAY).toISOString()}, {canObject: false}],
];

test.each(resultCases)('a result %s stands in place of its listing', (_, more, expected) => {
  const tickets = boardTickets({...NONE, posts: [settled(-26)], results: [result(more)]}, NONE, [], viewer);
  expect(tickets).toMatchObject([{key: 'r-result', postId: 'listing', ...expected}]);
});

test('a result that waits for the other side changes nothing yet', () => {
  const board = {...NONE, posts: [settled(-26)], results: [result({status: 'pending'})]};
  expect(boardTickets(board, NONE, [], viewer)).toMatchObject([{key: 'listing', outcome: 'awaiting'}]);
});

const entry = (player: string, partner?: string) => ({player: row(player), partner: partner ? row(partner) : null});
const tournamentCases: [string, Partial<TournamentMatch>, Shown][] = [
  ['is ahead', {scheduled_at: later(3)}, {stage: 'upcoming', canScore: false, venue: 'Güz Kupası'}],
  ['waits for its score however long', {scheduled_at: later(-900)}, {outcome: 'awaiting', canScore: true}],
  ['has no hour yet', {}, null],
  ['has one side only', {scheduled_at: later(3), b: null}, null],
  [
    'was played',
    {status: 'played', played_at: later(-2), winner_entry: 'a', score: '6-4 6-4', changes: {me: 20}},
    {outcome: 'confirmed', won: true, aWon: true, score: '6-4 6-4', teamA: [{change: 20}], teamB: [{change: 0}]},
  ],
  [
    'was won without play',
    {status: 'walkover', played_at: later(-2), winner_entry: 'b', score: '6-0 6-0'},
    {note: 'Hükmen', score: null, won: false, draw: false},
  ],
  ['is disputed', {status: 'disputed', played_at: later(-2), winner_entry: 'a'}, {outcome: 'disputed', won: null}],
  ['has a pair on one side', {scheduled_at: later(3), b: entry('x', 'y')}, {format: 'Çiftler'}],
];

function later(hours: number) {
  return new Date(NOW + hours * HOUR).toISOString();
}

test.each(tournamentCases)('a match of a tournament %s', (_, more, expected) => {
  const tournament = {tournament_id: 'cup', tournament: {title: 'Güz Kupası'}, entry_a: 'a', entry_b: 'b'};
  const open = {status: 'pending', scheduled_at: null, played_at: null, winner_entry: null, score: null, changes: null};
  const match = {id: 'm', stage: 'group', venue: null, a: entry('me'), b: entry('x'), ...tournament, ...open, ...more};
  const tickets = boardTickets(NONE, NONE, [match], viewer);
  expect(tickets).toMatchObject(expected ? [{key: 't-m', postId: 't-m', mine: true, ...expected}] : []);
});
