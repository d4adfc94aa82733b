import {existsSync, readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';
import type {Backend} from '../service.ts';
import {bytesOf, settings, supabaseFolder} from '../settings.ts';
import {checksum, FileStore} from './fileStore.ts';
import {typeOf} from './pictures.ts';

/** Brings the buckets up to the settings. The sample files in supabase/samples/ lie in the folder of their bucket. */
export async function prepareFiles(backend: Backend) {
  const {database} = backend;
  const store = new FileStore(backend);
  await store.sweep();
  for (const [bucket, wanted] of Object.entries(settings.storage.buckets)) {
    await database.query(
      `insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types) values ($1, $1, $2, $3, $4)
       on conflict (id) do update set public = excluded.public, file_size_limit = excluded.file_size_limit,
         allowed_mime_types = excluded.allowed_mime_types`,
      [bucket, wanted.public, bytesOf(wanted.file_size_limit), wanted.allowed_mime_types],
    );
    const samples = join(supabaseFolder, 'samples', bucket);
    if (!existsSync(samples)) continue;
    const present = await database.query<{name: string; version: string; tag: string}>(
      "select name, version, metadata ->> 'eTag' as tag from storage.objects where bucket_id = $1 and owner_id is null",
      [bucket],
    );
    const tags = new Map(present.filter(({version}) => store.has(version)).map(({name, tag}) => [name, tag]));
    for (const name of readdirSync(samples)) {
      const type = typeOf(name);
      if (!type) continue;
      const bytes = readFileSync(join(samples, name));
      if (tags.get(name) === checksum(bytes)) continue;
      const file = {bucket, name, type, maxAge: 3600, bytes};
      await store.save({role: 'service_role', claims: {}}, file, 'add or replace');
    }
  }
}
