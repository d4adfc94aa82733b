import pg from 'pg';
import type {MemberDatabase} from './asMember';
import {findPostgres, startPostgresServer} from './postgresServer';

/** One statement of one member. */
export type Action = [member: string, sql: string, values: unknown[]];

interface Server {
  /** The schema itself, outside any transaction. */
  schema: MemberDatabase;
  /** Runs all at the same moment, each on a connection of its own. Answers "done" or the refusal, in their order. */
  atOnce(...actions: Action[]): Promise<string[]>;
}

/** Tests of members who act in the same moment. The embedded database serves one at a time, so they need a real server. */
export function describeAtOnce(name: string, tests: (server: Server) => void) {
  const programs = findPostgres();
  if (!programs) console.warn('No PostgreSQL server is installed here: the tests of simultaneous actions are skipped.');

  (programs ? describe : describe.skip)(name, () => {
    let server: {address: string; stop(): void};
    let database: pg.Pool;
    beforeAll(async () => {
      server = await startPostgresServer(programs as string);
      database = new pg.Pool({connectionString: server.address});
    });
    afterAll(async () => {
      await database?.end();
      server?.stop();
    });

    const act = async ([member, sql, values]: Action) => {
      const client = await database.connect();
      try {
        await client.query('begin');
        await client.query(
          "select set_config('role', 'authenticated', true), set_config('request.jwt.claims', $1, true)",
          [JSON.stringify({sub: member})],
        );
        await client.query(sql, values);
        await client.query('commit');
        return 'done';
      } catch (error) {
        await client.query('rollback');
        return (error as Error).message;
      } finally {
        client.release();
      }
    };
    tests({
      schema: {
        query: async (sql, values) => (await database.query(sql, values)).rows,
        refusal: () => Promise.reject(),
        as: async () => {},
      },
      atOnce: (...actions) => Promise.all(actions.map(act)),
    });
  });
}
