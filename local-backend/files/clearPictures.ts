import {removeUnusedPictures} from '../../supabase/functions/pictures/removeUnusedPictures.ts';
import type {Caller} from '../database.ts';
import type {Backend, Service} from '../service.ts';

const SERVICE: Caller = {role: 'service_role', claims: {role: 'service_role'}};
const HOUR_MS = 3_600_000;

/** Deletes the pictures that nothing shows any more, at once and then every hour, as the hosted project's function does. */
export function startClearingPictures({database}: Backend, files: Service): {stop(): Promise<void>} {
  const listUnused = async () => {
    const {rows} = await database.transaction(SERVICE, client =>
      client.query('select * from public.unused_pictures()'),
    );
    return rows;
  };
  const remove = (bucket: string, names: string[]) =>
    files({
      method: 'DELETE',
      path: `/object/${bucket}`,
      query: new URLSearchParams(),
      headers: {},
      body: Buffer.from(JSON.stringify({prefixes: names})),
      caller: SERVICE,
      address: '',
    });
  let running = Promise.resolve();
  const clear = () => {
    running = removeUnusedPictures(listUnused, remove).catch(error => console.error(`Pictures: ${error.message}`));
  };
  clear();
  const timer = setInterval(clear, HOUR_MS);
  return {
    async stop() {
      clearInterval(timer);
      await running;
    },
  };
}
