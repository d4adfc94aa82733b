import {fork} from 'node:child_process';
import {once} from 'node:events';
import {join} from 'node:path';

/**
 * Runs a file of this folder that starts a backend in a process of its own, so that several start and answer side by
 * side. Resolves with what the file sends once its backend is ready. The backend ends with this process, if not earlier.
 */
export async function forkBackend<Settings>(file: string, args: string[] = [], nodeArgs: string[] = []) {
  const backend = fork(join(import.meta.dirname, file), args, {execArgv: [...nodeArgs, '--import', 'tsx']});
  const ended = once(backend, 'exit');
  const failed = ended.then(() => Promise.reject(new Error('A backend could not start')));
  const [settings] = (await Promise.race([once(backend, 'message'), failed])) as [Settings];
  return {
    settings,
    async stop() {
      if (backend.connected) backend.disconnect();
      await ended;
    },
  };
}

/** The other side: tells that the backend is ready, and stops it when nobody needs it any more. */
export function serveParent(settings: unknown, stop: () => Promise<void>) {
  process.on('disconnect', () => stop().finally(() => process.exit(0)));
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => {}); // Ctrl+C reaches the parent too
  process.send?.(settings);
}
