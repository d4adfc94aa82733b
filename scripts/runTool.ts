import {spawn} from 'node:child_process';
import {join} from 'node:path';

/** Runs a package's command, or one of this folder's, with its output shown, and tells whether it ended well. */
export function runTool(script: string, args: string[], env: Record<string, string> = {}): Promise<boolean> {
  const root = join(import.meta.dirname, '..');
  const program = script.endsWith('.ts')
    ? ['--import', 'tsx', join('scripts', script)]
    : [join('node_modules', script)];
  const child = spawn(process.execPath, [...program, ...args], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit'],
    env: {...process.env, ...env},
  });
  return new Promise(resolve => child.on('exit', status => resolve(status === 0)));
}
