import {asMember, type MemberDatabase} from './asMember';
import {addListing} from './matches';
import {AYSE, BORA, CAN, DENIZ, ECE, OPERATOR} from './members';

const ask = 'insert into friendships (requester_id, addressee_id) values ($1, $2)';
const accept =
  "update friendships set status = 'accepted', accepted_at = now() where requester_id = $1 and addressee_id = $2";
const write = 'insert into messages (sender_id, recipient_id, body) values ($1, $2, $3) returning *';
const block = 'insert into blocks (blocker_id, blocked_id) values ($1, $2)';
const follow = 'insert into follows (follower_id, following_id) values ($1, $2)';

const befriend = async (db: MemberDatabase, one: string, other: string) => {
  await db.as(one);
  await db.query(ask, [one, other]);
  await db.as(other);
  await db.query(accept, [one, other]);
};
const kindsOf = async (db: MemberDatabase, member: string) => {
  await db.as(member);
  return (await db.query('select kind from notifications order by id')).map(({kind}) => kind);
};

describe('friends', () => {
  test('only the asked member accepts, and each side is told', () =>
    asMember(AYSE, async db => {
      await db.query(ask, [AYSE, BORA]);
      expect(await db.query(`${accept} returning status`, [AYSE, BORA])).toEqual([]);
      expect(await db.refusal("insert into friendships (addressee_id, status) values ($1, 'accepted')", [CAN])).toMatch(
        'permission denied',
      );
      expect(await db.refusal(ask, [CAN, AYSE])).toMatch('row-level security');
      await db.as(BORA);
      expect(await db.query(`${accept} returning status`, [AYSE, BORA])).toEqual([{status: 'accepted'}]);
      expect(await kindsOf(db, BORA)).toEqual(['friend_request']);
      expect(await kindsOf(db, AYSE)).toEqual(['friend_accept']);
      await db.query('delete from friendships');
      for (const friend of [BORA, CAN]) await befriend(db, AYSE, friend);
      expect(await kindsOf(db, AYSE)).toEqual(['friend_accept', 'friend_accept']); // each of them once a day
    }));

  test('a request after a decline is told again, once a day', () =>
    asMember(AYSE, async db => {
      // It is never the same day in these two places.
      for (const place of ['Pacific/Kiritimati', 'Pacific/Kiritimati', 'Pacific/Pago_Pago']) {
        await db.as(AYSE);
        await db.query(`set local timezone to '${place}'`);
        await db.query(ask, [AYSE, BORA]);
        await db.as(BORA);
        await db.query('delete from friendships');
      }
      expect(await kindsOf(db, BORA)).toEqual(['friend_request', 'friend_request']);
    }));

  test('a request that cannot be is refused in words that the app passes on', () =>
    asMember(AYSE, async db => {
      await db.query(ask, [AYSE, BORA]);
      expect(await db.refusal(ask, [AYSE, BORA])).toMatch('zaten bir arkadaşlık isteği');
      expect(await db.refusal(ask, [AYSE, AYSE])).toMatch('Sadece');
      await db.as(BORA);
      expect(await db.refusal(ask, [BORA, AYSE])).toMatch('zaten istek göndermiş');
      await db.query(accept, [AYSE, BORA]);
      expect(await db.refusal(ask, [BORA, AYSE])).toMatch('zaten arkadaşsınız');
    }));

  test('friends alone see when a member was here', () =>
    asMember(AYSE, async db => {
      await befriend(db, AYSE, BORA);
      await db.as(AYSE);
      await db.query('select touch_presence(), touch_presence()');
      await db.as(BORA);
      expect(await db.query('select user_id from presence')).toEqual([{user_id: AYSE}]);
      await db.as(CAN);
      expect(await db.query('select user_id from presence')).toEqual([]);
    }));
});

test('members follow in their own name, and only others', () =>
  asMember(AYSE, async db => {
    await db.query(follow, [AYSE, BORA]);
    expect(await db.refusal(follow, [AYSE, BORA])).toMatch('duplicate key');
    expect(await db.refusal(follow, [AYSE, AYSE])).toMatch('violates check');
    expect(await db.refusal(follow, [CAN, AYSE])).toMatch('row-level security');
    await db.as(BORA);
    expect(await db.query('select follower_id from follows')).toEqual([{follower_id: AYSE}]);
    expect(await db.query('delete from follows returning 1')).toEqual([]);
    expect(await kindsOf(db, BORA)).toEqual(['follow']);
  }));

test('a blocked member reaches nobody by any road', () =>
  asMember(AYSE, async db => {
    await befriend(db, AYSE, BORA);
    await db.query(follow, [BORA, AYSE]);
    const [sent] = await db.query(write, [BORA, AYSE, 'Maç?']);
    await db.as(AYSE);
    await db.query('delete from notifications');
    await db.query(block, [AYSE, BORA]);
    await db.as(BORA);
    expect(await db.query('select * from friendships')).toEqual([]);
    expect(await db.query('select * from follows')).toEqual([]);
    expect(await db.query('select * from presence')).toEqual([]);
    expect(await db.refusal(write, [BORA, AYSE, 'Neden?'])).toBe('Bu oyuncu şu an mesaj almıyor.');
    expect(await db.refusal("select edit_message($1, 'Neden?')", [sent.id])).toMatch('artık düzenlenemez');
    expect(await db.refusal(ask, [BORA, AYSE])).toMatch('istek gönderemezsin');
    expect(await db.refusal(follow, [BORA, AYSE])).toMatch('takip edemezsin');
    expect(await db.refusal('select invite_to_match(gen_random_uuid(), $1)', [AYSE])).toMatch('sadece arkadaşlarını');
    expect(await kindsOf(db, AYSE)).toEqual([]);
  }));

describe('messages', () => {
  test.each([
    ['everyone', null],
    ['following', 'Bu oyuncu sadece takip ettiği oyunculardan mesaj alıyor.'],
    ['friends', 'Bu oyuncu sadece arkadaşlarından mesaj alıyor.'],
    ['nobody', 'Bu oyuncu şu an mesaj almıyor.'],
  ])('a stranger writes to a member who takes messages from %s: %j', (policy, refusal) =>
    asMember(AYSE, async db => {
      await db.query('update profiles set dm_policy = $1 where id = $2', [policy, AYSE]);
      await db.as(BORA);
      expect(await db.query('select message_block_reason($1) as reason', [AYSE])).toEqual([{reason: refusal}]);
      if (refusal) expect(await db.refusal(write, [BORA, AYSE, 'Selam'])).toBe(refusal);
      else expect(await db.query(write, [BORA, AYSE, 'Selam'])).toMatchObject([{body: 'Selam', read_at: null}]);
    }),
  );

  test('followed members and friends pass where only they may write', () =>
    asMember(AYSE, async db => {
      await db.query(follow, [AYSE, BORA]);
      await befriend(db, AYSE, CAN);
      await db.as(AYSE);
      for (const [policy, sender] of [
        ['following', BORA],
        ['friends', CAN],
      ]) {
        await db.as(AYSE);
        await db.query('update profiles set dm_policy = $1 where id = $2', [policy, AYSE]);
        await db.as(sender as string);
        await db.query(write, [sender, AYSE, 'Selam']);
      }
    }));

  test('nobody else reads them, and the recipient changes nothing but the read mark', () =>
    asMember(AYSE, async db => {
      await db.query(write, [AYSE, BORA, 'Kort benden']);
      expect(await db.refusal(write, [CAN, BORA, 'Kort benden'])).toMatch('row-level security');
      expect(await db.refusal(write, [AYSE, BORA, '  '])).toMatch('violates check');
      expect(await db.query('update messages set read_at = now() returning id')).toEqual([]);
      await db.as(CAN);
      expect(await db.query('select * from messages')).toEqual([]);
      await db.as(BORA);
      expect(await db.refusal("update messages set body = 'Kort senden', read_at = now()")).toMatch(
        'permission denied',
      );
      expect(await db.query('update messages set read_at = now() returning body')).toEqual([{body: 'Kort benden'}]);
    }));

  test('a chat has one line among the notifications, read with its messages', () =>
    asMember(AYSE, async db => {
      await db.query(write, [AYSE, BORA, 'Selam']);
      await db.query(write, [AYSE, BORA, 'Yarın 18:00?']);
      await db.as(BORA);
      const line = {title: 'Ayşe Ak', body: 'Yarın 18:00?', link: `/messages/${AYSE}`};
      const read = 'select title, body, link, read_at is not null as read from notifications';
      expect(await db.query(read)).toEqual([{...line, read: false}]);
      await db.query('update messages set read_at = now() where sender_id = $1 and read_at is null', [AYSE]);
      expect(await db.query(read)).toEqual([{...line, read: true}]);
    }));

  test('the sender edits within 15 minutes', () =>
    asMember(AYSE, async db => {
      const edit = 'select body, edited_at is not null as edited from edit_message($1, $2)';
      const [sent] = await db.query(write, [AYSE, BORA, 'Selma']);
      expect(await db.query(edit, [sent.id, ' Selam '])).toEqual([{body: 'Selam', edited: true}]);
      expect(await db.refusal(edit, [sent.id, ' '])).toMatch('karakter');
      await db.as(BORA);
      expect(await db.refusal(edit, [sent.id, 'Veda'])).toMatch('kendi mesaj');
      await db.as('schema');
      await db.query("update messages set created_at = now() - interval '15 minutes 1 second'");
      await db.as(AYSE);
      expect(await db.refusal(edit, [sent.id, 'Veda'])).toMatch('15 dakika');
    }));
});

test('friends are invited once to an open listing', () =>
  asMember(AYSE, async db => {
    await befriend(db, AYSE, BORA);
    await db.as('schema');
    const [post] = await db.query(
      `insert into match_posts (owner_id, format, city, district, venue, match_date, match_time)
       values ($1, 'Tekler', 'İstanbul', 'Kadıköy', 'Caddebostan', to_char(now() + interval '3 days', 'DD.MM.YYYY'), '18:00') returning id`,
      [AYSE],
    );
    const invite = 'select invite_to_match($1, $2)';
    await db.as(AYSE);
    expect(await db.refusal(invite, [post.id, CAN])).toMatch('sadece');
    await db.query(invite, [post.id, BORA]);
    expect(await db.refusal(invite, [post.id, BORA])).toMatch('zaten davet');
    await db.as(BORA);
    expect(await db.query("select title, link from notifications where kind = 'match_invite'")).toEqual([
      {title: 'Ayşe Ak seni maça davet etti', link: `/matches?post=${post.id}`},
    ]);
    await db.as('schema');
    await db.query("update match_posts set status = 'cancelled'");
    await db.as(AYSE);
    expect(await db.refusal(invite, [post.id, BORA])).toMatch('açık değil');
  }));

describe('invite codes', () => {
  const stats = async (db: MemberDatabase, member: string) => {
    await db.as(member);
    return (await db.query('select * from my_invite_stats()'))[0];
  };

  test('a newcomer who signs up with a code counts for its owner, and once more after the first ranked match', () =>
    asMember(AYSE, async db => {
      const {code} = await stats(db, AYSE);
      expect(code).toMatch(/^[A-Z0-9]{6}$/);
      await db.as('schema');
      const typed = {full_name: 'Filiz Fi', username: 'filiz', invite_code: code.toLowerCase()};
      const [{id}] = await db.query(
        "insert into auth.users (email, email_confirmed_at, raw_user_meta_data) values ('filiz@example.com', now(), $1) returning id",
        [typed],
      );
      expect(await stats(db, id)).toMatchObject({referred: true, can_redeem: false});
      expect(await stats(db, AYSE)).toMatchObject({joined: 1, rewarded: 0});
      await db.as('schema');
      await db.query('update profiles set rated_matches = 1 where id = $1', [id]);
      expect(await stats(db, AYSE)).toMatchObject({joined: 1, rewarded: 1});
      expect(await db.query('select title from notifications order by id')).toEqual([
        {title: 'Filiz Fi davet kodunla katıldı'},
        {title: 'Filiz Fi ilk puanlı maçını oynadı'},
      ]);
      await db.as(OPERATOR);
      expect(await db.query('select title, link from notifications')).toEqual([
        {title: 'Yeni üye: Filiz Fi', link: `/admin/member/${id}`},
      ]);
    }));

  test('a new member enters one code, within 14 days and before the first ranked match', () =>
    asMember('schema', async db => {
      await db.query('update profiles set rated_matches = 1 where id = $1', [CAN]);
      await db.query("update profiles set created_at = now() - interval '15 days' where id = $1", [DENIZ]);
      const {code} = await stats(db, AYSE);
      const redeem = 'select redeem_invite_code($1) as inviter';
      expect(await db.refusal(redeem, [code])).toMatch('Kendi davet kodunu');
      for (const late of [CAN, DENIZ]) {
        await db.as(late);
        expect(await db.refusal(redeem, [code])).toMatch('14 gün');
      }
      await db.as(ECE);
      expect(await db.refusal(redeem, ['0'])).toMatch('bulunamadı');
      expect(await db.query(redeem, [code])).toEqual([{inviter: 'Ayşe Ak'}]);
      expect(await db.refusal(redeem, [code])).toMatch('Zaten');
      expect(await stats(db, AYSE)).toMatchObject({joined: 1});
    }));
});

test('operators hear of complaints and suspensions, a penalised member of the penalty', () =>
  asMember(AYSE, async db => {
    await db.query("insert into reports (reported_user_id, reason) values ($1, 'spam')", [BORA]);
    await db.as('schema');
    await db.query('insert into app_admins (user_id) values ($1)', [CAN]);
    await db.as(CAN);
    await db.query("select admin_penalize($1, 'Hakaret'), admin_ban($1, 7, '')", [BORA]);
    await db.as(OPERATOR);
    expect(await db.query('select title, link from notifications order by id')).toEqual([
      {title: 'Ayşe Ak bir şikâyet gönderdi', link: '/admin-reports'},
      {title: 'Bora Bal askıya alındı', link: `/admin/member/${BORA}`},
    ]);
    await db.as(BORA);
    expect(await db.query('select title, body from notifications')).toEqual([
      {title: 'Hesabına bir ceza işlendi', body: 'Hakaret'},
    ]);
  }));

test('the weekly summary reaches those who want it, once a week, and counts a match once however often it was decided', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [CAN], hours: -2});
    await db.as(AYSE);
    await db.query("select submit_match_result($1, 'B', '4-6')", [post]);
    await db.query("select object_match_result(id, 'Kazanan yanlış') from match_results");
    await db.as(OPERATOR);
    await db.query("select admin_decide_result(id, 'A', '6-4') from match_results");
    await db.as('schema');
    await db.query('update profiles set weekly_digest = false where id <> all ($1)', [[AYSE, BORA]]);
    await db.query('delete from notifications');
    await db.query('select private.send_weekly_summaries()');
    await db.query('select private.send_weekly_summaries()');
    expect(await db.query('select user_id, body from notifications order by user_id')).toEqual([
      {user_id: AYSE, body: 'Puanlı 1 maç, +40 puan. Şimdi 1040 puandasın.'},
      {user_id: BORA, body: 'Bu hafta puanlı maçın olmadı. 1000 puandasın. Yeni bir rakip bul.'},
    ]);
  }));
