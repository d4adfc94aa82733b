import {randomUUID} from 'node:crypto';
import {Worker} from 'node:worker_threads';
import {truncates} from 'bcryptjs';

/** What to do with a password: compare it with a hash, or make its hash. */
interface Task {
  password: string;
  encrypted?: string;
}

let worker: Worker | undefined;
const waiting: ((result: never) => void)[] = [];

/** Hashes are slow on purpose. On a thread of their own they hold up no other request; answers come in order. */
function work<Result>(task: Task): Promise<Result> {
  if (!worker) {
    worker = new Worker(new URL('./passwordWorker.mjs', import.meta.url), {execArgv: []});
    worker.on('message', result => waiting.shift()?.(result as never));
    worker.unref();
  }
  worker.postMessage(task);
  return new Promise(resolve => waiting.push(resolve));
}

export const hashPassword = (password: string) => work<string>({password});

/** Compared with when there is no account, so that the time an answer takes doesn't tell who has one. */
let nobodys: Promise<string> | undefined;

export async function isPassword(password: string, encrypted: string | null | undefined): Promise<boolean> {
  nobodys ??= hashPassword(randomUUID());
  const same = await work<boolean>({password, encrypted: encrypted || (await nobodys)});
  return same && !!encrypted && !truncates(password);
}
