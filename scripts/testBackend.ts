import {mkdtempSync, rmSync} from 'node:fs';
import {createServer} from 'node:net';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {type Options, startBackend} from '../local-backend/start.ts';

/** A backend for tests: any free port, a folder of its own that goes away with it. */
export async function startTestBackend(options: Partial<Options> = {}) {
  const folder = mkdtempSync(join(tmpdir(), 'pelto-test-'));
  const backend = await startBackend({port: await freePort(), folder, ...options});
  return {
    ...backend,
    settingsFile: join(folder, 'backend.json'),
    async stop() {
      await backend.stop();
      rmSync(folder, {recursive: true, force: true});
    },
  };
}

export function freePort(): Promise<number> {
  return new Promise(resolve => {
    const server = createServer().listen(0, '127.0.0.1', () => {
      const {port} = server.address() as {port: number};
      server.close(() => resolve(port));
    });
  });
}
