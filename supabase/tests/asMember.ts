import pg from 'pg';

export interface MemberDatabase {
  /** The statement's rows. */
  // biome-ignore lint/suspicious/noExplicitAny: the test knows its columns
  query(sql: string, values?: unknown[]): Promise<any[]>;
  /** The text with which the schema refuses a statement; fails when it goes through. The test may go on afterwards. */
  refusal(sql: string, values?: unknown[]): Promise<string>;
  /** From here on another member asks; null is a visitor, 'schema' the schema itself. */
  as(member: string | null | 'schema'): Promise<void>;
}

/** Runs a test as this member in one transaction and takes everything back afterwards. */
export async function asMember(member: string | null | 'schema', test: (db: MemberDatabase) => Promise<void>) {
  const client = new pg.Client(process.env.TEST_SCHEMA);
  await client.connect();
  const db: MemberDatabase = {
    query: async (sql, values) => (await client.query(sql, values)).rows,
    async refusal(sql, values) {
      await client.query('savepoint attempt');
      const refused = await client.query(sql, values).then(
        () => null,
        (error: Error) => error,
      );
      await client.query('rollback to savepoint attempt');
      if (!refused) throw new Error(`This went through, but should have been refused: ${sql}`);
      return refused.message;
    },
    async as(next) {
      await new Promise(resolve => setTimeout(resolve, 2)); // the embedded server counts whole ms: whoever acts next does so later
      const role = next === 'schema' ? 'postgres' : next ? 'authenticated' : 'anon';
      await client.query("select set_config('role', $1, true), set_config('request.jwt.claims', $2, true)", [
        role,
        JSON.stringify(next && next !== 'schema' ? {sub: next, role} : {role}),
      ]);
    },
  };
  try {
    await client.query('begin');
    await db.as(member);
    await test(db);
  } finally {
    await client.query('rollback').catch(() => {});
    await client.end();
  }
}
