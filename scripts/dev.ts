// The same backend, with the bundler's live reload for the app.
import {spawn} from 'node:child_process';
import {watch} from 'node:fs';
import {join} from 'node:path';
import {sampleMembers, serve, serverOptions} from './serve.ts';
import {localSettings} from './website.ts';

const {url} = await serve(await serverOptions());
const expo = join(import.meta.dirname, '..', 'node_modules/expo/bin/cli');
const env = {...process.env, ...localSettings, EXPO_PUBLIC_BACKEND_URL: url};
console.log(`
Open ${url} once and let the browser accept its certificate; the app itself opens from the bundler.
${sampleMembers}
`);
const supabase = join(import.meta.dirname, '..', 'supabase');
const changed = new Set<string>();
watch(supabase, {recursive: true}, (_, file) => {
  if (!file || !/^(migrations|seed)\W.*\.sql$/.test(file) || changed.has(file)) return;
  changed.add(file);
  console.log(`supabase/${file} has changed. The backend takes it up when it is started anew with --fresh.`);
});
const bundler = spawn(process.execPath, [expo, 'start', '--web'], {stdio: 'inherit', env});
// Whichever ends first takes the other along.
bundler.on('exit', () => process.kill(process.pid, 'SIGTERM'));
process.on('exit', () => bundler.kill());
