import {createServer, type Server, type Socket} from 'node:net';
import type {PGlite} from '@electric-sql/pglite';

const SSL_REQUEST = 80877103;
const GSS_REQUEST = 80877104;
const CANCEL_REQUEST = 80877102;
const PROTOCOL_3 = 196608;
const LONGEST_GREETING = 10_000;

interface Embedded {
  /** Opens the server anew after it gave up; fails as long as it can't be. */
  open(): Promise<PGlite>;
  giveUp(): void;
}

/** The embedded server while one client has it. */
interface Session {
  db: PGlite;
  giveBack(): void;
}

/**
 * Lets any number of ordinary PostgreSQL clients share the one session of the embedded server. A client has the session
 * to itself from the first message of a statement until the server is idle again, so a transaction is never disturbed.
 */
export function openToClients(embedded: Embedded): Server {
  let session: Promise<void> = Promise.resolve();
  let lastClient: Socket | undefined;
  /** Waits for the session and takes it. */
  async function takeSession(client: Socket): Promise<Session> {
    const before = session;
    let giveBack = () => {};
    session = new Promise(resolve => {
      giveBack = resolve;
    });
    await before;
    try {
      const db = await embedded.open();
      // Whoever typed "set role …" into psql must not take the backend's rights from it
      if (client !== lastClient) await db.exec('reset role; reset all');
      lastClient = client;
      return {db, giveBack};
    } catch (error) {
      client.write(refusal((error as Error).message));
      giveBack();
      throw error;
    }
  }

  return createServer(socket => {
    socket.setNoDelay(true);
    serve(socket, takeSession, embedded.giveUp)
      .catch(() => {})
      .finally(() => socket.destroy());
  });
}

async function serve(socket: Socket, takeSession: (client: Socket) => Promise<Session>, giveUp: () => void) {
  let session: Session | null = null;
  socket.on('error', () => {}); // the loop below ends with the socket
  try {
    for await (const message of messagesOf(socket)) {
      if (message[0] === code('X')) return;
      session ??= await takeSession(socket);
      const answer = await session.db.execProtocolRaw(new Uint8Array(message));
      if (answer.length) socket.write(answer);
      const gaveUp = isLastWord(answer);
      if (!gaveUp && !isIdle(answer)) continue;
      if (gaveUp) giveUp();
      session.giveBack();
      session = null;
      if (gaveUp) return;
    }
  } finally {
    if (session) {
      // the client left in the middle of a statement or a transaction
      await session.db.execProtocolRaw(new Uint8Array([code('S'), 0, 0, 0, 4]));
      await session.db.exec('rollback');
      session.giveBack();
    }
  }
}

const code = (letter: string) => letter.charCodeAt(0);

/** Whether the answer ends with "ready for the next statement, and in no transaction". */
function isIdle(answer: Uint8Array): boolean {
  const [type, , , , , state] = answer.subarray(-6);
  return type === code('Z') && state === code('I');
}

/** Whether the server panicked. It must not be asked again: it would never answer. */
const isLastWord = (answer: Uint8Array) => Buffer.from(answer.subarray(-1000)).includes('SPANIC\0VPANIC\0');

/** How a server turns a client away when the disk is full. */
function refusal(sentence: string): Buffer {
  const fields = Buffer.from(`SFATAL\0VFATAL\0C53100\0M${sentence}\0\0`);
  const head = Buffer.from([code('E'), 0, 0, 0, 0]);
  head.writeUInt32BE(fields.length + 4, 1);
  return Buffer.concat([head, fields]);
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
