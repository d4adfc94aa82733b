import pg from 'pg';
import type {BenchBackend} from './measure.ts';

/** Writes rows of which nobody is told. */
export async function addRows({database}: BenchBackend, sql: string, values?: unknown[]) {
  const client = new pg.Client(database);
  await client.connect();
  try {
    await client.query('begin; set local session_replication_role = replica');
    await client.query(sql, values);
    await client.query('commit; analyze');
  } finally {
    await client.end(); // the embedded server would wait for the rest of a broken transaction
  }
}
