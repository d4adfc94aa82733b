import {once} from 'node:events';
import {type AddressInfo, createServer} from 'node:net';

/** A port that nobody uses: the wanted one, which fails when it is taken, or any. */
export async function freePort(wanted = 0): Promise<number> {
  const server = createServer().listen(wanted, '127.0.0.1');
  await once(server, 'listening');
  const {port} = server.address() as AddressInfo;
  server.close();
  await once(server, 'close');
  return port;
}
