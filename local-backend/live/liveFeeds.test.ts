import {once} from 'node:events';
import {createServer} from 'node:http';
import {createClient, type RealtimePostgresChangesPayload, type SupabaseClient} from '@supabase/supabase-js';
import pg from 'pg';
import WebSocket from 'ws';
import {AYSE, BORA, CAN} from '../../supabase/tests/members.ts';
import {findPostgres, startPostgresServer} from '../../supabase/tests/postgresServer.ts';
import {signToken} from '../callers.ts';
import type {Backend} from '../service.ts';
import {backend, tokenOf, tokenSecret} from '../testClient.ts';
import {openLiveFeeds} from './liveFeeds.ts';
import {RowChanges} from './rowChanges.ts';

type Change = RealtimePostgresChangesPayload<Record<string, unknown>>;

const database = new pg.Client(backend.database);
const clients: SupabaseClient[] = [];

beforeAll(async () => {
  await database.connect();
  await database.query(`
    create table letters (id int primary key, recipient uuid, body text, seen boolean not null default false, secret text);
    alter table letters enable row level security;
    create policy "own letters" on letters for select to authenticated using (recipient = (select auth.uid()));
    grant select (id, recipient, body, seen) on letters to authenticated;
    alter publication supabase_realtime add table letters`);
});
afterEach(async () => {
  await database.query('truncate letters');
  for (const client of clients.splice(0)) await client.removeAllChannels();
});
afterAll(async () => {
  await database.query('drop table letters');
  await database.end();
});

async function memberClient(member: string, vsn?: string): Promise<SupabaseClient> {
  const client = createClient(backend.url, backend.publishableKey, {
    auth: {persistSession: false, autoRefreshToken: false},
    realtime: {transport: WebSocket as never, vsn},
  });
  clients.push(client);
  await client.realtime.setAuth(tokenOf(member));
  return client;
}

/** Subscribes to changes of the letters; the list fills as they arrive. */
async function hearLetters(client: SupabaseClient, options: {event?: '*' | 'INSERT' | 'UPDATE'; filter?: string} = {}) {
  const heard: Change[] = [];
  const channel = client
    .channel(`letters-${client.getChannels().length}`)
    .on('postgres_changes', {event: '*' as never, schema: 'public', table: 'letters', ...options}, (change: Change) => {
      heard.push(change);
    });
  await joined(channel);
  return {heard, channel};
}

function joined(channel: ReturnType<SupabaseClient['channel']>): Promise<void> {
  return new Promise((resolve, reject) =>
    channel.subscribe((status, error) => (status === 'SUBSCRIBED' ? resolve() : reject(error ?? new Error(status)))),
  );
}

async function until(holds: () => boolean) {
  for (const end = Date.now() + 60_000; !holds(); ) {
    if (Date.now() > end) throw new Error('This never came');
    await new Promise(resolve => setTimeout(resolve, 10));
  }
}

test.each(['1.0.0', '2.0.0'])('a change reaches only the member who may read the row (protocol %s)', async version => {
  const [ayse, bora] = await Promise.all([memberClient(AYSE, version), memberClient(BORA, version)]);
  const [toAyse, toBora] = [await hearLetters(ayse), await hearLetters(bora)];
  await database.query("insert into letters values (1, $1, 'Maç var mı?', false, 'x'), (2, $2, 'Var', false, 'x')", [
    AYSE,
    BORA,
  ]);
  await until(() => toAyse.heard.length === 1 && toBora.heard.length === 1);
  await database.query('update letters set seen = true where id = 1');
  await until(() => toAyse.heard.length === 2);
  await database.query('delete from letters where id = 1');
  await until(() => toAyse.heard.length === 3 && toBora.heard.length === 2);

  const letter = {id: 1, recipient: AYSE, body: 'Maç var mı?'}; // without the column that members may not read
  expect(toAyse.heard).toMatchObject([
    {eventType: 'INSERT', schema: 'public', table: 'letters', errors: null},
    {eventType: 'UPDATE'},
    {eventType: 'DELETE'},
  ]);
  expect(toAyse.heard.map(change => [change.new, change.old])).toEqual([
    [{...letter, seen: false}, {}],
    [{...letter, seen: true}, {id: 1}],
    [{}, {id: 1}],
  ]);
  expect(toBora.heard.map(change => [change.eventType, change.new])).toEqual([
    ['INSERT', expect.objectContaining({id: 2})],
    ['DELETE', {}], // nobody can tell any more whose row it was
  ]);
});

test('filters choose among the rows', async () => {
  const ayse = await memberClient(AYSE);
  const [later, mine, none] = [
    await hearLetters(ayse, {filter: 'id=gte.9'}),
    await hearLetters(ayse, {filter: `recipient=eq.${AYSE.toUpperCase()}`, event: 'INSERT'}),
    await hearLetters(ayse, {filter: 'body=in.(a, b)', event: 'UPDATE'}),
  ];
  await database.query("insert into letters select id, $1, 'a' from unnest(array[8, 9, 10]) id", [AYSE]);
  await until(() => mine.heard.length === 3);
  expect(later.heard.map(change => (change.new as {id: number}).id)).toEqual([9, 10]);
  expect(none.heard).toEqual([]);
});

// The embedded server runs one transaction at a time, so this takes a real one
const programs = findPostgres();
(programs ? test : test.skip)('a change is told even when a later transaction ended first', async () => {
  const server = await startPostgresServer(programs as string);
  const pool = new pg.Pool({connectionString: server.address});
  const changes = new RowChanges({query: async (sql, values) => (await pool.query(sql, values)).rows});
  const heard: unknown[] = [];
  try {
    await pool.query('create table letters (id int primary key); grant select on letters to service_role');
    await pool.query('alter publication supabase_realtime add table letters');
    const listener = {
      caller: {role: 'service_role' as const, claims: {}},
      receive: (_: number[], change: object) => heard.push(change),
    };
    expect(await changes.add(listener, [{id: 1, event: 'INSERT', table: 'letters'}])).toBeNull();
    const slow = await pool.connect();
    await slow.query('begin');
    await slow.query('insert into letters values (1)');
    await pool.query('insert into letters values (2)');
    await until(() => heard.length === 1);
    await slow.query('commit');
    slow.release();
    await until(() => heard.length === 2);
    expect(heard).toMatchObject([{record: {id: 2}}, {record: {id: 1}}]);
  } finally {
    changes.close();
    await pool.end();
    server.stop();
  }
});

test('a new token on a running connection counts at once, a forged one closes the channel', async () => {
  const client = await memberClient(AYSE);
  const {heard, channel} = await hearLetters(client);
  await client.realtime.setAuth(tokenOf(BORA));
  await database.query("insert into letters values (1, $1, ''), (2, $2, '')", [AYSE, BORA]);
  await until(() => heard.length > 0);
  expect(heard.map(change => change.new)).toEqual([expect.objectContaining({id: 2})]);

  await client.realtime.setAuth(signToken({sub: AYSE, role: 'authenticated', exp: 9e9}, 'a guess'));
  await until(() => channel.state === 'closed');
});

test('an expired token joins nothing', async () => {
  const client = await memberClient(AYSE);
  await client.realtime.setAuth(tokenOf(AYSE, -1));
  await expect(joined(client.channel('anything'))).rejects.toThrow('expired');
});

test('a broadcast reaches the others of its channel, and its sender only when asked', async () => {
  const [ayse, bora] = await Promise.all([memberClient(AYSE), memberClient(BORA, '1.0.0')]);
  const heard: string[] = [];
  const join = async (client: SupabaseClient, name: string, self: boolean) => {
    const channel = client.channel('typing', {config: {broadcast: {self, ack: true}}});
    await joined(channel.on('broadcast', {event: 'typing'}, ({payload}) => heard.push(`${name}: ${payload.userId}`)));
    return channel;
  };
  const [fromAyse, fromBora] = [await join(ayse, 'Ayşe', false), await join(bora, 'Bora', true)];
  const typing = (userId: string) => ({type: 'broadcast' as const, event: 'typing', payload: {userId}});
  expect(await fromAyse.send(typing('ayşe'))).toBe('ok');
  expect(await fromBora.send(typing('bora'))).toBe('ok');
  await until(() => heard.length === 3);
  expect(heard.sort()).toEqual(['Ayşe: bora', 'Bora: ayşe', 'Bora: bora']);
});

test('a private channel hears and takes nobody but the members of its name', async () => {
  const [ayse, bora, can] = await Promise.all([memberClient(AYSE), memberClient(BORA), memberClient(CAN)]);
  const name = `typing-${AYSE}-${BORA}`;
  const heard: unknown[] = [];
  const open = (client: SupabaseClient, isPrivate: boolean) =>
    client
      .channel(name, {config: {private: isPrivate, broadcast: {ack: true}}})
      .on('broadcast', {event: 'typing'}, ({payload}) => heard.push(payload));
  await expect(joined(open(can, true))).rejects.toThrow('Unauthorized');
  await can.removeAllChannels();
  const [fromAyse, fromBora, spy] = [open(ayse, true), open(bora, true), open(can, false)];
  for (const channel of [fromAyse, fromBora, spy]) await joined(channel);
  const typing = (from: string) => ({type: 'broadcast' as const, event: 'typing', payload: {from}});
  await spy.send(typing('can'));
  const forged = await fetch(`${backend.url}/realtime/v1/api/broadcast/${name}/events/typing?private=true`, {
    method: 'POST',
    headers: {apikey: backend.publishableKey, authorization: `Bearer ${tokenOf(CAN)}`},
    body: '{"from": "can"}',
  });
  expect(forged.status).toBe(202);
  await fromAyse.send(typing('ayşe'));
  await until(() => heard.length > 0);
  expect(heard).toEqual([{from: 'ayşe'}]);
});

test('a member who has not joined a channel can still broadcast to it', async () => {
  const [ayse, bora] = await Promise.all([memberClient(AYSE), memberClient(BORA)]);
  const heard: unknown[] = [];
  await joined(bora.channel('typing').on('broadcast', {event: 'typing'}, ({payload}) => heard.push(payload)));
  expect(await ayse.channel('typing').httpSend('typing', {userId: AYSE})).toEqual({success: true});
  jest.spyOn(console, 'warn').mockImplementation();
  expect(await ayse.channel('typing').send({type: 'broadcast', event: 'typing', payload: {userId: AYSE}})).toBe('ok');
  await until(() => heard.length === 2);
  expect(heard).toEqual([{userId: AYSE}, {userId: AYSE}]);
});

describe('a raw socket', () => {
  const address = `${backend.url.replace('https', 'wss')}/realtime/v1/websocket`;
  const opened = async (url: string) => {
    const socket = new WebSocket(url);
    const heard: string[] = [];
    const closed = new Promise<number>(resolve => socket.on('close', resolve));
    socket.on('message', frame => heard.push(frame.toString()));
    await new Promise((resolve, reject) => socket.on('open', resolve).on('error', reject));
    return {socket, heard, closed};
  };

  test.each([
    ['without a key', `${address}?vsn=2.0.0`, '401'],
    ['of an unknown version', `${address}?vsn=3&apikey=${backend.publishableKey}`, '400'],
    ['elsewhere', `${backend.url.replace('https', 'wss')}/`, '404'],
  ])('%s is refused', async (_, url, status) => {
    await expect(opened(url)).rejects.toThrow(status);
  });

  test('bad frames stop nobody', async () => {
    const {socket, heard, closed} = await opened(`${address}?vsn=2.0.0&apikey=${backend.publishableKey}`);
    for (const frame of [
      '',
      '{',
      'null',
      '[]',
      '[1,2,3,4,5]',
      '["1","1","realtime:x","phx_join",null]',
      Buffer.from([3, 255]),
    ])
      socket.send(frame);
    socket.send('["2","2","realtime:x","phx_join",{"config":{"postgres_changes":[null,{"event":5,"table":{}}]}}]');
    socket.send('["1","3","realtime:nowhere","broadcast",{}]');
    socket.send('[null,"4","phoenix","heartbeat",{}]');
    await until(() => heard.some(frame => frame.includes('"phoenix"')));
    expect(heard).toContain(
      '["1","3","realtime:nowhere","phx_reply",{"status":"error","response":{"reason":"unmatched topic"}}]',
    );
    socket.send('x'.repeat(1_000_000));
    expect(await closed).toBe(1009);
  });

  test('a flood closes the connection', async () => {
    const {socket, closed} = await opened(`${address}?vsn=2.0.0&apikey=${backend.publishableKey}`);
    for (let count = 0; count < 300; count++) socket.send('[null,"1","phoenix","heartbeat",{}]');
    expect(await closed).toBe(1008);
  });

  test('a client that falls silent is dropped, one that sends heartbeats stays', async () => {
    const keys = {publishableKey: 'key', serviceKey: 'service', tokenSecret};
    const server = createServer().listen(0, '127.0.0.1');
    await once(server, 'listening');
    const feeds = openLiveFeeds(server, {keys, url: 'http://localhost'} as Backend, {silence: 3000});
    const {port} = server.address() as {port: number};
    const [silent, alive] = await Promise.all(
      [1, 2].map(() => opened(`ws://127.0.0.1:${port}/realtime/v1/websocket?apikey=key`)),
    );
    const beat = setInterval(() => alive?.socket.send('{"topic":"phoenix","event":"heartbeat","ref":"1"}'), 100);
    expect(await silent?.closed).toBe(1006);
    expect(alive?.socket.readyState).toBe(WebSocket.OPEN);
    clearInterval(beat);
    feeds.close();
    server.close();
  });
});
