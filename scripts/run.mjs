// Every command of the project begins here: it installs what is missing and hands over to the command's own file.
import {spawn, spawnSync} from 'node:child_process';
import {existsSync, mkdirSync, readFileSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';

const root = join(import.meta.dirname, '..');
const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`Pelto needs Node.js 20.19 or newer; this is ${process.versions.node}.`);
  process.exit(1);
}

const run = (command, args) =>
  spawnSync(command, args, {cwd: root, stdio: 'inherit', shell: process.platform === 'win32'});

const lock = readFileSync(join(root, 'package-lock.json'), 'utf8');
const stamp = join(root, 'node_modules', '.pelto-installed');
if (!existsSync(stamp) || readFileSync(stamp, 'utf8') !== lock) {
  console.log('Installing what the project needs …');
  const {status} = run('npm', [existsSync(stamp) ? 'install' : 'ci', '--include=dev', '--loglevel=error']);
  if (status !== 0) process.exit(status ?? 1);
  mkdirSync(join(root, 'node_modules'), {recursive: true});
  writeFileSync(stamp, lock);
}

const [command, ...args] = process.argv.slice(2);
const child = spawn(process.execPath, ['--import', 'tsx', join('scripts', `${command}.ts`), ...args], {
  cwd: root,
  stdio: 'inherit',
});
// Ctrl+C reaches the command by itself; it decides when to end. Whoever ends this process ends the command.
process.on('SIGINT', () => {});
process.on('SIGTERM', () => child.kill());
// Whoever ends npm ends only the shell between npm and this process
const shell = process.ppid;
if (process.env.npm_lifecycle_event) setInterval(() => process.ppid === shell || child.kill(), 500).unref();
child.on('exit', status => process.exit(status ?? 1));
