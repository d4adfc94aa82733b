import {spawnSync} from 'node:child_process';
import {chmodSync, existsSync, mkdtempSync, readdirSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {delimiter, join} from 'node:path';

/** Where this machine keeps a PostgreSQL server, or null. The embedded one serves one connection at a time. */
export function findPostgres(): string | null {
  const debian = '/usr/lib/postgresql';
  const versions = existsSync(debian) ? readdirSync(debian).map(version => join(debian, version, 'bin')) : [];
  const folders = [...(process.env.PATH ?? '').split(delimiter), ...versions];
  return folders.find(folder => existsSync(join(folder, 'initdb')) && existsSync(join(folder, 'pg_ctl'))) ?? null;
}

/** Starts a server that takes parallel connections, with the schema and the test members in it. */
export async function startPostgresServer(programs: string): Promise<{address: string; stop(): void}> {
  const folder = mkdtempSync(join(tmpdir(), 'pelto-postgres-'));
  chmodSync(folder, 0o777);
  const data = join(folder, 'data');
  const run = (program: string, ...args: string[]) => {
    // the server refuses to run as root; 65534 is "nobody"
    const user = process.getuid?.() === 0 ? {uid: 65534, gid: 65534} : {};
    const {status, stderr} = spawnSync(join(programs, program), args, {
      ...user,
      cwd: folder,
      encoding: 'utf8',
      stdio: ['ignore', 'ignore', program === 'initdb' ? 'pipe' : 'ignore'], // the server would keep a pipe open
    });
    if (status !== 0) throw new Error(`${program} failed: ${stderr}`);
  };
  run('initdb', '-D', data, '-U', 'postgres', '-A', 'trust', '-E', 'UTF8', '--locale=C');
  const options = `-k ${folder} -h '' -c fsync=off`; // a socket in the folder, since another program may take any port
  run('pg_ctl', 'start', '-w', '-D', data, '-l', join(folder, 'log'), '-o', options);
  const address = `postgresql://postgres@localhost/postgres?host=${folder}`;
  const prepared = spawnSync(process.execPath, ['--import', 'tsx', 'supabase/tests/prepareDatabase.ts', address], {
    encoding: 'utf8',
  });
  if (prepared.status !== 0) throw new Error(prepared.stderr);
  return {
    address,
    stop() {
      run('pg_ctl', 'stop', '-m', 'immediate', '-D', data);
      rmSync(folder, {recursive: true, force: true});
    },
  };
}
