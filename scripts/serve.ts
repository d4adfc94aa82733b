import {join} from 'node:path';
import {parseArgs} from 'node:util';
import {OlderDataError} from '../local-backend/database.ts';
import {FolderInUseError} from '../local-backend/lock.ts';
import {type Options, startBackend} from '../local-backend/start.ts';

export const localFolder = join(import.meta.dirname, '..', '.local');

export function serverOptions() {
  const options = {
    port: {type: 'string', default: '8443'},
    fresh: {type: 'boolean', default: false},
    database: {type: 'string'},
  } as const;
  const {port, ...rest} = parseArgs({options}).values;
  return {port: Number(port), ...rest};
}

/** Starts the backend until the process is told to end; what keeps it from starting is said in one sentence. */
export async function serve(options: Omit<Options, 'folder'>) {
  const backend = await startBackend({folder: localFolder, ...options}).catch(error => {
    console.error(explain(error, options.port));
    process.exit(1);
  });
  const stop = () => backend.stop().finally(() => process.exit(0));
  process.on('SIGINT', stop);
  process.on('SIGTERM', stop);
  return backend;
}

function explain(error: NodeJS.ErrnoException, port: number): string {
  if (error.code === 'EADDRINUSE') return `Port ${port} is taken. Stop what runs there, or choose another with --port.`;
  if (error.code === 'ENOSPC') return 'The disk is full. Pelto needs about 200 MB for its data.';
  if (error instanceof FolderInUseError) return 'Pelto already runs from this folder. Stop it first.';
  if (error instanceof OlderDataError) return `${error.message} Begin anew with --fresh.`;
  return error.stack ?? error.message;
}
