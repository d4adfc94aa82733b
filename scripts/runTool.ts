import {type ChildProcess, spawn} from 'node:child_process';
import {once} from 'node:events';
import {join} from 'node:path';

let running: ChildProcess | undefined;
let interrupted = false;
// Whoever runs tools goes on to its end, so that it can tidy up
for (const signal of ['SIGINT', 'SIGTERM']) {
  process.on(signal, () => {
    interrupted = true;
    running?.kill();
  });
}

/** Runs a package's command, or one of this folder's, with its output shown, and tells whether it ended well. */
export function runTool(script: string, args: string[], env: Record<string, string> = {}): Promise<boolean> {
  if (interrupted) return Promise.resolve(false);
  const root = join(import.meta.dirname, '..');
  const program = script.endsWith('.ts')
    ? ['--import', 'tsx', join('scripts', script)]
    : [join('node_modules', script)];
  running = spawn(process.execPath, [...program, ...args], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit'],
    env: {...process.env, ...env},
  });
  return once(running, 'exit').then(([status]) => status === 0);
}
