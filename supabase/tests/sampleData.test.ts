import {execFile} from 'node:child_process';
import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {promisify} from 'node:util';

/** What a first start at this moment writes: every row that members can meet, without its times. */
async function sampleDataAt(moment: string): Promise<string[]> {
  const folder = mkdtempSync(join(tmpdir(), 'pelto-samples-'));
  const script = `
    const [realNow, ahead] = [Date.now, Date.parse('${moment}') - Date.now()];
    Date.now = () => realNow() + ahead; // the embedded server asks it too
    const {startPostgres} = await import('./local-backend/postgres.ts');
    const {Database, migrate} = await import('./local-backend/database.ts');
    const postgres = await startPostgres(${JSON.stringify(join(folder, 'data'))});
    const database = new Database(postgres.address);
    await migrate(database, {seed: true, url: 'https://localhost'});
    const tables = await database.query(\`
      select c.relname as name, array_remove(array_agg(case when atttypid::regtype::text like 'timestamp%' then attname::text end), null) as times
      from pg_class c join pg_attribute on attrelid = c.oid and attnum > 0
      where relnamespace = 'public'::regnamespace and relkind = 'r' group by c.relname\`);
    const underWay = "(to_jsonb(t) ->> 'expires_at')::timestamptz between now() - interval '1 hour' and now()";
    for (const {name, times} of tables) {
      const rows = await database.query(
        \`select to_jsonb(t) - $1::text[] - case when \${underWay} then '{match_date,match_time}'::text[] else '{}' end as row from \${name} t\`,
        [times]);
      for (const {row} of rows) console.log(name, JSON.stringify(row));
    }
    await database.close();
    await postgres.stop();`;
  try {
    const node = ['--import', 'tsx', '--input-type=module', '-e', script];
    const {stdout} = await promisify(execFile)(process.execPath, node, {maxBuffer: 64 * 1024 * 1024});
    return stdout.trim().split('\n');
  } finally {
    rmSync(folder, {recursive: true, force: true});
  }
}

test('the sample league is the same one at every hour of a day', async () => {
  const [night, evening] = await Promise.all(['2027-03-15T00:30+03:00', '2027-03-15T23:30+03:00'].map(sampleDataAt));
  const known = new Set(night);
  expect(evening?.filter(row => !known.has(row))).toEqual([]);
  expect(evening?.length).toBe(night?.length);
  expect(known.size).toBeGreaterThan(5000);
});
