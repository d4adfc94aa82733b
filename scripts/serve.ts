import {accessSync, constants, mkdirSync} from 'node:fs';
import {join} from 'node:path';
import {parseArgs} from 'node:util';
import {UnusableDataError} from '../local-backend/database.ts';
import {holdPort} from '../local-backend/holdPort.ts';
import {FolderInUseError} from '../local-backend/lock.ts';
import {type Options, startBackend} from '../local-backend/start.ts';

export const localFolder = join(import.meta.dirname, '..', '.local');

/** Whom to sign in as. */
export const sampleMembers = `
  member    elif@pelto.example      246810
  operator  operator@pelto.example  246810`;

/** What the command was told. A port or a folder that can't be had is refused here, before anything slow begins. */
export async function serverOptions() {
  const options = {
    port: {type: 'string', default: '8443'},
    fresh: {type: 'boolean', default: false},
    database: {type: 'string'},
  } as const;
  try {
    const {port: wanted, ...rest} = parseArgs({options}).values;
    const {port, release} = await holdPort(Number(wanted));
    await release();
    mkdirSync(localFolder, {recursive: true});
    accessSync(localFolder, constants.W_OK);
    return {port, ...rest};
  } catch (error) {
    return giveUp(error as Error);
  }
}

/** Starts the backend until the process is told to end. */
export async function serve(options: Omit<Options, 'folder'>) {
  const backend = await startBackend({folder: localFolder, ...options}).catch(giveUp);
  let stopping = false;
  const stop = () => {
    if (stopping) return;
    stopping = true;
    backend.stop().finally(() => process.exit(0));
  };
  process.on('SIGINT', stop);
  process.on('SIGTERM', stop);
  return backend;
}

/** Ends the process with a sentence about what keeps it from starting. */
export function giveUp(error: NodeJS.ErrnoException): never {
  console.error(explain(error));
  process.exit(1);
}

function explain(error: NodeJS.ErrnoException & {port?: number}): string {
  if (error.code === 'EADDRINUSE')
    return `Port ${error.port} is taken, perhaps by another Pelto. Stop what runs there, or choose another with --port.`;
  if (error.port && error.code === 'EACCES') return `Port ${error.port} is kept for the system. Choose one above 1023.`;
  if (['EACCES', 'EPERM', 'EROFS'].includes(error.code ?? ''))
    return `Pelto has no right to write to ${error.path ?? localFolder}.`;
  if (error.code === 'ERR_SOCKET_BAD_PORT') return 'A port is a number below 65536.';
  if (error.code?.startsWith('ERR_PARSE_ARGS')) return error.message;
  if (/no space left|could not extend file/i.test(error.message)) return 'The disk is full. Pelto needs about 200 MB.';
  if (error instanceof FolderInUseError) return 'Pelto already runs from this folder. Stop it first.';
  if (error instanceof UnusableDataError) return `${error.message} Begin anew with --fresh.`;
  return error.stack ?? error.message;
}
