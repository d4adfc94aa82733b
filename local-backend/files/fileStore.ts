import {createHash, randomUUID} from 'node:crypto';
import {existsSync, mkdirSync, readdirSync} from 'node:fs';
import {open, readFile, rm} from 'node:fs/promises';
import {join} from 'node:path';
import type {PoolClient} from 'pg';
import type {Caller} from '../database.ts';
import type {Backend} from '../service.ts';
import {Refusal} from './refusal.ts';

export interface NewFile {
  bucket: string;
  name: string;
  type: string;
  /** Seconds that a browser may keep it. */
  maxAge: number;
  bytes: Buffer;
}

export const checksum = (bytes: Buffer) => `"${createHash('md5').update(bytes).digest('hex')}"`;

/**
 * The files of all buckets. Each lies under a random name, its version, and a row in storage.objects says what it is:
 * so a name can't lead out of the folder, and a file without a row doesn't exist for anyone.
 */
export class FileStore {
  private readonly folder: string;
  private readonly database: Backend['database'];

  constructor({folder, database}: Backend) {
    this.folder = join(folder, 'files');
    this.database = database;
    mkdirSync(this.folder, {recursive: true});
  }

  has(version: string): boolean {
    return existsSync(join(this.folder, version));
  }

  /** Null when the file has just been replaced or removed. */
  read(version: string): Promise<Buffer | null> {
    return readFile(join(this.folder, version)).catch(() => null);
  }

  async discard(versions: string[]) {
    await Promise.all(versions.map(version => rm(join(this.folder, version), {force: true})));
  }

  /** Writes the file first and its row second, under the caller's rights; without the row the file goes again. */
  async save(caller: Caller, file: NewFile, how: 'add' | 'add or replace' | 'replace'): Promise<string> {
    const version = randomUUID();
    try {
      const handle = await open(join(this.folder, version), 'wx');
      try {
        await handle.writeFile(file.bytes);
        await handle.sync();
      } finally {
        await handle.close();
      }
      const {id, replaced} = await this.database.transaction(caller, client =>
        writeRow(client, caller, file, version, how),
      );
      await this.discard(replaced);
      return id;
    } catch (error) {
      await this.discard([version]);
      throw error;
    }
  }

  /** Removes what uploads and deletions left behind when the backend was killed. */
  async sweep() {
    const rows = await this.database.query<{version: string}>('select version from storage.objects');
    const known = new Set(rows.map(row => row.version));
    await this.discard(readdirSync(this.folder).filter(version => !known.has(version)));
  }
}

async function writeRow(client: PoolClient, caller: Caller, file: NewFile, version: string, how: string) {
  const {bucket, name, type, maxAge, bytes} = file;
  const metadata = {eTag: checksum(bytes), size: bytes.length, mimetype: type, cacheControl: `max-age=${maxAge}`};
  const {rows: earlier} =
    how === 'add'
      ? {rows: []}
      : await client.query('select id, version from storage.objects where bucket_id = $1 and name = $2 for update', [
          bucket,
          name,
        ]);
  const id: string = earlier[0]?.id ?? randomUUID();
  if (how === 'replace') {
    if (!earlier[0]) throw new Refusal(404, 'not_found', 'Object not found');
    await client.query('update storage.objects set version = $2, metadata = $3, updated_at = now() where id = $1', [
      id,
      version,
      metadata,
    ]);
  } else {
    const replacing = `on conflict (bucket_id, name) do update
      set version = excluded.version, metadata = excluded.metadata, updated_at = now()`;
    await client.query(
      `insert into storage.objects (id, bucket_id, name, version, owner, owner_id, metadata)
       values ($1, $2, $3, $4, $5::uuid, $5::text, $6) ${how === 'add' ? '' : replacing}`,
      [id, bucket, name, version, caller.claims.sub ?? null, metadata],
    );
  }
  return {id, replaced: earlier.map(row => row.version as string)};
}
