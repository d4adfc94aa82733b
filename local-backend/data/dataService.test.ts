import {createClient} from '@supabase/supabase-js';
import pg from 'pg';
import WebSocket from 'ws';
import {AYSE, BORA} from '../../supabase/tests/members';
import {backend, tokenOf} from '../testClient';

const clientOf = (member?: string) =>
  createClient(backend.url, backend.publishableKey, {
    accessToken: member ? async () => tokenOf(member) : undefined,
    realtime: {transport: WebSocket as never},
  });
const db = clientOf(AYSE);
const schema = new pg.Client(backend.database);

beforeAll(async () => {
  await schema.connect();
  await schema.query(`
    create table test_clubs (
      id int primary key, name text not null unique, tags text[], details jsonb, fee numeric(6, 2), visits bigint,
      founded timestamptz
    );
    create table test_courts (
      id int primary key, name text check (name <> ''),
      club_id int constraint test_courts_club_id_fkey references test_clubs,
      rival_id int constraint test_courts_rival_id_fkey references test_clubs
    );
    create index on test_courts (club_id);
    create index on test_courts (rival_id);
    create table test_guests (
      court_id int references test_courts, member uuid default auth.uid(), stars int default 1,
      primary key (court_id, member)
    );
    create index on test_guests (member);
    alter table test_clubs enable row level security;
    alter table test_courts enable row level security;
    alter table test_guests enable row level security;
    create policy "everyone" on test_clubs to authenticated using (true);
    create policy "everyone" on test_courts to authenticated using (true);
    create policy "own" on test_guests to authenticated using (member = (select auth.uid()));
    grant select, insert, update, delete on test_clubs, test_courts, test_guests to authenticated;

    create function test_sum(a int, b int default 10) returns int language sql as 'select a + b';
    create function test_club(p_id int) returns test_clubs language sql as 'select * from test_clubs where id = p_id';
    create function test_all_clubs() returns setof test_clubs language sql as 'select * from test_clubs';
    create function test_numbers(upto int) returns setof int language sql as 'select generate_series(1, upto)';
    create function test_pairs() returns table (a int) language sql as 'values (1), (2)';
    create function test_report(p jsonb, tags text[]) returns json
      language sql as 'select json_build_object(''venue'', p -> ''venue'', ''tags'', tags)';
    create function test_badge(club test_clubs) returns text language sql as 'select ''#'' || club.id';
    create function test_refuse() returns void language plpgsql as 'begin raise exception ''Kort dolu.''; end';
    create function test_nothing() returns void language sql as '';
    grant execute on function test_badge, test_sum, test_club, test_all_clubs, test_numbers, test_pairs, test_report, test_refuse,
      test_nothing to authenticated;

    insert into test_clubs values
      (1, 'Ada', '{clay,indoor}', '{"town": "Muğla", "days": [1, 5]}', 12.5, 9007199254740991, '2020-01-02 03:04:05+00'),
      (2, 'Bağ, (Yeni)', '{hard}', '{"town": "İzmir"}', null, 2, null),
      (3, 'Çınar', null, null, 7, null, null);
    insert into test_courts values (1, 'A1', 1, 2), (2, 'A2', 1, null), (3, 'B1', 2, 1), (4, null, null, 3);
    insert into test_guests values (1, '${AYSE}', 5), (1, '${BORA}', 4), (3, '${BORA}', 3);
  `);
});

afterAll(async () => {
  await schema.query(`
    drop function test_badge, test_sum, test_club, test_all_clubs, test_numbers, test_pairs, test_report, test_refuse, test_nothing;
    drop table test_guests, test_courts, test_clubs`);
  await schema.end();
});

const clubs = () => db.from('test_clubs');
const courts = () => db.from('test_courts');
const ids = (...values: number[]) => values.map(id => ({id}));

type Ask = () => PromiseLike<{data: unknown; error: unknown; count?: number | null; status: number}>;

test.each<[string, Ask, unknown]>([
  [
    'every column in its own type',
    () => clubs().select().eq('id', 1).single(),
    {
      id: 1,
      name: 'Ada',
      tags: ['clay', 'indoor'],
      details: {town: 'Muğla', days: [1, 5]},
      fee: 12.5,
      visits: Number.MAX_SAFE_INTEGER,
      founded: '2020-01-02T03:04:05+00:00',
    },
  ],
  [
    'renamed and cast columns, and places inside JSON',
    () => clubs().select('club:name, id::text, details->>town, day:details->days->1').eq('id', 1),
    [{club: 'Ada', id: '1', town: 'Muğla', day: 5}],
  ],
  ['a row that may be missing', () => clubs().select().eq('id', 9).maybeSingle(), null],
  ['comparisons', () => clubs().select('id').gte('id', 2).lt('id', 3).neq('name', 'x'), ids(2)],
  ['a value with every reserved character', () => clubs().select('id').in('name', ['Bağ, (Yeni)', 'x']), ids(2)],
  ['an empty list', () => clubs().select('id').in('id', []), []],
  ['patterns', () => clubs().select('id').ilike('name', '%A%').not('name', 'like', 'A%').order('id'), ids(2, 3)],
  ['null and its opposite', () => clubs().select('id').is('tags', null).not('fee', 'is', null), ids(3)],
  ['lists that contain', () => clubs().select('id').contains('tags', ['clay']), ids(1)],
  ['lists that overlap', () => clubs().select('id').overlaps('tags', ['clay', 'hard']).order('id'), ids(1, 2)],
  ['JSON that contains', () => clubs().select('id').contains('details', {town: 'İzmir'}), ids(2)],
  [
    'nested conditions',
    () => clubs().select('id').or('and(id.gt.1,name.eq."Bağ, (Yeni)"),not.or(id.in.(1,2), fee.is.null)').order('id'),
    ids(2, 3),
  ],
  [
    'several orders with empty values last',
    () => courts().select('id').order('club_id', {ascending: false, nullsFirst: false}).order('id', {ascending: false}),
    ids(3, 2, 1, 4),
  ],
  ['a range', () => courts().select('id').order('id').range(1, 2), ids(2, 3)],
  [
    'one related row through a named key, and nothing where there is none',
    () => courts().select('id, rival:test_clubs!test_courts_rival_id_fkey(name)').lte('id', 2).order('id'),
    [
      {id: 1, rival: {name: 'Bağ, (Yeni)'}},
      {id: 2, rival: null},
    ],
  ],
  [
    'many related rows, nested, with their own filter, order and limit',
    () =>
      clubs()
        .select('id, courts:test_courts!test_courts_club_id_fkey(id, test_guests(stars))')
        .lte('id', 2)
        .gt('courts.id', 1)
        .order('id')
        .order('id', {referencedTable: 'courts', ascending: false})
        .limit(1, {referencedTable: 'courts'}),
    [
      {id: 1, courts: [{id: 2, test_guests: []}]},
      {id: 2, courts: [{id: 3, test_guests: []}]}, // Bora's visit is hidden from Ayşe
    ],
  ],
  [
    'the number of related rows',
    () => clubs().select('id, courts:test_courts!club_id(count)').order('id'),
    [
      {id: 1, courts: [{count: 2}]},
      {id: 2, courts: [{count: 1}]},
      {id: 3, courts: [{count: 0}]},
    ],
  ],
  [
    'only rows with a related one that matches',
    () =>
      courts().select('id, club:test_clubs!test_courts_club_id_fkey!inner(name)').eq('club.name', 'Ada').eq('id', 2),
    [{id: 2, club: {name: 'Ada'}}],
  ],
  [
    'what a procedure works out of each row',
    () => clubs().select('id, test_badge').eq('test_badge', '#2'),
    [{id: 2, test_badge: '#2'}],
  ],
  ['a procedure with a default', () => db.rpc('test_sum', {a: 1}), 11],
  ['a procedure called by a read', () => db.rpc('test_sum', {a: 1, b: 2}, {get: true}), 3],
  [
    'a procedure that answers an object',
    () => db.rpc('test_club', {p_id: 3}).select('id, name'),
    {id: 3, name: 'Çınar'},
  ],
  [
    'a procedure that answers rows, filtered and with related ones',
    () => db.rpc('test_all_clubs').select('id, test_courts!club_id(id)').gt('id', 1).order('id').limit(1).single(),
    {id: 2, test_courts: [{id: 3}]},
  ],
  ['a procedure that answers values', () => db.rpc('test_numbers', {upto: 3}), [1, 2, 3]],
  ['a procedure that answers rows of one column', () => db.rpc('test_pairs'), [{a: 1}, {a: 2}]],
  [
    'a procedure that takes and answers JSON',
    () => db.rpc('test_report', {p: {venue: 'Çınar'}, tags: ['a', 'b,c']}),
    {venue: 'Çınar', tags: ['a', 'b,c']},
  ],
  ['a procedure that answers nothing', () => db.rpc('test_nothing'), null],
])('reads %s', async (_, ask, expected) => {
  const {data, error} = await ask();
  expect(error ?? data).toEqual(expected);
});

test('counts all that match beside a page, and without any rows', async () => {
  const page = await courts().select('id', {count: 'exact'}).order('id').limit(1);
  expect(page).toMatchObject({data: ids(1), count: 4});
  const joined = courts().select('club:test_clubs!club_id!inner(id)', {count: 'exact', head: true}).eq('club.id', 1);
  expect(await joined).toMatchObject({data: null, count: 2});
  const called = db.rpc('test_all_clubs', {}, {count: 'exact', head: true}).gt('id', 1);
  expect(await called).toMatchObject({data: null, count: 2});
});

test('no answer holds more rows than the settings allow', async () => {
  expect((await db.rpc('test_numbers', {upto: 6000})).data).toHaveLength(5000);
});

test.each<[string, Ask, {status: number; code: string; message: string | RegExp; details?: unknown}]>([
  [
    'a missing table',
    () => db.from('test_x').select(),
    {status: 404, code: 'PGRST205', message: "Could not find the table 'public.test_x' in the schema cache"},
  ],
  [
    'a missing column in a read',
    () => clubs().select('x'),
    {status: 400, code: '42703', message: 'column test_clubs.x does not exist'},
  ],
  [
    'a missing column in a write',
    () => clubs().insert({id: 8, x: 1}),
    {status: 400, code: 'PGRST204', message: "Could not find the 'x' column of 'test_clubs' in the schema cache"},
  ],
  [
    'a missing procedure',
    () => db.rpc('test_sum', {b: 1, c: 2}),
    {status: 404, code: 'PGRST202', message: 'Could not find the function public.test_sum(b, c) in the schema cache'},
  ],
  [
    'a missing relationship',
    () => clubs().select('test_guests(*)'),
    {
      status: 400,
      code: 'PGRST200',
      message: "Could not find a relationship between 'test_clubs' and 'test_guests' in the schema cache",
    },
  ],
  [
    'an ambiguous relationship',
    () => courts().select('test_clubs(*)'),
    {
      status: 300,
      code: 'PGRST201',
      message: "Could not embed because more than one relationship was found for 'test_courts' and 'test_clubs'",
    },
  ],
  [
    'several rows for one',
    () => clubs().select().single(),
    {
      status: 406,
      code: 'PGRST116',
      message: 'Cannot coerce the result to a single JSON object',
      details: 'The result contains 3 rows',
    },
  ],
  ['a malformed condition', () => clubs().select().or('id.eq.1,('), {status: 400, code: 'PGRST100', message: /parse/}],
  ['a value of another type', () => clubs().select().eq('id', 'x'), {status: 400, code: '22P02', message: /integer/}],
  ['a taken key', () => clubs().insert({id: 1, name: 'x'}), {status: 409, code: '23505', message: /test_clubs_pkey/}],
  ['a key in use', () => clubs().delete().eq('id', 1), {status: 409, code: '23503', message: /test_courts/}],
  ['a delete without a filter', () => clubs().delete(), {status: 400, code: '21000', message: /WHERE/}],
  ['a visitor', () => clientOf().from('test_clubs').select(), {status: 401, code: '42501', message: /denied/}],
  [
    "a row that is not one's own",
    () => db.from('test_guests').insert({court_id: 2, member: BORA}),
    {status: 403, code: '42501', message: /row-level security/},
  ],
  ["a procedure's own refusal", () => db.rpc('test_refuse'), {status: 400, code: 'P0001', message: 'Kort dolu.'}],
])('refuses %s', async (_, ask, {message, ...expected}) => {
  const {error, status} = await ask();
  const stated = typeof message === 'string' ? message : expect.stringMatching(message);
  expect({status, ...(error as object)}).toMatchObject({...expected, message: stated});
});

test('writes rows and gives back what was asked of them', async () => {
  const guests = () => db.from('test_guests');
  const inserted = guests().insert({court_id: 2, stars: 2}).select('member, court:test_courts(name)').single();
  expect(await inserted).toMatchObject({status: 201, data: {member: AYSE, court: {name: 'A2'}}});
  const both = [
    {court_id: 2, member: AYSE, stars: 3},
    {court_id: 3, member: AYSE, stars: 3},
  ];
  expect((await guests().upsert(both, {ignoreDuplicates: true}).select('court_id')).data).toEqual([{court_id: 3}]);
  expect((await guests().upsert(both, {onConflict: 'court_id,member'}).select('stars')).data).toHaveLength(2);
  expect(await guests().update({stars: 4}).eq('stars', 3)).toMatchObject({status: 204, data: null, error: null});
  expect((await guests().update({stars: 1}).eq('member', BORA).select()).data).toEqual([]);
  expect((await guests().update({}).eq('stars', 4).select()).data).toEqual([]);
  const deleted = guests().delete({count: 'exact'}).eq('stars', 4).order('court_id').select('court_id, stars');
  expect(await deleted).toMatchObject({
    count: 2,
    data: [
      {court_id: 2, stars: 4},
      {court_id: 3, stars: 4},
    ],
  });
});

test('a refused write leaves nothing behind', async () => {
  const half = await courts().insert([
    {id: 10, name: 'C1'},
    {id: 11, name: ''},
  ]);
  expect(half.error?.code).toBe('23514');
  const tooMany = await courts().update({name: 'x'}).gt('id', 1).select().single();
  expect(tooMany.error?.code).toBe('PGRST116');
  expect((await courts().select('name').order('id')).data?.map(court => court.name)).toEqual(['A1', 'A2', 'B1', null]);
});

test('a schema that changes under the running backend is known at once', async () => {
  await schema.query('alter table test_clubs add column motto text');
  expect((await clubs().update({motto: 'Oyna!'}).eq('id', 3).select('motto')).data).toEqual([{motto: 'Oyna!'}]);
  await schema.query(`
    drop function test_sum;
    create function test_sum(a text) returns text language sql as 'select a || a';
    grant execute on function test_sum to authenticated`);
  expect((await db.rpc('test_sum', {a: 'x'})).data).toBe('xx');
});

test('malformed requests are answered and harm nothing', async () => {
  const send = async (method: string, path: string, body?: string) => {
    const headers = {apikey: backend.publishableKey, authorization: `Bearer ${tokenOf(AYSE)}`};
    const answer = await fetch(`${backend.url}/rest/v1/${path}`, {method, headers, body});
    return [answer.status, (await answer.json()).code];
  };
  expect(await send('POST', 'test_clubs', '{"id": 20,')).toEqual([400, 'PGRST102']);
  expect(await send('POST', 'test_clubs', '[null]')).toEqual([400, 'PGRST102']);
  expect(await send('GET', 'test_clubs?select="name%00"')).toEqual([400, 'PGRST100']);
  expect(await send('GET', 'test_clubs?name=eq.%00')).toEqual([400, '22021']);
  expect(await send('GET', `test_clubs?or=${'(or'.repeat(2000)}`)).toEqual([400, 'PGRST100']);
  expect(await send('GET', 'test_clubs?select="id; drop table test_guests;--"')).toEqual([400, '42703']);
  expect(await send('PUT', 'test_clubs', '{}')).toEqual([405, 'PGRST117']);
  expect(await send('GET', 'test_clubs/1')).toEqual([404, 'PGRST125']);
  expect((await clubs().select('id')).data).toHaveLength(3);
});
