import {createServer, type Server, type Socket} from 'node:net';
import type {PGlite} from '@electric-sql/pglite';

const SSL_REQUEST = 80877103;
const GSS_REQUEST = 80877104;
const CANCEL_REQUEST = 80877102;
const PROTOCOL_3 = 196608;
const LONGEST_GREETING = 10_000;

/**
 * Lets any number of ordinary PostgreSQL clients share the one session of the embedded server. A client has the session
 * to itself from the first message of a statement until the server is idle again, so a transaction is never disturbed.
 */
export function openToClients(db: PGlite): Server {
  let session: Promise<void> = Promise.resolve();
  let lastClient: Socket | undefined;
  /** Waits for the session and takes it; the answer gives it back. */
  async function takeSession(client: Socket): Promise<() => void> {
    const before = session;
    let giveBack = () => {};
    session = new Promise(resolve => {
      giveBack = resolve;
    });
    await before;
    // Whoever typed "set role …" into psql must not take the backend's rights from it
    if (client !== lastClient) await db.exec('reset role; reset all');
    lastClient = client;
    return giveBack;
  }

  return createServer(socket => {
    socket.setNoDelay(true);
    serve(socket, db, takeSession)
      .catch(() => {})
      .finally(() => socket.destroy());
  });
}

async function serve(socket: Socket, db: PGlite, takeSession: (client: Socket) => Promise<() => void>) {
  let giveBack: (() => void) | null = null;
  socket.on('error', () => {}); // the loop below ends with the socket
  try {
    for await (const message of messagesOf(socket)) {
      if (message[0] === code('X')) return;
      giveBack ??= await takeSession(socket);
      const answer = await db.execProtocolRaw(new Uint8Array(message));
      if (answer.length) socket.write(answer);
      if (!isIdle(answer)) continue;
      giveBack();
      giveBack = null;
    }
  } finally {
    if (giveBack) {
      // the client left in the middle of a statement or a transaction
      await db.execProtocolRaw(new Uint8Array([code('S'), 0, 0, 0, 4]));
      await db.exec('rollback');
      giveBack();
    }
  }
}

const code = (letter: string) => letter.charCodeAt(0);

/** Whether the answer ends with "ready for the next statement, and in no transaction". */
function isIdle(answer: Uint8Array): boolean {
  const [type, , , , , state] = answer.subarray(-6);
  return type === code('Z') && state === code('I');
}

/** The client's messages, whole; what opens a connection is answered here where the embedded server knows no answer. */
async function* messagesOf(socket: Socket): AsyncGenerator<Buffer> {
  let started = false;
  let buffer = Buffer.alloc(0);
  for await (const chunk of socket) {
    buffer = Buffer.concat([buffer, chunk]);
    for (;;) {
      const head = started ? 5 : 8;
      if (buffer.length < head) break;
      const length = started ? buffer.readInt32BE(1) + 1 : buffer.readInt32BE(0);
      if (length < head || (!started && length > LONGEST_GREETING)) return; // no PostgreSQL client
      if (buffer.length < length) break;
      const message = buffer.subarray(0, length);
      buffer = buffer.subarray(length);
      const request = started ? null : message.readInt32BE(4);
      if (request === CANCEL_REQUEST) return;
      if (request === SSL_REQUEST || request === GSS_REQUEST) {
        socket.write('N');
        continue;
      }
      if (request !== null && request !== PROTOCOL_3) return;
      started = true;
      yield message;
    }
  }
}
