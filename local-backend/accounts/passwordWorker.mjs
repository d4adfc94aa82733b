// Plain JavaScript: a new thread starts without the loader that reads TypeScript.
import {parentPort} from 'node:worker_threads';
import {compareSync, hashSync} from 'bcryptjs';

const COST = 10;

function isSame(password, encrypted) {
  try {
    return compareSync(password, encrypted);
  } catch {
    return false; // no hash at all
  }
}

parentPort.on('message', ({password, encrypted}) =>
  parentPort.postMessage(encrypted === undefined ? hashSync(password, COST) : isSame(password, encrypted)),
);
