// The unit and backend tests: a backend of their own, empty but for a few members, and jest beside it.
import {spawn} from 'node:child_process';
import {mkdtempSync, rmSync} from 'node:fs';
import {createServer} from 'node:net';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {startBackend} from '../local-backend/start.ts';
import {addTestMembers} from '../supabase/tests/members.ts';

const root = join(import.meta.dirname, '..');
const folder = mkdtempSync(join(tmpdir(), 'pelto-test-'));
const backend = await startBackend({port: await freePort(), folder, seed: false});
await addTestMembers(backend.database);

const jest = spawn(process.execPath, [join(root, 'node_modules/jest/bin/jest.js'), ...process.argv.slice(2)], {
  cwd: root,
  stdio: 'inherit',
  env: {...process.env, NODE_EXTRA_CA_CERTS: backend.ca, TEST_BACKEND: join(folder, 'backend.json')},
});
jest.on('exit', async status => {
  await backend.stop();
  rmSync(folder, {recursive: true, force: true});
  process.exit(status ?? 1);
});

function freePort(): Promise<number> {
  return new Promise(resolve => {
    const server = createServer().listen(0, '127.0.0.1', () => {
      const {port} = server.address() as {port: number};
      server.close(() => resolve(port));
    });
  });
}
