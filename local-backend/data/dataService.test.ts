import {readFileSync} from 'node:fs';
import {join} from 'node:path';
import {createClient, type SupabaseClient} from '@supabase/supabase-js';
import pg from 'pg';
import WebSocket from 'ws';
import {AYSE, BORA} from '../../supabase/tests/members';
import {signToken} from '../callers';

const file = process.env.TEST_BACKEND as string;
const backend = JSON.parse(readFileSync(file, 'utf8'));
const {tokenSecret} = JSON.parse(readFileSync(join(file, '..', 'keys.json'), 'utf8'));

const clientOf = (key: string, member?: string): SupabaseClient =>
  createClient(backend.url, key, {
    accessToken: member
      ? async () => signToken({sub: member, role: 'authenticated', exp: Date.now() / 1000 + 600}, tokenSecret)
      : undefined,
    realtime: {transport: WebSocket as never},
  });
const ayse = clientOf(backend.publishableKey, AYSE);
const visitor = clientOf(backend.publishableKey);
const service = clientOf(backend.serviceKey);

const owner = new pg.Client(backend.database);

beforeAll(async () => {
  await owner.connect();
  await owner.query(`
    create table test_clubs (
      id int primary key, name text not null unique, tags text[], details jsonb, fee numeric(6, 2),
      founded timestamptz not null default '1955-05-05T10:00:00Z', visits bigint not null default 0
    );
    create table test_courts (
      id bigint generated always as identity primary key, name text not null,
      club_id int constraint test_courts_club_id_fkey references test_clubs on delete cascade,
      second_club_id int constraint test_courts_second_club_id_fkey references test_clubs,
      check (name <> '')
    );
    create index on test_courts (club_id);
    create index on test_courts (second_club_id);
    create table test_guests (
      club_id int references test_clubs on delete cascade, member uuid default auth.uid(), stars int,
      primary key (club_id, member)
    );
    insert into test_clubs (id, name, tags, details, fee, visits) values
      (1, 'Ada', '{clay,indoor}', '{"open": {"from": 8}, "town": "Muğla"}', 12.50, 9007199254740991),
      (2, 'Bağ, (Yeni)', '{hard}', '{"town": "İzmir"}', null, 2),
      (3, 'Çınar', null, null, 7, 3);
    insert into test_courts (name, club_id, second_club_id) values ('A1', 1, 2), ('A2', 1, null), ('B1', 2, 1), ('Yol', null, 3);
  `);
});

test('probe', async () => {
  await owner.query('grant all on test_clubs, test_courts, test_guests to authenticated');
  const show = async (query: PromiseLike<any>) => {
    const {data, error, count, status} = await query;
    console.log(status, count, JSON.stringify(error ?? data));
  };
  await show(ayse.from('test_clubs').select());
  await show(ayse.from('test_clubs').select('id, courts:test_courts!test_courts_club_id_fkey(name), test_guests(count)', {count: 'exact'}));
  await show(ayse.from('test_courts').select('id, test_clubs(name)'));
  await show(ayse.from('test_courts').select('id, club:test_clubs!test_courts_club_id_fkey!inner(name)').eq('club.id', 1));
  await show(ayse.from('test_guests').insert({club_id: 1, stars: 3}).select('*, test_clubs(name)').single());
  await show(ayse.from('test_guests').upsert([{club_id: 1, member: AYSE, stars: 4}]).select());
  await show(ayse.from('test_guests').update({stars: 5}).eq('club_id', 1));
  await show(ayse.from('test_guests').delete().eq('club_id', 1).select('stars'));
  await show(ayse.from('test_guests').delete());
  await show(visitor.from('test_clubs').select('id'));
  await show(service.from('test_clubs').select('id'));
  await show(ayse.from('test_clubs').select('nothing'));
  await show(ayse.from('nothing').select('nothing'));
  await show(ayse.rpc('nothing', {a: 1}));
});

afterAll(async () => {
  await owner.query('drop table test_guests, test_courts, test_clubs');
  await owner.end();
});
