// A backend full of members, in a process of its own: what it needs can be told from what the measures need.
import {readFileSync} from 'node:fs';
import {join} from 'node:path';
import {setTimeout as wait} from 'node:timers/promises';
import {json} from '../../../local-backend/service.ts';
import {startBackend} from '../../../local-backend/start.ts';
import {serveParent} from '../../forkBackend.ts';
import {website} from '../../website.ts';
import {addMembers} from './addMembers.ts';
import {type BenchBackend, MEMORY_PATH} from './measure.ts';

const [folder = '', members, app = ''] = process.argv.slice(2);
const appFiles = website(app);
const backend = await startBackend({
  port: 0,
  folder,
  seed: false,
  website: async request => (request.path === MEMORY_PATH ? json(200, await memoryInUse()) : appFiles(request)),
});
await addMembers(backend.database, Number(members));
const {tokenSecret} = JSON.parse(readFileSync(join(folder, 'keys.json'), 'utf8'));
const {url, publishableKey, serviceKey, database} = backend;
serveParent({url, publishableKey, serviceKey, database, tokenSecret} satisfies BenchBackend, backend.stop);

/** In bytes, without what only waits to be cleared away; the embedded database gives its memory back in two steps. */
async function memoryInUse(): Promise<number> {
  globalThis.gc?.();
  await wait(100);
  globalThis.gc?.();
  const {heapUsed, external} = process.memoryUsage();
  return heapUsed + external;
}
