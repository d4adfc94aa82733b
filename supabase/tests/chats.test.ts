import {asMember, type MemberDatabase} from './asMember';
import {addListing, startingIn} from './matches';
import {AYSE, BORA, CAN, DENIZ, ECE} from './members';

const rowsOf = (db: MemberDatabase, table: string) =>
  db.query(`select * from (select id, body from ${table}) t order by id`);
const unreadOf = async (db: MemberDatabase, member: string) => {
  await db.as(member);
  return db.query('select title, body, link from notifications where read_at is null order by id');
};

describe('match chats', () => {
  const send = 'select send_match_chat($1, $2, $3) as id';
  const pin = 'select set_match_chat_link($1, $2, $3)';
  const chats = 'select post_id, last_body, member_count, unread from my_match_chats()';

  test('the players write and read, each line once; a stranger sees and writes nothing', () =>
    asMember(AYSE, async db => {
      const post = await addListing(db, AYSE, {roster: [BORA]});
      await db.as(AYSE);
      const [{id}] = await db.query(send, [post, ' Kort 3 ', 'a']);
      expect(await db.query(send, [post, 'Kort 3', 'a'])).toEqual([{id}]);
      await db.query(pin, [post, ' ', 'HTTPS://kort.example/3']);

      const [title, link] = ['Moda Kortları', `/match-chat/${post}`];
      expect(await unreadOf(db, BORA)).toEqual([{title, body: 'Ayşe Ak: Sabit bağlantı eklendi: Bağlantı', link}]);
      expect(await db.query('select body from match_chat order by id')).toEqual([
        {body: 'Kort 3'},
        {body: 'Sabit bağlantı eklendi: Bağlantı'},
      ]);
      expect(await db.query(chats)).toMatchObject([{post_id: post, member_count: 2, unread: true}]);
      await db.query('update notifications set read_at = now()');
      expect(await db.query(chats)).toMatchObject([{unread: false}]);

      await db.as(CAN);
      for (const table of ['match_chat', 'match_chat_pins']) {
        expect(await db.query(`select post_id from ${table}`)).toEqual([]);
        expect(await db.refusal(`insert into ${table} (post_id) values ($1)`, [post])).toMatch('permission denied');
      }
      expect(await db.query(chats)).toEqual([]);
      expect(await db.refusal(send, [post, 'Ben de geleyim', 'a'])).toMatch('sadece maçın oyuncularına');
      expect(await db.refusal(pin, [post, '', 'https://kort.example'])).toMatch('sadece maçın oyuncularına');
    }));

  test.each([
    ['before the roster is settled', {}, 'kadro kesinleşince'],
    ['after it was cancelled', {roster: [BORA], status: 'cancelled'}, 'iptal edildi'],
    ['an hour after the start', {roster: [BORA], hours: -1.02}, 'sohbet kapandı ve silindi'],
  ])('a chat is closed %s', (_, listing, refusal) =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, listing);
      await db.as(AYSE);
      expect(await db.refusal(send, [post, 'Neredesin?', null])).toMatch(refusal);
      expect(await db.query(chats)).toEqual([]);
    }),
  );

  test('everything written is gone an hour after the start, and nothing of other chats', () =>
    asMember('schema', async db => {
      const [over, playing] = [
        await addListing(db, AYSE, {roster: [BORA]}),
        await addListing(db, CAN, {roster: [DENIZ]}),
      ];
      await db.query(
        "insert into match_chat (post_id, user_id, body) values ($1, $2, 'Geldim'), ($3, $4, 'Yoldayım')",
        [over, AYSE, playing, CAN],
      );
      await db.query("insert into match_chat_pins (post_id, title, url) values ($1, 'Kort', 'https://kort.example')", [
        over,
      ]);
      const {match_date, match_time} = startingIn(-1.02);
      await db.query('update match_posts set match_date = $1, match_time = $2 where id = $3', [
        match_date,
        match_time,
        over,
      ]);
      await db.as(AYSE);
      expect(await rowsOf(db, 'match_chat')).toEqual([]);
      await db.as('schema');
      await db.query('select private.delete_closed_match_chats()');
      expect(await rowsOf(db, 'match_chat')).toMatchObject([{body: 'Yoldayım'}]);
      expect(await db.query('select * from match_chat_pins')).toEqual([]);
      expect(await db.query("select body from notifications where kind = 'match_chat'")).toEqual([
        {body: 'Can Cem: Yoldayım'},
      ]);
    }));

  test.each([
    'javascript:alert(1)',
    'http://kort.example',
    'https://a b.example',
    'https://a.b',
    ' https://kort.example',
    `https://${'a'.repeat(491)}`,
    'https://kort.example\nintent://x',
  ])('no link that phones would open unseen: %j', url =>
    asMember(AYSE, async db => {
      const post = await addListing(db, AYSE, {roster: [BORA]});
      await db.as(BORA);
      expect(await db.refusal(pin, [post, 'Kort', url])).toMatch('https:// ile başlamalı');
    }),
  );

  test('a link is told of when it changes, and not when it is sent again', () =>
    asMember(AYSE, async db => {
      const post = await addListing(db, AYSE, {roster: [BORA]});
      await db.as(BORA);
      for (const url of ['', 'https://kort.example', 'https://kort.example', 'https://harita.example', '', ''])
        await db.query(pin, [post, 'Kort', url]);
      expect((await rowsOf(db, 'match_chat')).map(({body}) => body)).toEqual([
        'Sabit bağlantı eklendi: Kort',
        'Sabit bağlantı değişti: Kort',
        'Sabit bağlantı kaldırıldı',
      ]);
    }));
});

describe('groups', () => {
  const create = 'select create_chat_group($1, $2) as id';
  const send = 'select send_group_message($1, $2, $3) as id';
  const summary = 'select name, member_count, last_body, unread from my_chat_groups()';
  const membersOf = async (db: MemberDatabase, group: string) =>
    (await db.query('select user_id from chat_group_members where group_id = $1 order by joined_at', [group])).map(
      ({user_id}) => user_id,
    );

  /** A group that Ayşe founded with Bora and Can, who are friends of hers and not of each other. */
  async function found(db: MemberDatabase) {
    await db.as('schema');
    await db.query(
      "insert into friendships (requester_id, addressee_id, status) values ($1, $2, 'accepted'), ($3, $1, 'accepted')",
      [AYSE, BORA, CAN],
    );
    await db.query('delete from notifications');
    await db.as(AYSE);
    const [{id}] = await db.query(create, [' Pazar çiftleri ', [CAN, BORA]]);
    return id as string;
  }

  test('members read and write, each message once; nobody else reads, writes or forges', () =>
    asMember(AYSE, async db => {
      const group = await found(db);
      expect(await membersOf(db, group)).toEqual([AYSE, CAN, BORA]);
      const [{id}] = await db.query(send, [group, ' 09:00? ', 'a']);
      expect(await db.query(send, [group, '09:00?', 'a'])).toEqual([{id}]);
      const told = {title: 'Pazar çiftleri', body: 'Ayşe Ak: 09:00?', link: `/messages/group/${group}`};
      expect(await unreadOf(db, BORA)).toEqual([told]);
      const seen = {name: 'Pazar çiftleri', member_count: 3, last_body: '09:00?'};
      expect(await db.query(summary)).toEqual([{...seen, unread: 1}]);
      await db.query('select mark_group_read($1)', [group]);
      expect(await db.query(summary)).toEqual([{...seen, unread: 0}]);
      expect(
        await db.refusal("insert into chat_group_messages (group_id, user_id, body) values ($1, $2, 'x')", [
          group,
          AYSE,
        ]),
      ).toMatch('permission denied');
      expect(await db.refusal('select read_id from chat_group_members')).toMatch('permission denied');

      await db.as(DENIZ);
      for (const table of ['chat_groups', 'chat_group_members', 'chat_group_messages'])
        expect(await db.query(`select 1 from ${table}`)).toEqual([]);
      expect(await db.query(summary)).toEqual([]);
      expect(await db.refusal(send, [group, 'Selam', null])).toMatch('üyesi değilsin');
      expect(await db.refusal('select add_group_members($1, $2)', [group, [DENIZ]])).toMatch('üyesi değilsin');
      expect(await db.refusal('select leave_chat_group($1)', [group])).toMatch('üyesi değilsin');
    }));

  test('only friends are added, only by members, and only the owner changes the group', () =>
    asMember(AYSE, async db => {
      const group = await found(db);
      expect(await db.refusal(create, ['Yabancılar', [DENIZ]])).toMatch('sadece arkadaşlarını');
      expect(await db.refusal(create, ['Ben', [AYSE]])).toMatch('En az bir arkadaşını');
      expect(await db.refusal(create, [' ', [BORA]])).toMatch('1-40 karakter');
      expect(await db.refusal(create, ['PELTO  Support', [BORA]])).toMatch('PELTO adını');
      expect(await db.query(create, ['Pazar çiftleri', [BORA, CAN]])).toEqual([{id: group}]); // the first answer was lost

      await db.as(BORA);
      expect(await db.refusal('select add_group_members($1, $2)', [group, [DENIZ]])).toMatch('sadece arkadaşlarını');
      expect(await db.refusal('select remove_group_member($1, $2)', [group, CAN])).toMatch('kurucusu');
      expect(await db.refusal("select rename_chat_group($1, 'Bora')", [group])).toMatch('kurucusu');
      expect(await db.refusal('select set_group_avatar($1, null)', [group])).toMatch('kurucusu');

      await db.as(AYSE);
      await db.query("select rename_chat_group($1, ' Salı ')", [group]);
      const picture = (member: string) => `https://x.example/storage/v1/object/public/posts/${member}/1.jpg`;
      expect(await db.refusal('select set_group_avatar($1, $2)', [group, picture(BORA)])).toMatch('Kendi yüklediğin');
      await db.query('select set_group_avatar($1, $2)', [group, picture(AYSE)]);
      await db.query('select remove_group_member($1, $2)', [group, CAN]);
      expect(await db.query('select name, avatar_url from chat_groups')).toEqual([
        {name: 'Salı', avatar_url: picture(AYSE)},
      ]);
      await db.as(CAN);
      expect(await db.query('select * from chat_groups')).toEqual([]);
    }));

  test('a group outlives its owner, and ends with its last member', () =>
    asMember(AYSE, async db => {
      const group = await found(db);
      await db.query(send, [group, 'Hoşça kalın', null]);
      await db.query('select leave_chat_group($1)', [group]);
      expect(await rowsOf(db, 'chat_group_messages')).toEqual([]);
      await db.as(CAN);
      expect(await db.query('select owner_id from chat_groups')).toEqual([{owner_id: CAN}]);
      expect(await rowsOf(db, 'chat_group_messages')).toMatchObject([{body: 'Hoşça kalın'}]);
      await db.query('select delete_my_account()');
      await db.as(BORA);
      expect(await db.query('select owner_id from chat_groups')).toEqual([{owner_id: BORA}]);
      await db.query(send, [group, 'Kimse var mı?', null]); // a group of one
      await db.query('select leave_chat_group($1)', [group]);
      await db.as('schema');
      expect(await db.query('select 1 from chat_groups')).toEqual([]);
    }));

  test('who joins later finds what was written, and has it read', () =>
    asMember(AYSE, async db => {
      const group = await found(db);
      await db.query(send, [group, 'Selam', null]);
      await db.as('schema');
      await db.query("insert into friendships (requester_id, addressee_id, status) values ($1, $2, 'accepted')", [
        BORA,
        ECE,
      ]);
      await db.as(BORA);
      await db.query('select add_group_members($1, $2), add_group_members($1, $2)', [group, [ECE]]);
      await db.as(ECE);
      expect(await db.query(summary)).toMatchObject([{member_count: 4, last_body: 'Selam', unread: 0}]);
      expect(await unreadOf(db, ECE)).toContainEqual({
        title: 'Pazar çiftleri',
        body: 'Bora Bal seni gruba ekledi',
        link: `/messages/group/${group}`,
      });
    }));

  test('a suspended member reads on and writes nowhere', () =>
    asMember(AYSE, async db => {
      const group = await found(db);
      const post = await addListing(db, BORA, {roster: [AYSE]});
      await db.query("update profiles set banned_until = now() + interval '1 day' where id = $1", [BORA]);
      await db.as(BORA);
      expect(await membersOf(db, group)).toHaveLength(3);
      for (const write of [
        "select send_group_message($1, 'x')",
        "select rename_chat_group($1, 'x')",
        "select send_match_chat($2, 'x')",
        "select set_match_chat_link($2, 'x', 'https://kort.example')",
      ])
        expect(await db.refusal(write.replace('$2', '$1'), [write.includes('$2') ? post : group])).toMatch(
          'askıya alındı',
        );
    }));
});

test('a direct message that is sent again under the same name is refused as a duplicate', () =>
  asMember(AYSE, async db => {
    const write = "insert into messages (sender_id, recipient_id, body, send_key) values ($1, $2, 'Selam', 'a')";
    await db.query(write, [AYSE, BORA]);
    expect(await db.refusal(write, [AYSE, BORA])).toMatch('duplicate key');
    await db.as(CAN);
    await db.query(write, [CAN, BORA]); // names are each member's own
  }));

test('even the longest direct message in rare letters is stored in its row', () =>
  asMember(AYSE, async db => {
    const text = Array.from({length: 1000}, (_, place) => String.fromCodePoint(0x20000 + ((place * 7919) % 40_000)));
    await db.query('insert into messages (recipient_id, body) values ($1, $2)', [BORA, text.join('')]);
    await db.as('schema');
    const apart =
      "select pg_relation_size(reltoastrelid)::integer as bytes from pg_class where oid = 'messages'::regclass";
    expect(await db.query(apart)).toEqual([{bytes: 0}]);
  }));
