import {randomBytes} from 'node:crypto';
import {readdirSync, readFileSync} from 'node:fs';
import {request} from 'node:https';
import {join} from 'node:path';
import pg from 'pg';
import {removeUnusedPictures} from '../../supabase/functions/pictures/removeUnusedPictures';
import {backend, backendFolder, newClient, newMember} from '../testClient';

const mark = randomBytes(16);
const JPEG = Buffer.concat([Buffer.from('ffd8ffe000104a46494600010100000100010000ffd9', 'hex'), mark]);
const PNG = Buffer.concat([Buffer.from('89504e470d0a1a0a0000000d49484452', 'hex'), mark]);
const jpeg = {contentType: 'image/jpeg'};
type Member = Awaited<ReturnType<typeof newMember>>;
let ayse: Member;
let bora: Member;

beforeAll(async () => {
  [ayse, bora] = [await newMember(), await newMember()];
});

/** How many pictures of these tests the backend keeps. Others upload and remove theirs meanwhile. */
function storedFiles() {
  const folder = join(backendFolder, 'files');
  const isOurs = (name: string) => {
    try {
      return readFileSync(join(folder, name)).includes(mark);
    } catch {
      return false; // just removed
    }
  };
  return readdirSync(folder).filter(isOurs).length;
}

test('a member uploads, replaces, lists and removes pictures that everyone sees', async () => {
  const avatars = ayse.client.storage.from('avatars');
  const name = `${ayse.id}/avatar.jpg`;
  const before = storedFiles();
  expect((await avatars.upload(name, JPEG, jpeg)).data).toMatchObject({path: name, fullPath: `avatars/${name}`});
  expect((await avatars.upload(name, JPEG, jpeg)).error?.message).toBe('The resource already exists');
  const newer = Buffer.concat([JPEG, JPEG]);
  expect((await avatars.upload(name, newer, {...jpeg, upsert: true})).error).toBeNull();
  const blob = new Blob([new Uint8Array(PNG)], {type: 'image/png'});
  expect((await avatars.upload(`${ayse.id}/avatar.png`, blob)).error).toBeNull();
  expect(storedFiles()).toBe(before + 2);

  const seen = await fetch(`${avatars.getPublicUrl(name).data.publicUrl}?v=1`);
  expect(seen.headers.get('content-type')).toBe('image/jpeg');
  expect(Buffer.from(await seen.arrayBuffer())).toEqual(newer);
  const again = await fetch(seen.url, {headers: {'if-none-match': seen.headers.get('etag') ?? ''}});
  expect(again.status).toBe(304);

  expect((await avatars.list(ayse.id)).data?.map(file => file.name)).toEqual(['avatar.jpg', 'avatar.png']);
  expect((await avatars.list()).data).toMatchObject([{name: ayse.id, id: null}]);
  expect((await avatars.list(ayse.id, {limit: 1, offset: 1})).data).toHaveLength(1);
  const removed = await avatars.remove([name, `${ayse.id}/avatar.png`, 'gone.jpg']);
  expect(removed.data).toHaveLength(2);
  expect((await fetch(seen.url)).ok).toBe(false);
  expect(storedFiles()).toBe(before);
});

test("another member's folder is closed", async () => {
  const [hers, his] = [ayse.client.storage.from('posts'), bora.client.storage.from('posts')];
  const name = `${ayse.id}/1.jpg`;
  await hers.upload(name, JPEG, jpeg);
  const before = storedFiles();
  expect((await his.upload(`${ayse.id}/2.jpg`, JPEG, jpeg)).error?.message).toMatch('row-level security');
  expect((await his.upload(name, PNG, {...jpeg, upsert: true})).error).not.toBeNull();
  expect((await his.upload(name, JPEG, {...jpeg, upsert: true})).error?.message).toMatch('row-level security');
  expect((await his.update(name, JPEG, jpeg)).error?.message).toBe('Object not found');
  expect((await his.remove([name])).data).toEqual([]);
  expect((await his.list(ayse.id)).data).toEqual([]);
  expect(storedFiles()).toBe(before);
  expect((await hers.download(name)).data?.size).toBe(JPEG.length);
});

test('only pictures of the allowed kinds and sizes are taken', async () => {
  const avatars = ayse.client.storage.from('avatars');
  const attempt = async (name: string, bytes: Buffer, contentType: string) =>
    (await avatars.upload(`${ayse.id}/${name}`, bytes, {contentType})).error?.message;
  expect(await attempt('a.jpg', Buffer.from('<script>'), 'image/jpeg')).toMatch('not the picture');
  expect(await attempt('a.jpg', PNG, 'image/png')).toMatch('not the picture');
  expect(await attempt('a.html', JPEG, 'image/jpeg')).toMatch('not the picture');
  expect(await attempt('a.svg', Buffer.from('<svg>'), 'image/svg+xml')).toMatch('not supported');
  expect(await attempt('a.jpg', Buffer.alloc(0), 'image/jpeg')).toMatch('not the picture');
  const large = Buffer.concat([JPEG, Buffer.alloc(5 * 1024 ** 2)]);
  expect(await attempt('a.jpg', large, 'image/jpeg')).toBe('The object exceeded the maximum allowed size');
  const huge = Buffer.concat([JPEG, Buffer.alloc(21 * 1024 ** 2)]);
  expect(await attempt('a.jpg', huge, 'image/jpeg')).toBe('Payload too large');
});

test.each([
  '..%2F..%2Fkeys.json',
  '%2e%2e%2fkeys.json',
  '..%5Ckeys.json',
  '%00',
  '%zz',
  '../../avatars',
  'ş.jpg',
  '',
  'x/',
])('the name %j is refused for writing and finds nothing', async name => {
  const headers = {
    apikey: backend.publishableKey,
    authorization: `Bearer ${ayse.session.access_token}`,
    'content-type': 'image/jpeg',
  };
  const address = `${backend.url}/storage/v1/object/avatars/${ayse.id}/${name}`;
  const written = await fetch(address, {method: 'POST', headers, body: new Uint8Array(JPEG)});
  expect([written.status, (await fetch(address.replace('object/', 'object/public/'))).status]).toEqual([400, 400]);
});

test('an interrupted upload leaves neither row nor file', async () => {
  const before = storedFiles();
  const name = `${ayse.id}/half.jpg`;
  await new Promise(done => {
    const upload = request(`${backend.url}/storage/v1/object/avatars/${name}`, {
      method: 'POST',
      headers: {
        apikey: backend.publishableKey,
        authorization: `Bearer ${ayse.session.access_token}`,
        'content-type': 'image/jpeg',
        'content-length': 100_000,
      },
    });
    upload.on('error', done);
    upload.write(JPEG, () => setTimeout(() => upload.destroy(new Error('the phone went into a tunnel')), 100));
  });
  expect((await ayse.client.storage.from('avatars').list(ayse.id)).data).toEqual([]);
  expect(storedFiles()).toBe(before);
});

test('the file service removes the pictures that nothing shows any more', async () => {
  const posts = ayse.client.storage.from('posts');
  const [shown, unused] = [`${ayse.id}/shown.jpg`, `${ayse.id}/unused.jpg`];
  for (const name of [shown, unused]) expect((await posts.upload(name, JPEG, jpeg)).error).toBeNull();
  const image_url = posts.getPublicUrl(shown).data.publicUrl;
  expect((await ayse.client.from('feed_posts').insert({author_id: ayse.id, image_url})).error).toBeNull();
  const database = new pg.Client(backend.database);
  await database.connect();
  await database.query("update storage.objects set updated_at = now() - interval '2 hours' where name = any ($1)", [
    [shown, unused],
  ]);
  await database.end();

  const before = storedFiles();
  const service = newClient({...backend, publishableKey: backend.serviceKey});
  await removeUnusedPictures(
    async () => (await service.rpc('unused_pictures')).data,
    (bucket, names) => service.storage.from(bucket).remove(names),
  );
  expect(storedFiles()).toBe(before - 1);
  expect((await posts.list(ayse.id)).data?.map(({name}) => name)).toContain('shown.jpg');
});
