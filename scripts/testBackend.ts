import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {type Options, startBackend} from '../local-backend/start.ts';

/** A backend for tests: any free port, a folder of its own that goes away with it. */
export async function startTestBackend(options: Partial<Options> = {}) {
  const folder = mkdtempSync(join(tmpdir(), 'pelto-test-'));
  const backend = await startBackend({port: 0, folder, ...options});
  return {
    ...backend,
    settingsFile: join(folder, 'backend.json'),
    async stop() {
      await backend.stop();
      rmSync(folder, {recursive: true, force: true});
    },
  };
}
