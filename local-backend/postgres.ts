import {cpSync, existsSync, renameSync, rmSync, statfsSync} from 'node:fs';
import type {AddressInfo} from 'node:net';
import {join} from 'node:path';
import {PGlite} from '@electric-sql/pglite';
import {UnusableDataError} from './database.ts';
import {openToClients} from './wire.ts';

export interface RunningPostgres {
  /** A connection address that any PostgreSQL client takes. */
  address: string;
  stop(): Promise<void>;
}

/** The embedded PostgreSQL, opened to ordinary clients on the loopback interface. */
export async function startPostgres(folder: string): Promise<RunningPostgres> {
  if (!existsSync(folder)) await copyEmptyDatabase(folder);
  let db: PGlite | null = await open(folder);
  await addTurkishOrder(db);
  const server = openToClients({
    async open() {
      db ??= await open(folder);
      return db;
    },
    giveUp() {
      db = null;
    },
  });
  await new Promise<void>(done => server.listen(0, '127.0.0.1', done));
  const {port} = server.address() as AddressInfo;
  return {
    address: `postgresql://postgres:postgres@127.0.0.1:${port}/postgres`,
    async stop() {
      server.close();
      await db?.close();
    },
  };
}

/** What the server needs to open its files, and to write at all: it begins a file of 16 MB for its next changes. */
const ROOM = 40 * 1024 * 1024;

async function open(folder: string): Promise<PGlite> {
  const {bavail, bsize} = statfsSync(folder);
  if (bavail * bsize < ROOM) throw new Error('No space left on device');
  return PGlite.create(folder).catch(cause => {
    throw new UnusableDataError(`The data in ${folder} cannot be opened.`, {cause});
  });
}

/** Kept beside the program that made it, so that a new version of the program makes its own. */
const emptyDatabase = join(import.meta.dirname, '../node_modules/@electric-sql/pglite/empty-database');

/** Making an empty database takes seconds and copying one a moment, so it is made only once. */
async function copyEmptyDatabase(folder: string) {
  if (!existsSync(emptyDatabase)) {
    const draft = `${emptyDatabase}-${process.pid}`;
    const db = await PGlite.create(draft);
    await db.close();
    try {
      renameSync(draft, emptyDatabase);
    } catch (error) {
      rmSync(draft, {recursive: true});
      if (!existsSync(emptyDatabase)) throw error; // else another start was faster
    }
  }
  cpSync(emptyDatabase, folder, {recursive: true});
}

/** The embedded server carries only the world's common sorting rules, so the Turkish letters are put in their places here. */
async function addTurkishOrder(db: PGlite) {
  await db.exec(`
    create schema if not exists private;
    create collation if not exists private.turkish (provider = icu, locale = 'tr-TR',
      rules = '&C<ç<<<Ç &G<ğ<<<Ğ &[before 1]i<ı<<<I &i<<<İ &O<ö<<<Ö &S<ş<<<Ş &U<ü<<<Ü');
  `);
}
