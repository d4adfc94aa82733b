import type {Server} from 'node:http';
import {WebSocketServer} from 'ws';
import {callerOf} from '../callers.ts';
import {type Backend, json, type Service} from '../service.ts';
import {Connection, type Feeds, type Limits, type Rights} from './connection.ts';
import {RowChanges} from './rowChanges.ts';

const usualLimits: Limits = {
  silence: 60_000,
  bytesPerMessage: 256 * 1024,
  messagesPerSecond: 100,
  channels: 100,
  unread: 8 * 1024 * 1024,
};

/** Row changes and broadcasts over a socket at /realtime/v1/websocket. */
export function openLiveFeeds(server: Server, backend: Backend, limits: Partial<Limits> = {}): LiveFeeds {
  const connections = new Set<Connection>();
  const feeds: Feeds = {
    keys: backend.keys,
    limits: {...usualLimits, ...limits},
    rowChanges: new RowChanges(backend.database),
    async rights(topic, {role, claims}) {
      const member = JSON.stringify({role, claims: JSON.stringify(claims)});
      const channel = topic.replace('realtime:', '');
      const [rights] = await backend.database.query<Rights>('select * from realtime.rights($1, $2)', [channel, member]);
      return rights as Rights;
    },
    broadcast(topic, payload, isPrivate, sender) {
      for (const connection of connections) connection.hearBroadcast(topic, payload, isPrivate, connection === sender);
    },
  };
  const sockets = new WebSocketServer({noServer: true, maxPayload: feeds.limits.bytesPerMessage});

  server.on('upgrade', (request, socket, head) => {
    const url = URL.canParse(request.url ?? '', backend.url) ? new URL(request.url ?? '', backend.url) : null;
    const version = url?.searchParams.get('vsn') ?? '1.0.0';
    const apiKey = url?.searchParams.get('apikey') ?? '';
    const refuse = (status: string) => {
      socket.on('error', () => {});
      socket.end(`HTTP/1.1 ${status}\r\nConnection: close\r\n\r\n`);
    };
    if (url?.pathname !== '/realtime/v1/websocket') return refuse('404 Not Found');
    if (version !== '1.0.0' && version !== '2.0.0') return refuse('400 Bad Request');
    if (!callerOf(apiKey, undefined, backend.keys)) return refuse('401 Unauthorized');
    sockets.handleUpgrade(request, socket, head, client => {
      const connection = new Connection(client, version, apiKey, feeds);
      connections.add(connection);
      client.on('close', () => connections.delete(connection));
    });
  });

  const check = setInterval(() => {
    for (const connection of connections) connection.check();
  }, 1000);

  return {
    close() {
      clearInterval(check);
      feeds.rowChanges.close();
      for (const client of sockets.clients) client.terminate();
    },
    async broadcasts({method, path, query, body, caller}) {
      const messages = method === 'POST' ? messagesIn(path, query, body) : null;
      if (!messages) return json(422, {message: 'Malformed broadcast'});
      for (const {topic, event, payload, private: isPrivate = false} of messages) {
        if (isPrivate && !(await feeds.rights(topic, caller)).may_send) continue;
        feeds.broadcast(`realtime:${topic}`, {type: 'broadcast', event, payload}, isPrivate);
      }
      return {status: 202};
    },
  };
}

export interface LiveFeeds {
  close(): void;
  /** Takes the broadcasts that clients send as ordinary requests while they have not joined a channel. */
  broadcasts: Service;
}

interface Broadcast {
  topic: string;
  event: string;
  payload: unknown;
  private?: boolean;
}

/** Several messages at /broadcast, or the payload of one at /broadcast/<topic>/events/<event>. */
function messagesIn(path: string, query: URLSearchParams, body: Buffer): Broadcast[] | null {
  const [, topic, event] = /^\/broadcast\/([^/]+)\/events\/([^/]+)$/.exec(path) ?? [];
  try {
    const sent = JSON.parse(body.toString());
    if (topic && event) {
      const isPrivate = query.get('private') === 'true';
      return [{topic: decodeURIComponent(topic), event: decodeURIComponent(event), payload: sent, private: isPrivate}];
    }
    const complete =
      path === '/broadcast' &&
      sent.messages.every((message: {topic: string; event: string}) => message.topic && message.event);
    return complete ? sent.messages : null;
  } catch {
    return null;
  }
}
