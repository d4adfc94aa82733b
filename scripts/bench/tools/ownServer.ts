import pg from 'pg';
import {findPostgres, startPostgresServer} from '../../../supabase/tests/postgresServer.ts';

/** Measures on a PostgreSQL server of its own, where nothing but the schema's work takes time. */
export async function onOwnServer<Result>(measure: (database: pg.Client) => Promise<Result>): Promise<Result> {
  const programs = findPostgres();
  if (!programs) throw new Error('no PostgreSQL server is installed here');
  const server = await startPostgresServer(programs);
  const database = new pg.Client(server.address);
  try {
    await database.connect();
    return await measure(database);
  } finally {
    await database.end();
    server.stop();
  }
}

/** Does something in this member's name, in one transaction as the platform does. */
export async function asMember(database: pg.Client, member: string, work: () => Promise<unknown>) {
  await database.query('begin');
  await database.query("select set_config('role', 'authenticated', true), set_config('request.jwt.claims', $1, true)", [
    JSON.stringify({sub: member}),
  ]);
  await work();
  await database.query('commit');
}
