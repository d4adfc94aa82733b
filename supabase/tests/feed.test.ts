import {asMember, type MemberDatabase} from './asMember';
import {addListing, insert} from './matches';
import {AYSE, BORA, CAN, DENIZ, ECE, OPERATOR} from './members';

const post = async (db: MemberDatabase, row: object = {}): Promise<string> =>
  (await insert(db, 'feed_posts', {author_id: AYSE, body: 'Kort boş', ...row})).id;
const comment = async (db: MemberDatabase, post_id: string, author_id: string, body = 'Geliyorum'): Promise<string> =>
  (await insert(db, 'feed_comments', {post_id, author_id, body})).id;
const block = 'insert into blocks (blocked_id) values ($1)';

test('a post cannot be forged: neither its author, its date, a result nor somebody else’s picture', () =>
  asMember(AYSE, async db => {
    const picture = (member: string, host = 'x') => `https://${host}/storage/v1/object/public/posts/${member}/1.jpg`;
    const add = (columns: string, ...values: unknown[]) =>
      db.refusal(`insert into feed_posts (author_id, body, ${columns}) values ($1, 'Selam', $2)`, [AYSE, ...values]);
    expect(await db.refusal("insert into feed_posts (author_id, body) values ($1, 'Selam')", [BORA])).toMatch(
      'row-level security',
    );
    expect(await add('created_at', new Date('2999-01-01'))).toMatch('permission denied');
    expect(await add('result_id', AYSE)).toMatch('permission denied');
    expect(await add('image_url', picture(BORA))).toMatch('Kendi yüklediğin');
    expect(await add('image_url', `${picture(AYSE)}?next=https://evil.example`)).toMatch('Kendi yüklediğin');
    expect(await add('image_url', 'javascript:alert(1)')).toMatch('Kendi yüklediğin');
    expect(await add('tagged_ids', [AYSE])).toMatch('violates check');

    // The picture comes from the project, whichever server the address named.
    await db.query("select set_config('request.jwt.claims', $1, true)", [
      JSON.stringify({sub: AYSE, iss: 'https://pelto.example/auth/v1'}),
    ]);
    const [sent] = await db.query('insert into feed_posts (author_id, image_url) values ($1, $2) returning image_url', [
      AYSE,
      `${picture(AYSE, 'evil.example')}#1.333`,
    ]);
    expect(sent.image_url).toBe(`${picture(AYSE, 'pelto.example')}#1.333`);
  }));

test('a post and a comment come once under the same name, and each member has names of their own', () =>
  asMember(AYSE, async db => {
    const id = await post(db, {send_key: 'a'});
    const posted = "insert into feed_posts (author_id, body, send_key) values ($1, 'Kort doldu', 'a')";
    const written = "insert into feed_comments (author_id, post_id, body, send_key) values ($1, $2, 'Geliyorum', 'a')";
    await db.query(written, [AYSE, id]);
    expect(await db.refusal(posted, [AYSE])).toMatch('duplicate key');
    expect(await db.refusal(written, [AYSE, id])).toMatch('duplicate key');
    await db.as(BORA);
    await db.query(posted, [BORA]);
    await db.query(written, [BORA, id]);
  }));

test('authors alone edit, the schema dates the edit, and an empty post is refused', () =>
  asMember(AYSE, async db => {
    const id = await post(db);
    const edit = "update feed_posts set body = $2, edited_at = '2001-01-01' where id = $1 returning edited_at";
    const [edited] = await db.query(edit, [id, 'Kort doldu']);
    expect(Date.now() - edited.edited_at).toBeLessThan(60_000);
    expect(await db.refusal(edit, [id, null])).toMatch('violates check');
    expect(await db.refusal(edit, [id, ' \n '])).toMatch('violates check');
    expect(await db.refusal(edit, [id, 'a'.repeat(1001)])).toMatch('violates check');
    for (const other of [BORA, OPERATOR]) {
      await db.as(other);
      expect(await db.query(edit, [id, 'Ele geçirildi'])).toEqual([]);
    }
  }));

test('a tagged member is told once; whom a block parts from the author is not tagged', () =>
  asMember(CAN, async db => {
    await db.query(block, [AYSE]);
    await db.as(AYSE);
    const id = await post(db, {tagged_ids: [BORA, CAN, BORA]});
    const read = 'select tagged_ids from feed_posts where id = $1';
    expect(await db.query(read, [id])).toEqual([{tagged_ids: [BORA]}]);
    await db.query('update feed_posts set tagged_ids = $2 where id = $1', [id, [DENIZ, BORA]]);
    expect(await db.query(read, [id])).toEqual([{tagged_ids: [DENIZ, BORA]}]);
    await db.as('schema');
    expect(await db.query("select user_id, link from notifications where kind = 'tag' order by user_id")).toEqual([
      {user_id: BORA, link: `/post/${id}`},
      {user_id: DENIZ, link: `/post/${id}`},
    ]);
  }));

test('likes are one each, in one’s own name, and ring once however often they are given', () =>
  asMember(AYSE, async db => {
    const id = await post(db);
    await db.as(BORA);
    const like = 'insert into feed_likes (post_id, user_id) values ($1, $2)';
    expect(await db.refusal(like, [id, CAN])).toMatch('row-level security');
    for (let time = 0; time < 3; time++) {
      await db.query(like, [id, BORA]);
      expect(await db.refusal(like, [id, BORA])).toMatch('duplicate key');
      await db.query('delete from feed_likes where post_id = $1 and user_id = $2', [id, BORA]);
    }
    await db.query(like, [id, BORA]);
    await db.as(CAN);
    expect(await db.query('delete from feed_likes returning 1')).toEqual([]);
    await db.as(AYSE);
    await db.query(like, [id, AYSE]);
    expect(await db.query('select title, body from notifications')).toEqual([
      {title: 'Bora Bal paylaşımını beğendi', body: 'Kort boş'},
    ]);
  }));

test('comments cannot be forged, pinned by their writer or answered from behind a block', () =>
  asMember(AYSE, async db => {
    const id = await post(db);
    await db.query(block, [CAN]);
    await db.as(BORA);
    const written = await comment(db, id, BORA);
    const add = 'insert into feed_comments (post_id, author_id, body) values ($1, $2, $3)';
    expect(await db.refusal(add, [id, AYSE, 'Selam'])).toMatch('row-level security');
    expect(await db.refusal(add, [id, BORA, '  '])).toMatch('violates check');
    expect(await db.refusal(add, [id, BORA, 'a'.repeat(501)])).toMatch('violates check');
    expect(await db.refusal(`insert into feed_comments (post_id, body, pinned) values ($1, 'x', true)`, [id])).toMatch(
      'permission denied',
    );
    expect(await db.refusal('update feed_comments set pinned = true')).toMatch('permission denied');
    const pin = 'select toggle_comment_pin($1)';
    expect(await db.refusal(pin, [written])).toMatch('sadece paylaşımın sahibi');
    await db.as(CAN);
    expect(await db.refusal(add, [id, CAN, 'Ben de'])).toMatch('row-level security');
    expect(await db.refusal('insert into feed_likes (post_id, user_id) values ($1, $2)', [id, CAN])).toMatch(
      'row-level security',
    );
    await db.as(AYSE);
    for (const pinned of [true, false]) {
      await db.query(pin, [written]);
      expect(await db.query('select pinned from feed_comments')).toEqual([{pinned}]);
    }
  }));

test('a pinned comment stands under its post, however many follow it', () =>
  asMember('schema', async db => {
    const post_id = await post(db);
    const pinned = {post_id, author_id: BORA, body: 'Kort 3', pinned: true, created_at: new Date(0)};
    await insert(db, 'feed_comments', pinned);
    const later =
      "insert into feed_comments (post_id, author_id, body) select $1, $2, 'Ben de' from generate_series(1, 300)";
    await db.query(later, [post_id, BORA]);
    await db.as(AYSE);
    expect(await db.query('select body from newest_comments($1) where pinned', [post_id])).toEqual([{body: 'Kort 3'}]);
  }));

test.each([
  ['post', 'a stranger', BORA, 0],
  ['post', 'its author', AYSE, 1],
  ['post', 'an operator', OPERATOR, 1],
  ['comment', 'a stranger', CAN, 0],
  ['comment', 'its writer', BORA, 1],
  ['comment', "the post's author", AYSE, 1],
  ['comment', 'an operator', OPERATOR, 1],
])('a %s is deleted by %s: %#', (thing, _, member, deleted) =>
  asMember(AYSE, async db => {
    const id = await post(db);
    await db.as(BORA);
    const written = await comment(db, id, BORA);
    await db.as(member);
    const [table, row] = thing === 'post' ? ['feed_posts', id] : ['feed_comments', written];
    expect(await db.query(`delete from ${table} where id = $1 returning 1`, [row])).toHaveLength(deleted);
    await db.as('schema');
    expect(await db.query('select 1 from feed_comments')).toHaveLength(1 - deleted);
  }),
);

test('a result posts itself when it counts, and hides with its comments while the operators look into it', () =>
  asMember('schema', async db => {
    const match = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    await db.as(BORA);
    await db.query("select submit_match_result($1, 'A', '6-4 6-4')", [match]);
    await db.as(ECE);
    const read = 'select id, author_id from feed_posts where result_id is not null';
    const [posted] = await db.query(read);
    expect(posted.author_id).toBe(AYSE);
    await comment(db, posted.id, ECE, 'Tebrikler');
    await db.as(AYSE);
    expect(await db.query("update feed_posts set body = 'Ezdim' returning 1")).toEqual([]);
    await db.as(BORA);
    await db.query("select object_match_result(id, 'Skor yanlış') from match_results");
    expect(await db.query(read)).toEqual([]);
    await db.as(OPERATOR);
    await db.query("select admin_decide_result(id, 'B', '4-6 4-6') from match_results");
    expect(await db.query(read)).toEqual([posted]);
    expect(await db.query('select body from feed_comments')).toEqual([{body: 'Tebrikler'}]);
  }));

test('one member does not fill a thread: 200 comments a day', () =>
  asMember(AYSE, async db => {
    const id = await post(db);
    await db.query("insert into feed_comments (post_id, body) select $1, 'Selam' from generate_series(1, 200)", [id]);
    await expect(comment(db, id, AYSE)).rejects.toThrow('Yarın yeniden deneyebilirsin');
  }));

test('only pictures that no row shows are named for removal, and only after an hour', () =>
  asMember('schema', async db => {
    const upload = (bucket: string, name: string, hours: number, owner: string | null = AYSE) =>
      db.query(
        `insert into storage.objects (bucket_id, name, owner_id, updated_at)
         values ($1, $2, $3, now() - make_interval(hours => $4))`,
        [bucket, name, owner, hours],
      );
    const shown = (name: string) => `https://x/storage/v1/object/public/${name}`;
    for (const name of ['post.jpg', 'photo.jpg', 'lost.jpg']) await upload('posts', `${AYSE}/${name}`, 2);
    await upload('posts', `${AYSE}/under-way.jpg`, 0);
    await upload('posts', 'sample.jpg', 2, null);
    await upload('avatars', `${AYSE}/avatar.jpg`, 2);
    await upload('avatars', `${AYSE}/avatar.png`, 2);
    await insert(db, 'feed_posts', {author_id: AYSE, image_url: `${shown(`posts/${AYSE}/post.jpg`)}#1.333`});
    const match = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    await insert(db, 'match_photos', {post_id: match, user_id: AYSE, url: shown(`posts/${AYSE}/photo.jpg`)});
    await db.query('update profiles set avatar_url = $1', [`${shown(`avatars/${AYSE}/avatar.jpg`)}?v=1`]);
    expect(await db.query('select * from unused_pictures() order by bucket')).toEqual([
      {bucket: 'avatars', names: [`${AYSE}/avatar.png`]},
      {bucket: 'posts', names: [`${AYSE}/lost.jpg`]},
    ]);
    await db.as(AYSE);
    expect(await db.refusal('select * from unused_pictures()')).toMatch('permission denied');
  }));
