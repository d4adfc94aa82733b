// How fast and how large Pelto is, as a table. Names of files in bench/ after the command choose among the measures.
import {cpSync, mkdirSync, mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {certificateIn} from '../local-backend/certificate.ts';
import type {BenchBackend, Context} from './bench/tools/measure.ts';
import {forkBackend} from './forkBackend.ts';
import {runTool} from './runTool.ts';

const folder = mkdtempSync(join(tmpdir(), 'pelto-bench-'));
const apps = {pelto: join(folder, 'pelto'), empty: join(folder, 'empty')};

/** A backend full of members, which serves the app in this folder. */
const crowdedBackend = (name: string, members: number, app: string) =>
  forkBackend<BenchBackend>(
    'bench/tools/crowdedBackend.ts',
    [join(folder, name), String(members), join(app, 'web')],
    ['--expose-gc'],
  );

console.log('Filling one backend with 5,000 members and one with 50,000 …');
mkdirSync(join(folder, 'few'));
await certificateIn(join(folder, 'few')); // both use it, since the measures can be told of one
cpSync(join(folder, 'few'), join(folder, 'many'), {recursive: true});
const [few, many] = await Promise.all([
  crowdedBackend('few', 5_000, apps.pelto),
  crowdedBackend('many', 50_000, apps.empty),
]);

const context: Context = {few: few.settings, many: many.settings, apps};
const measured = await runTool('bench/tools/run.ts', process.argv.slice(2), {
  NODE_EXTRA_CA_CERTS: join(folder, 'few', 'certificate.pem'),
  BENCH_CONTEXT: JSON.stringify(context),
});
await Promise.all([few.stop(), many.stop()]);
rmSync(folder, {recursive: true, force: true});
process.exit(measured ? 0 : 1);
