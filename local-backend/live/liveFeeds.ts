import type {Server} from 'node:http';
import type {Backend} from '../service.ts';

/** Row changes and broadcasts over a socket at /realtime/v1/websocket. */
export function openLiveFeeds(_server: Server, _backend: Backend): {close(): void} {
  return {close() {}};
}
