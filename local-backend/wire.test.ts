import {once} from 'node:events';
import {connect} from 'node:net';
import pg from 'pg';
import {backend} from './testClient';

async function query(...statements: string[]) {
  const client = new pg.Client(backend.database);
  await client.connect();
  try {
    for (const statement of statements.slice(0, -1)) await client.query(statement);
    return (await client.query(statements.at(-1) as string)).rows;
  } finally {
    await client.end();
  }
}

test("what one client sets or leaves unfinished never becomes another's", async () => {
  await query('set search_path = pg_catalog', 'begin', 'create table public.half (id int)');
  await query('set role authenticated');
  expect(
    await query("select current_user, to_regclass('profiles') is not null as found, to_regclass('half') as half"),
  ).toEqual([{current_user: 'postgres', found: true, half: null}]);
});

test.each([
  ['a web request', 'GET / HTTP/1.1\r\n\r\n'],
  ['a length below zero', '\0\0\0\x09\0\x03\0\0\0Q\xff\xff\xff\xfa'],
])('%s on the port of the database is cut off, and the others go on', async (_, bytes) => {
  const {hostname, port} = new URL(backend.database);
  const socket = connect(Number(port), hostname).resume();
  socket.write(bytes, 'latin1');
  await once(socket, 'close');
  expect(await query('select 1 as one')).toEqual([{one: 1}]);
});
