import {closeSync, constants, openSync, statSync} from 'node:fs';
import {createServer} from 'node:net';
import {join} from 'node:path';

export class FolderInUseError extends Error {}

/**
 * Keeps a second backend off this folder: two database servers on the same files destroy them.
 * The system holds the lock, not a file that a crash leaves behind. So it is taken in one step, and is free again with
 * the end of its process, however that ends.
 */
export async function lockFolder(folder: string): Promise<{close(): void}> {
  try {
    return process.platform === 'darwin' ? lockFile(join(folder, 'in-use')) : await takeName(nameOf(folder));
  } catch (error) {
    if (!['EADDRINUSE', 'EAGAIN'].includes((error as NodeJS.ErrnoException).code ?? '')) throw error;
    throw new FolderInUseError(`Another backend is running on ${folder}.`);
  }
}

/** A name that belongs to one process at a time, and the same for every path that leads to the folder. */
function nameOf(folder: string): string {
  const {dev, ino} = statSync(folder, {bigint: true});
  const name = `pelto-${dev}-${ino}`;
  // Linux: the first zero keeps it out of the file system. Some versions of Node.js fill a short one up, others don't.
  return process.platform === 'win32' ? `\\\\.\\pipe\\${name}` : `\0${name}`.padEnd(108, '\0');
}

function takeName(name: string): Promise<{close(): void}> {
  return new Promise((resolve, reject) => {
    const server = createServer(visitor => visitor.destroy()).once('error', reject);
    server.listen(name, () => resolve(server.unref()));
  });
}

/** macOS knows no such names, but locks a file as it opens it. */
function lockFile(file: string): {close(): void} {
  const EXCLUSIVELY = 0x20; // O_EXLOCK
  const descriptor = openSync(file, constants.O_CREAT | constants.O_RDWR | constants.O_NONBLOCK | EXCLUSIVELY);
  return {close: () => closeSync(descriptor)};
}
