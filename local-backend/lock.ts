import {rmSync} from 'node:fs';
import {connect, createServer, type Server} from 'node:net';
import {join, relative} from 'node:path';

export class FolderInUseError extends Error {}

/**
 * Keeps a second backend off this folder: two database servers on the same files destroy them.
 * The lock is a socket, since the system closes it with its process, however that ends.
 */
export async function lockFolder(folder: string): Promise<Server> {
  const file = join(folder, 'lock');
  // A socket's path may not be long, so it is seen from where the process runs
  const path = process.platform === 'win32' ? `\\\\.\\pipe\\${file.replace(/\W+/g, '-')}` : relative('', file);
  try {
    return await listen(path);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    if (await isAnswered(path)) throw new FolderInUseError(`Another backend is running on ${folder}.`);
    rmSync(path, {force: true});
    return listen(path);
  }
}

function listen(path: string): Promise<Server> {
  return new Promise((resolve, reject) => {
    const server = createServer(visitor => visitor.destroy()).once('error', reject);
    server.listen(path, () => resolve(server.unref()));
  });
}

function isAnswered(path: string): Promise<boolean> {
  return new Promise(resolve => {
    const socket = connect(path, () => {
      socket.destroy();
      resolve(true);
    }).once('error', () => resolve(false));
  });
}
