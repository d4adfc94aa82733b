import {mkdirSync} from 'node:fs';
import {PGlite} from '@electric-sql/pglite';
import {PGLiteSocketServer} from '@electric-sql/pglite-socket';

export interface RunningPostgres {
  /** A connection address that any PostgreSQL client takes. */
  address: string;
  stop(): Promise<void>;
}

/** The embedded PostgreSQL, opened to ordinary clients on the loopback interface. Port 0 takes any free one. */
export async function startPostgres(folder: string, port = 0): Promise<RunningPostgres> {
  mkdirSync(folder, {recursive: true});
  const db = await PGlite.create(folder);
  await addTurkishOrder(db);
  const server = new PGLiteSocketServer({db, host: '127.0.0.1', port, maxConnections: 100});
  await server.start();
  const [, opened] = server.getServerConn().split(':');
  return {
    address: `postgresql://postgres:postgres@127.0.0.1:${opened}/postgres`,
    async stop() {
      await server.stop();
      await db.close();
    },
  };
}

/** The embedded server carries only the world's common sorting rules, so the Turkish letters are put in their places here. */
async function addTurkishOrder(db: PGlite) {
  await db.exec(`
    create schema if not exists private;
    create collation if not exists private.turkish (provider = icu, locale = 'tr-TR',
      rules = '&C<ç<<<Ç &G<ğ<<<Ğ &[before 1]i<ı<<<I &i<<<İ &O<ö<<<Ö &S<ş<<<Ş &U<ü<<<Ü');
  `);
}
