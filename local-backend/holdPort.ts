import {once} from 'node:events';
import {type AddressInfo, createServer} from 'node:net';

/**
 * Takes a port, or any free one for 0, until the server that is to listen on it is ready.
 * A taken port is refused at once, and on a busy machine nobody else gets it meanwhile.
 */
export async function holdPort(wanted: number): Promise<{port: number; release(): Promise<void>}> {
  const holder = createServer(visitor => visitor.destroy()).listen(wanted, '127.0.0.1');
  await once(holder, 'listening');
  return {
    port: (holder.address() as AddressInfo).port,
    async release() {
      holder.close();
      await once(holder, 'close');
    },
  };
}
