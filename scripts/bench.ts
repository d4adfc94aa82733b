// How fast and how large Pelto is, as a table. Names of files in bench/ after the command choose among the measures.
import {type ChildProcess, fork} from 'node:child_process';
import {once} from 'node:events';
import {cpSync, mkdirSync, mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import type {BenchBackend, Context} from './bench/tools/measure.ts';
import {runTool} from './runTool.ts';

const folder = mkdtempSync(join(tmpdir(), 'pelto-bench-'));
const apps = {pelto: join(folder, 'pelto'), empty: join(folder, 'empty')};
const backends: ChildProcess[] = [];

async function startBackend(name: string, members: number, app: string): Promise<BenchBackend> {
  const crowded = join(import.meta.dirname, 'bench/tools/crowdedBackend.ts');
  const backend = fork(crowded, [join(folder, name), String(members), join(app, 'web')], {
    execArgv: ['--expose-gc', '--import', 'tsx'],
  });
  backends.push(backend);
  const ended = once(backend, 'exit').then(() => Promise.reject(new Error('A backend could not start')));
  const [settings] = await Promise.race([once(backend, 'message'), ended]);
  return settings;
}

console.log('Filling one backend with 5,000 members and one with 50,000 …');
const few = await startBackend('few', 5_000, apps.pelto);
mkdirSync(join(folder, 'many'));
for (const file of ['certificate.pem', 'certificate.key'])
  cpSync(join(folder, 'few', file), join(folder, 'many', file));
const many = await startBackend('many', 50_000, apps.empty);

const context: Context = {few, many, apps};
const measured = await runTool('bench/tools/run.ts', process.argv.slice(2), {
  NODE_EXTRA_CA_CERTS: join(folder, 'few', 'certificate.pem'),
  BENCH_CONTEXT: JSON.stringify(context),
});
for (const backend of backends) {
  backend.disconnect();
  await once(backend, 'exit');
}
rmSync(folder, {recursive: true, force: true});
process.exit(measured ? 0 : 1);
