import type {IncomingMessage, Server, ServerResponse} from 'node:http';
import {createServer} from 'node:https';
import {callerOf} from './callers.ts';
import {type Answer, type Backend, json, type Service} from './service.ts';

const LARGEST_BODY = 20 * 1024 * 1024;

const openToEveryOrigin = {
  'access-control-allow-origin': '*',
  'access-control-allow-headers': '*, authorization',
  'access-control-allow-methods': 'GET, HEAD, POST, PATCH, PUT, DELETE, OPTIONS',
  'access-control-expose-headers': 'Content-Range, Date, Location',
  'access-control-max-age': '86400',
};

/** A prefix that ends with "/" and the service behind it. `open` ones answer without the project's key. */
export interface Mount {
  prefix: string;
  service: Service;
  open?: boolean | ((path: string) => boolean);
  /** What it answers to a session that is over; status 401 if nothing is said. */
  expired?: Answer;
}

/** One encrypted server for all services; what no prefix claims goes to `otherwise`. */
export function createBackendServer(
  certificate: {key: string; cert: string},
  backend: Backend,
  mounts: Mount[],
  otherwise: Service,
): Server {
  async function answer(incoming: IncomingMessage): Promise<Answer> {
    if (incoming.method === 'OPTIONS') return {status: 204};
    const url = new URL(incoming.url ?? '/', backend.url);
    const mount = mounts.find(({prefix}) => url.pathname.startsWith(prefix));
    const path = mount ? url.pathname.slice(mount.prefix.length - 1) : url.pathname;
    const open = !mount || (typeof mount.open === 'function' ? mount.open(path) : mount.open);
    const apiKey = incoming.headers.apikey ?? url.searchParams.get('apikey') ?? undefined;
    const bearer = /^Bearer (.+)$/i.exec(incoming.headers.authorization ?? '')?.[1];
    const caller = callerOf(apiKey?.toString(), bearer, backend.keys);
    if (!caller && !open) {
      return apiKey
        ? (mount?.expired ??
            json(401, {code: 'PGRST301', message: 'JWT expired or invalid', details: null, hint: null}))
        : json(401, {
            message: 'No API key found in request',
            hint: 'No `apikey` request header or url param was found.',
          });
    }
    const body = await readBody(incoming);
    if (!body) return json(413, {message: 'Payload too large'});
    url.searchParams.delete('apikey');
    return (mount?.service ?? otherwise)({
      method: incoming.method ?? 'GET',
      path,
      query: url.searchParams,
      headers: incoming.headers,
      body,
      caller: caller ?? {role: 'anon', claims: {role: 'anon'}},
      address: incoming.socket.remoteAddress ?? '',
    });
  }

  const server = createServer(certificate, async (incoming, outgoing) => {
    let result: Answer;
    try {
      result = await answer(incoming);
    } catch (error) {
      if (incoming.socket.destroyed) return; // the caller hung up in the middle of the request
      result = failed(error as NodeJS.ErrnoException);
    }
    send(outgoing, result, incoming.method === 'HEAD');
  });
  // Clients keep a connection for their next request. Closing it in the moment in which that is sent would lose it.
  server.keepAliveTimeout = 120_000;
  return server;
}

/** A malformed address, a full disk or a service's own mistake must not take the others down. */
function failed(error: NodeJS.ErrnoException): Answer {
  if (error instanceof URIError || error.code === 'ERR_INVALID_URL') return json(400, {message: 'Malformed request'});
  const diskIsFull = error.code === 'ENOSPC' || error.code === '53100';
  console.error(diskIsFull ? 'The disk is full: nothing can be saved.' : error);
  return diskIsFull ? json(507, {message: 'The disk is full'}) : json(500, {message: 'Internal server error'});
}

function send(outgoing: ServerResponse, {status, headers, body = ''}: Answer, headOnly: boolean) {
  outgoing.writeHead(status, {...openToEveryOrigin, ...headers, 'content-length': Buffer.byteLength(body)});
  outgoing.end(headOnly ? undefined : body);
}

/** Null when the body is larger than any request may be. */
async function readBody(incoming: IncomingMessage): Promise<Buffer | null> {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of incoming) {
    size += chunk.length;
    if (size <= LARGEST_BODY) chunks.push(chunk);
  }
  return size <= LARGEST_BODY ? Buffer.concat(chunks) : null;
}
