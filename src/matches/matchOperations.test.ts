import {matchOperations} from './matchOperations';

// A backend that answers each write with the next of these failures, and then accepts.
const mockFailures: {code: string; message: string}[] = [];
const mockWritten: Record<string, unknown>[] = [];
let mockStored: Record<string, unknown> = {};
jest.mock('@/backend/client', () => {
  const write = async (row: Record<string, unknown>) => {
    mockWritten.push(row);
    return {data: null, error: mockFailures.shift() ?? null};
  };
  const found = (data: object | null) => ({neq: () => found(data), maybeSingle: async () => ({data, error: null})});
  const select = () => ({
    match: (row: object) =>
      found(Object.entries(row).every(([name, value]) => mockStored[name] === value) ? row : null),
    in: async () => ({data: null}),
  });
  return {supabase: {from: () => ({insert: write, upsert: write, select})}};
});

const ME = 'me';
const operations = matchOperations(ME);
const choices = {court_fee: 'host', pick_mode: 'manual', confirm_hours: 24} as const;
const basics = {format: 'Tekler', venue: 'Moda Kortları', match_date: '05.11.2026', match_time: '19:00'} as const;
const listing = {...basics, ...choices, city: 'İstanbul', district: 'Kadıköy', expires_at: ''};

beforeEach(() => {
  mockFailures.length = 0;
  mockWritten.length = 0;
  mockStored = {};
});

const UNKNOWN = {code: 'PGRST204', message: `Could not find the 'pick_mode' column of 'match_posts'`};
const VIOLATED = {code: '23514', message: 'violates check constraint "match_posts_pick_mode_check"'};
test.each([
  ['an older backend takes the listing without the newer choices', [UNKNOWN], 2, null],
  ['choices that the backend refuses are never left out', [VIOLATED], 1, 'İlan oluşturulamadı.'],
  [
    'nor those that break one of its rules',
    [{code: 'P0001', message: 'Maça 13 saatten az kaldı.'}],
    1,
    'Maça 13 saatten az kaldı.',
  ],
])('%s', async (_, failures, writes, error) => {
  mockFailures.push(...failures);
  expect(await operations.createPost(listing)).toMatchObject({error});
  expect(mockWritten).toHaveLength(writes);
  expect(mockWritten[0]).toMatchObject({owner_id: ME, ...choices});
  if (mockWritten[1]) expect(Object.keys(mockWritten[1])).not.toEqual(expect.arrayContaining(['pick_mode']));
});

const report = {postId: 'p', opponentId: 'o', opponent2Id: 'o2', partnerId: 'p2', iWon: false, score: '  '};
test.each([
  ['Tekler', {format: 'Tekler', partner_id: null, opponent2_id: null}],
  ['Çiftler', {format: 'Çiftler', partner_id: 'p2', opponent2_id: 'o2'}],
  ['Karma çiftler', {format: 'Çiftler', partner_id: 'p2', opponent2_id: 'o2'}],
])('the players of a result in %s', async (format, players) => {
  await operations.reportResult({...report, format});
  expect(mockWritten).toEqual([
    {post_id: 'p', reporter_id: ME, opponent_id: 'o', winner_id: 'o', score: null, ...players},
  ]);
});

const LOST = {code: '', message: 'Failed to fetch'};
const SETTLED = {code: 'P0001', message: 'Bu maçın kadrosu kesinleşti.'};
test.each([
  ['whose answer got lost is sent once more', 'B', [LOST], {}, null],
  ['that filled the roster stands there', 'B', [LOST, SETTLED], {side: 'B'}, null],
  ['for either side has got one by then', 'any', [LOST, SETTLED], {side: 'A'}, null],
  ['for the other side came too late', 'B', [SETTLED], {side: 'A'}, SETTLED.message],
] as const)('a join %s', async (_, side, failures, stored, error) => {
  mockFailures.push(...failures);
  mockStored = {post_id: 'p', voter_id: ME, vote: 'join', ...stored};
  expect(await operations.vote('p', 'join', side)).toEqual({error});
});
