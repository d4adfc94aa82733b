import type {Caller} from '../database.ts';
import {type Answer, type Backend, json, type Request, type Service} from '../service.ts';
import {bytesOf, settings} from '../settings.ts';
import {FileStore} from './fileStore.ts';
import {isPicture} from './pictures.ts';
import {Refusal, refusalOf} from './refusal.ts';

interface StoredFile {
  id: string;
  name: string;
  version: string;
  metadata: {eTag: string; size: number; mimetype: string; cacheControl: string};
}

/** The public buckets. */
export function filesService(backend: Backend): Service {
  const {database} = backend;
  const store = new FileStore(backend);

  async function upload(request: Request, bucket: string, name: string): Promise<Answer> {
    checkName(name);
    const {bytes, type, maxAge} = await uploadIn(request);
    const {file_size_limit, allowed_mime_types} = settingsOf(bucket);
    if (bytes.length > bytesOf(file_size_limit)) {
      throw new Refusal(413, 'Payload too large', 'The object exceeded the maximum allowed size');
    }
    if (!allowed_mime_types.includes(type)) {
      throw new Refusal(415, 'invalid_mime_type', `mime type ${type} is not supported`);
    }
    if (!isPicture(bytes, type, name)) {
      throw new Refusal(415, 'invalid_mime_type', 'The file is not the picture that its name and type say');
    }
    const upsert = request.headers['x-upsert'] === 'true' ? 'add or replace' : 'add';
    const how = request.method === 'PUT' ? 'replace' : upsert;
    const id = await store.save(request.caller, {bucket, name, type, maxAge, bytes}, how);
    return json(200, {Id: id, Key: `${bucket}/${name}`});
  }

  /** A public bucket's files are there for everyone; elsewhere the row rules decide. */
  async function download({headers, caller}: Request, bucket: string, name: string, reader: Caller = caller) {
    const {rows} = await database.transaction(reader, client =>
      client.query<StoredFile>('select version, metadata from storage.objects where bucket_id = $1 and name = $2', [
        bucket,
        name,
      ]),
    );
    const file = rows[0];
    const body = file && (await store.read(file.version));
    if (!body) throw new Refusal(404, 'not_found', 'Object not found');
    const {eTag, mimetype, cacheControl} = file.metadata;
    const about = {etag: eTag, 'cache-control': cacheControl, 'x-content-type-options': 'nosniff'};
    if (headers['if-none-match'] === eTag) return {status: 304, headers: about};
    return {status: 200, headers: {...about, 'content-type': mimetype}, body};
  }

  async function remove({body, caller}: Request, bucket: string): Promise<Answer> {
    const {prefixes} = fieldsOf(body);
    if (!Array.isArray(prefixes) || prefixes.length > 1000 || !prefixes.every(name => typeof name === 'string')) {
      throw new Refusal(400, 'invalid_request', 'prefixes must be a list of at most 1000 names');
    }
    const {rows} = await database.transaction(caller, client =>
      client.query<StoredFile>('delete from storage.objects where bucket_id = $1 and name = any($2) returning *', [
        bucket,
        prefixes,
      ]),
    );
    await store.discard(rows.map(file => file.version));
    return json(200, rows);
  }

  /** The files and folders right under a folder; folders have no id. */
  async function list({body, caller}: Request, bucket: string): Promise<Answer> {
    const {prefix, limit, offset, search, sortBy} = fieldsOf(body);
    const folder = typeof prefix === 'string' ? prefix.replace(/^\/+|\/+$/g, '') : '';
    const {column, order} = (sortBy ?? {}) as Record<string, unknown>;
    const columns = ['name', 'created_at', 'updated_at', 'last_accessed_at'];
    const {rows} = await database.transaction(caller, client =>
      client.query(
        `with below as (
           select substr(name, length($2) + 1) as rest, id, created_at, updated_at, last_accessed_at, metadata
           from storage.objects where bucket_id = $1 and starts_with(name, $2)
         ), entries as (
           select rest as name, id, created_at, updated_at, last_accessed_at, metadata from below where rest not like '%/%'
           union all
           select distinct split_part(rest, '/', 1), null::uuid, null::timestamptz, null::timestamptz, null::timestamptz, null::jsonb
           from below where rest like '%/%'
         )
         select * from entries where strpos(lower(name), lower($3)) > 0
         order by ${columns.includes(column as string) ? column : 'name'} ${order === 'desc' ? 'desc' : 'asc'}, name
         limit $4 offset $5`,
        [bucket, folder && `${folder}/`, typeof search === 'string' ? search : '', count(limit, 100), count(offset, 0)],
      ),
    );
    return json(200, rows);
  }

  async function answer(request: Request): Promise<Answer> {
    const [, first, ...parts] = request.path.split('/').map(decodeURIComponent);
    if (first !== 'object') throw new Refusal(404, 'not_found', 'The local backend has no such file service');
    const reading = request.method === 'GET' || request.method === 'HEAD';
    if (reading && parts[0] === 'public') {
      const [, bucket = '', ...name] = parts;
      if (!settingsOf(bucket).public) throw new Refusal(404, 'not_found', 'Bucket not found');
      return download(request, bucket, name.join('/'), {role: 'service_role', claims: {}});
    }
    if (request.method === 'POST' && parts[0] === 'list' && parts.length === 2)
      return list(request, parts[1] as string);
    const [bucket = '', ...name] = parts;
    settingsOf(bucket);
    if (reading) return download(request, bucket, name.join('/'));
    if (request.method === 'DELETE' && !name.length) return remove(request, bucket);
    if (request.method === 'POST' || request.method === 'PUT') return upload(request, bucket, name.join('/'));
    throw new Refusal(404, 'not_found', 'The local backend has no such file service');
  }

  return async request => {
    try {
      return await answer(request);
    } catch (error) {
      const refusal = refusalOf(error);
      if (refusal instanceof Refusal) return refusal.answer();
      throw error;
    }
  };
}

function settingsOf(bucket: string) {
  const {buckets} = settings.storage;
  if (!Object.hasOwn(buckets, bucket)) throw new Refusal(404, 'Bucket not found', 'Bucket not found');
  return buckets[bucket] as (typeof buckets)[string];
}

function checkName(name: string) {
  const plain = /^[\w!.*'() &$@=;:+,?/-]{1,500}$/.test(name);
  if (!plain || name.split('/').some(part => part === '' || part === '.' || part === '..')) {
    throw new Refusal(400, 'InvalidKey', `Invalid key: ${name}`);
  }
}

/** The file itself as the body, or inside a form, which is how browsers send a Blob. */
async function uploadIn({headers, body}: Request) {
  const type = headers['content-type'] ?? '';
  if (!type.startsWith('multipart/form-data')) {
    const maxAge = Number(/max-age=(\d{1,9})/.exec(headers['cache-control'] ?? '')?.[1] ?? 3600);
    return {bytes: body, type: type.split(';')[0] as string, maxAge};
  }
  const answer = new Response(new Uint8Array(body), {headers: {'content-type': type}});
  // The app's own libraries know a smaller FormData than Node's
  const form = (await answer.formData().catch(() => null)) as unknown as Map<string, string | File> | null;
  const file = [...(form?.values() ?? [])].find(value => typeof value !== 'string');
  if (!form || !file) throw new Refusal(400, 'invalid_request', 'The form holds no file');
  return {
    bytes: Buffer.from(await file.arrayBuffer()),
    type: file.type,
    maxAge: count(Number(form.get('cacheControl')), 3600),
  };
}

const count = (value: unknown, otherwise: number) =>
  Number.isSafeInteger(value) && (value as number) >= 0 ? (value as number) : otherwise;

function fieldsOf(body: Buffer): Record<string, unknown> {
  try {
    const fields = JSON.parse(body.toString());
    if (typeof fields === 'object' && fields !== null) return fields;
  } catch {}
  throw new Refusal(400, 'invalid_request', 'The body is not JSON');
}
