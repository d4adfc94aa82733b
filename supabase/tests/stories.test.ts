import {asMember} from './asMember';
import {insert} from './matches';
import {AYSE, BORA, CAN, OPERATOR} from './members';

const picture = (owner: string) => `https://localhost/storage/v1/object/public/posts/${owner}/1.jpg`;
const share = 'select create_story($1, $2) as id';

test('a story is for a day and for those whom no block keeps away, and its author learns who liked it', () =>
  asMember(AYSE, async db => {
    expect(await db.refusal(share, [picture(BORA), null])).toContain('Kendi yüklediğin');
    const [{id}] = await db.query(share, [picture(AYSE), '  ']);
    await db.as(BORA);
    expect(await db.query('select caption from stories')).toEqual([{caption: null}]);
    await db.query('select view_story($1, true)', [id]);
    await db.query('select view_story($1)', [id]); // watched again
    expect(await db.query('select * from story_viewers($1)', [id])).toEqual([]);
    expect(await db.query('delete from stories returning id')).toEqual([]);
    await db.as(AYSE);
    expect(await db.query('select full_name, liked from story_viewers($1)', [id])).toEqual([
      {full_name: 'Bora Bal', liked: true},
    ]);
    await db.query('insert into blocks (blocked_id) values ($1)', [CAN]);
    await db.as(CAN);
    expect(await db.query('select id from stories')).toEqual([]);
    await db.query('select view_story($1)', [id]);
    await db.as('schema');
    await db.query("update stories set expires_at = now() - interval '1 minute'");
    expect(await db.query('select viewer_id from story_views')).toEqual([{viewer_id: BORA}]);
    await db.as(BORA);
    expect(await db.query('select id from stories')).toEqual([]);
  }));

test('ten stories a day are enough', () =>
  asMember(AYSE, async db => {
    for (let count = 0; count < 10; count++) await db.query(share, [picture(AYSE), null]);
    expect(await db.refusal(share, [picture(AYSE), null])).toContain('10 hikâye');
  }));

test('drafts and ended news are for operators', () =>
  asMember(OPERATOR, async db => {
    await insert(db, 'news_items', {title: 'Yeni sezon'});
    await insert(db, 'news_items', {title: 'Bitti', ends_at: new Date(0)});
    await insert(db, 'news_items', {title: 'Taslak'});
    await db.query("update news_items set published = false where title = 'Taslak'");
    expect(await db.query('select id from news_items')).toHaveLength(3);
    expect(
      await db.refusal("insert into news_items (title, action_route) values ('Kötü', 'javascript:alert(1)')"),
    ).toContain('https://');
    await db.as(AYSE);
    expect(await db.query('select title from news_items')).toEqual([{title: 'Yeni sezon'}]);
    expect(await db.refusal("insert into news_items (title) values ('Ben de')")).toContain('row-level security');
  }));
