import type {Server} from 'node:http';
import {WebSocketServer} from 'ws';
import {callerOf} from '../callers.ts';
import {type Backend, json, type Service} from '../service.ts';
import {Connection, type Feeds, type Limits} from './connection.ts';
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
    broadcast(topic, payload, sender) {
      for (const connection of connections) connection.hearBroadcast(topic, payload, connection === sender);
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
    async broadcasts({method, path, body}) {
      const messages = method === 'POST' ? messagesIn(path, body) : null;
      if (!messages) return json(422, {message: 'Malformed broadcast'});
      for (const {topic, event, payload} of messages)
        feeds.broadcast(`realtime:${topic}`, {type: 'broadcast', event, payload});
      return {status: 202};
    },
  };
}

export interface LiveFeeds {
  close(): void;
  /** Takes the broadcasts that clients send as ordinary requests while they have not joined a channel. */
  broadcasts: Service;
}

/** Several messages at /broadcast, or the payload of one at /broadcast/<topic>/events/<event>. */
function messagesIn(path: string, body: Buffer): {topic: string; event: string; payload: unknown}[] | null {
  const [, topic, event] = /^\/broadcast\/([^/]+)\/events\/([^/]+)$/.exec(path) ?? [];
  try {
    const sent = JSON.parse(body.toString());
    if (topic && event) return [{topic: decodeURIComponent(topic), event: decodeURIComponent(event), payload: sent}];
    const complete =
      path === '/broadcast' &&
      sent.messages.every((message: {topic: string; event: string}) => message.topic && message.event);
    return complete ? sent.messages : null;
  } catch {
    return null;
  }
}
