import {type ChildProcess, spawn} from 'node:child_process';
import {copyFileSync, mkdirSync, mkdtempSync, readFileSync, rmdirSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import pg from 'pg';
import {lockFolder} from './lock';
import {type backend, backendFolder, newClient, newcomer} from './testClient';

const folder = mkdtempSync(join(tmpdir(), 'pelto-restart-'));
let running: ChildProcess;

/** A backend of its own on `folder`, where a sign-up needs no confirmation. Null when it refuses to start. */
async function start(): Promise<typeof backend | null> {
  const script = `
    const {settings} = await import('./local-backend/settings.ts');
    const {startBackend} = await import('./local-backend/start.ts');
    settings.auth.email.enable_confirmations = false;
    await startBackend({port: 0, folder: ${JSON.stringify(folder)}, seed: false});
    console.log('ready');`;
  const child = spawn(process.execPath, ['--import', 'tsx', '--input-type=module', '-e', script], {
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  const ready = await new Promise(resolve => {
    child.stdout.once('data', () => resolve(true));
    child.once('exit', () => resolve(false));
  });
  if (!ready) return null;
  running = child;
  return JSON.parse(readFileSync(join(folder, 'backend.json'), 'utf8'));
}

async function kill() {
  const gone = new Promise(resolve => running.once('exit', resolve));
  if (running.kill('SIGKILL')) await gone; // else it has gone before
}

beforeAll(() => {
  // this process trusts the certificate of the tests' own backend
  for (const file of ['certificate.pem', 'certificate.key'])
    copyFileSync(join(backendFolder, file), join(folder, file));
});
afterAll(async () => {
  await kill();
  rmSync(folder, {recursive: true, force: true});
});

test('a backend killed in the middle of its work keeps every confirmed write', async () => {
  const first = (await start()) as typeof backend;
  expect(await start()).toBeNull(); // two on one folder would destroy the data

  const photo = Buffer.from('ffd8ffe000104a46494600010100000100010000ffd9', 'hex');
  const confirmed: {email: string; refreshToken: string; photo?: string}[] = [];
  async function signUpUntilKilled() {
    for (;;) {
      const client = newClient(first);
      const {email, password, options} = newcomer();
      const {data} = await client.auth.signUp({email, password, options});
      if (!data.session) return;
      const member: (typeof confirmed)[number] = {email, refreshToken: data.session.refresh_token};
      confirmed.push(member);
      const name = `${data.session.user.id}/avatar.jpg`;
      const {error} = await client.storage.from('avatars').upload(name, photo, {contentType: 'image/jpeg'});
      if (error) return;
      member.photo = name;
    }
  }
  jest.spyOn(console, 'error').mockImplementation(); // the client library reports the connection that breaks
  const writers = [signUpUntilKilled(), signUpUntilKilled(), signUpUntilKilled()];
  while (confirmed.length < 12) await new Promise(resolve => setTimeout(resolve, 20));
  await kill();
  await Promise.all(writers);

  // Of two starts at once after a crash, one gets the folder
  const locks = await Promise.allSettled([lockFolder(folder), lockFolder(folder)]);
  const taken = locks.flatMap(lock => (lock.status === 'fulfilled' ? [lock.value] : []));
  expect(taken).toHaveLength(1);
  taken[0]?.close();

  const second = (await start()) as typeof backend;
  for (const {email, refreshToken, photo} of confirmed) {
    const client = newClient(second);
    const {data} = await client.auth.refreshSession({refresh_token: refreshToken});
    expect(data.user?.email).toBe(email);
    if (photo) expect((await fetch(client.storage.from('avatars').getPublicUrl(photo).data.publicUrl)).ok).toBe(true);
  }
  const again = await newClient(second).auth.signUp({email: confirmed[0]?.email as string, password: '481620'});
  expect(again.error?.message).toBe('User already registered');
});

test('a database that cannot write refuses at once, and goes on when it can', async () => {
  const settings = JSON.parse(readFileSync(join(folder, 'backend.json'), 'utf8')) as typeof backend;
  const signUp = () => {
    const {email, password, options} = newcomer();
    return newClient(settings).auth.signUp({email, password, options});
  };
  // As on a full disk, the file for its next changes cannot be made
  const nextFile = join(folder, 'data/pg_wal/xlogtemp.42');
  mkdirSync(nextFile);
  const client = new pg.Client(settings.database);
  await client.connect();
  // A database that has been busy has some files in store: use them up
  const fillNext = () => client.query("select pg_logical_emit_message(true, '', ''), pg_switch_wal()");
  for (let files = 0; files < 50; files++) if (!(await fillNext().catch(() => null))) break;
  await client.end().catch(() => {});
  expect((await signUp()).error).not.toBeNull();
  rmdirSync(nextFile);
  expect((await signUp()).data.session).not.toBeNull();
});
