import {createHash} from 'node:crypto';
import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';
import pg, {type PoolClient} from 'pg';
import {settings} from './settings.ts';

/** Who sends a request: the database role it runs under, and the claims that the row rules read. */
export interface Caller {
  role: 'anon' | 'authenticated' | 'service_role' | 'supabase_auth_admin';
  claims: Record<string, unknown>;
}

const here = import.meta.dirname;
const supabase = join(here, '..', 'supabase');

/** A PostgreSQL database with the platform's schemas in it: the embedded one, or any server's that the address names. */
export class Database {
  private readonly pool: pg.Pool;

  constructor(address: string) {
    this.pool = new pg.Pool({connectionString: address, max: 16});
    // A connection that breaks fails the request that uses it, and is replaced at its next use
    this.pool.on('error', () => {});
    this.pool.on('connect', client => client.on('error', () => {}));
  }

  /**
   * Runs `work` in one transaction under the caller's role and claims, and undoes all of it when it throws.
   * The embedded server holds every other request back meanwhile: never await anything but this client inside.
   */
  async transaction<T>(caller: Caller, work: (client: PoolClient) => Promise<T>): Promise<T> {
    const client = await this.pool.connect();
    try {
      await client.query('begin');
      await client.query("select set_config('role', $1, true), set_config('request.jwt.claims', $2, true)", [
        caller.role,
        JSON.stringify(caller.claims),
      ]);
      const result = await work(client);
      await client.query('commit');
      return result;
    } catch (error) {
      await client.query('rollback').catch(() => {});
      throw error;
    } finally {
      client.release();
    }
  }

  /** One statement with the platform's own rights. */
  async query<Row extends pg.QueryResultRow>(sql: string, values: unknown[] = []): Promise<Row[]> {
    return (await this.pool.query<Row>(sql, values)).rows;
  }

  /** Many statements in one transaction, with the platform's own rights. */
  async script(sql: string) {
    const client = await this.pool.connect();
    try {
      await client.query('begin');
      await client.query(sql);
      await client.query('commit');
    } catch (error) {
      await client.query('rollback');
      throw error;
    } finally {
      client.release();
    }
  }

  async close() {
    await this.pool.end();
  }
}

/** Thrown when the data folder cannot be opened, or cannot serve the schema as it now stands. */
export class UnusableDataError extends Error {}

/** Brings the schema up to the migration files. An empty database receives the sample data too, where that is wanted. */
export async function migrate(database: Database, options: {seed: boolean; url: string}) {
  await database.query(readFileSync(join(here, 'platform.sql'), 'utf8'));
  await database.query(`
    create schema if not exists supabase_migrations;
    create table if not exists supabase_migrations.schema_migrations (version text primary key, name text, fingerprint text);
    create table if not exists supabase_migrations.seed_files (path text primary key, hash text)`);
  const applied = await database.query<{fingerprint: string}>(
    'select fingerprint from supabase_migrations.schema_migrations order by version',
  );
  const folder = join(supabase, 'migrations');
  const files = readdirSync(folder).filter(file => file.endsWith('.sql'));
  for (const [index, file] of files.sort().entries()) {
    const sql = readFileSync(join(folder, file), 'utf8');
    const fingerprint = fingerprintOf(sql);
    const earlier = applied[index];
    if (earlier?.fingerprint === fingerprint) continue;
    if (earlier) throw new UnusableDataError(`The schema has changed since this data was made (${file}).`);
    const [version, name] = file.replace('.sql', '').split(/_(.*)/s);
    const row = [version ?? '', name ?? '', fingerprint].map(pg.escapeLiteral);
    await runFile(database, file, `${sql}\n; insert into supabase_migrations.schema_migrations values (${row})`);
  }
  if (options.seed && applied.length === 0) await seed(database, options.url);
  else await mentionNewSamples(database);
}

const fingerprintOf = (text: string) => createHash('sha256').update(text).digest('hex');

/** The sample data, from the files that config.toml lists. Pictures in it lie at this backend's own address. */
async function seed(database: Database, url: string) {
  const address = `select set_config('pelto.address', '${url}', true);`;
  for (const path of settings.db.seed.sql_paths) {
    const sql = readFileSync(join(supabase, path), 'utf8');
    const row = [path, fingerprintOf(sql)].map(pg.escapeLiteral);
    await runFile(database, path, `${address} ${sql}\n; insert into supabase_migrations.seed_files values (${row})`);
  }
}

/** Sample data is written once: whoever changes it should not look for the change in vain. */
async function mentionNewSamples(database: Database) {
  const written = await database.query<{path: string; hash: string}>('select * from supabase_migrations.seed_files');
  const hashes = new Map(written.map(({path, hash}) => [path, hash]));
  const isNew = (path: string) => hashes.get(path) !== fingerprintOf(readFileSync(join(supabase, path), 'utf8'));
  const changed = written.length > 0 && settings.db.seed.sql_paths.find(isNew);
  if (changed) console.log(`The sample data has changed since it was written (${changed}): --fresh begins with it.`);
}

/** A file runs whole or not at all, and its failure names the line. */
async function runFile(database: Database, file: string, sql: string) {
  try {
    await database.script(sql);
  } catch (error) {
    const {position, message} = error as pg.DatabaseError;
    const line = position ? `:${sql.slice(0, Number(position)).split('\n').length}` : '';
    throw new Error(`${file}${line}: ${message}`, {cause: error});
  }
}
