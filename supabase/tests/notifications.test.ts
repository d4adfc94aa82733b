import {ADMIN_CATEGORY, CATEGORIES} from '@/social/notificationCategories';
import {opensScreen} from '@/testRoutes';
import {asMember, type MemberDatabase} from './asMember';
import {AYSE, BORA, CAN, ECE} from './members';

const NOON = '2026-06-01T12:00:00+03:00';
const NIGHT = '2026-06-01T23:30:00+03:00';

const listOf = (db: MemberDatabase, member: string) =>
  db.query('select kind, title, body, link from notifications where user_id = $1 order by id', [member]);

/** Every member hears what became of their report and of their question to support. */
const withoutSwitch = ['report', 'support'];

test('every kind has its words and a switch, and each link opens a screen', () =>
  asMember('schema', async db => {
    const texts = await db.query('select event, link from private.notification_texts');
    const kinds = new Set(texts.map(({event}) => event.split('.')[0]));
    const switches = [ADMIN_CATEGORY, ...CATEGORIES].flatMap(category => category.kinds);
    expect([...kinds].sort()).toEqual([...switches, ...withoutSwitch].sort());
    expect(texts.filter(({link}) => link && !opensScreen(link))).toEqual([]);
  }));

test('a member is told once of an event, also after swiping the notification away', () =>
  asMember('schema', async db => {
    const tell = (post: string) =>
      db.query("select private.notify($1, 'like', $2, $3)", [AYSE, {key: post, id: post, text: 'Set {name}!'}, BORA]);
    await tell('7');
    await tell('7');
    const told = {kind: 'like', title: 'Bora Bal paylaşımını beğendi', body: 'Set {name}!', link: '/post/7'};
    expect(await listOf(db, AYSE)).toEqual([told]);
    await db.query('delete from notifications');
    await tell('7');
    await tell('8');
    expect(await listOf(db, AYSE)).toEqual([{...told, link: '/post/8'}]);
  }));

test('nobody is told of their own deeds, nor by a member who is blocked or blocking, except of a match they share', () =>
  asMember('schema', async db => {
    await db.query('insert into blocks (blocker_id, blocked_id) values ($1, $2)', [AYSE, BORA]);
    for (const [recipient, actor] of [
      [AYSE, BORA],
      [BORA, AYSE],
      [CAN, CAN],
    ])
      await db.query("select private.notify($1, 'follow', actor => $2)", [recipient, actor]);
    expect(await db.query("select * from notifications where kind = 'follow'")).toEqual([]);
    await db.query("select private.notify($1, 'tournament', $2, $3)", [AYSE, {id: 3, title: 'Kura çekildi'}, BORA]);
    expect(await listOf(db, AYSE)).toMatchObject([{title: 'Kura çekildi', link: '/tournament/3'}]);
  }));

test('a chat keeps to one line until it is read, and goes on after two writers at once have left two', () =>
  asMember('schema', async db => {
    const tell = (text: string) => db.query("select private.notify($1, 'message', $2, $3)", [AYSE, {text}, BORA]);
    const line = {kind: 'message', title: 'Bora Bal', link: `/messages/${BORA}`};
    await tell('Selam');
    await tell('Maç?');
    expect(await listOf(db, AYSE)).toEqual([{...line, body: 'Maç?'}]);
    await db.query(
      'insert into notifications (user_id, kind, title, link) select user_id, kind, title, link from notifications where user_id = $1',
      [AYSE],
    );
    await tell('Var mısın?');
    expect(await listOf(db, AYSE)).toEqual([
      {...line, body: 'Maç?'},
      {...line, body: 'Var mısın?'},
    ]);
  }));

test('a member reads, marks and deletes only their own notifications and changes nothing but the read mark', () =>
  asMember('schema', async db => {
    for (const member of [AYSE, BORA])
      await db.query("select private.notify($1, 'follow', actor => $2)", [member, CAN]);
    await db.as(AYSE);
    expect(await db.query('select user_id from notifications')).toEqual([{user_id: AYSE}]);
    expect(await db.query('update notifications set read_at = now() returning user_id')).toEqual([{user_id: AYSE}]);
    expect(await db.refusal("update notifications set title = 'x'")).toMatch('permission denied');
    expect(
      await db.refusal("insert into notifications (user_id, kind, title) values ($1, 'admin', 'x')", [BORA]),
    ).toMatch('permission denied');
    expect(await db.query('delete from notifications returning user_id')).toEqual([{user_id: AYSE}]);
    await db.as(BORA);
    expect(await db.query('select read_at from notifications')).toEqual([{read_at: null}]);
  }));

describe('pushes', () => {
  const claim = (db: MemberDatabase, now: string) => db.query('select * from claim_pushes($1)', [now]);
  const withDevices = (test: (db: MemberDatabase) => Promise<void>) =>
    asMember('schema', async db => {
      await db.query(
        "insert into push_tokens (token, user_id, platform) values ('a1', $1, 'android'), ('a2', $1, 'android')",
        [AYSE],
      );
      await test(db);
    });

  test('go to all devices of members who have some and did not mute the kind, until they are settled', () =>
    withDevices(async db => {
      await db.query("update profiles set push_muted = '{like}' where id = $1", [AYSE]);
      await db.query("select private.notify($1, 'like', actor => $2)", [AYSE, BORA]);
      await db.query("select private.notify($1, 'follow', actor => $2)", [AYSE, BORA]);
      await db.query("select private.notify($1, 'follow', actor => $2)", [ECE, BORA]);
      await db.query('update private.pushes set due_at = $1', [NOON]);
      await db.query('update notifications set created_at = $1', [NOON]);
      const [push, ...others] = await claim(db, NOON);
      expect(others).toEqual([]);
      expect(push).toMatchObject({
        tokens: ['a1', 'a2'],
        title: 'Bora Bal seni takip etmeye başladı',
        link: `/player/${BORA}`,
      });
      expect(await claim(db, NOON)).toEqual([]);
      expect(await claim(db, '2026-06-01T12:10:00+03:00')).toEqual([push]); // the first sender never came back
      await db.query('select settle_pushes($1, \'{"t1": "a1"}\', \'{a2}\')', [push.notification_ids]);
      expect(await claim(db, '2026-06-01T13:10:00+03:00')).toEqual([]);
      expect(await db.query('select token from push_tokens')).toEqual([{token: 'a1'}]);
    }));

  test('wait through the night and come as one in the morning, without what was read meanwhile', () =>
    withDevices(async db => {
      for (const actor of [BORA, CAN, ECE])
        await db.query("select private.notify($1, 'follow', actor => $2)", [AYSE, actor]);
      await db.query('update private.pushes set due_at = $1', [NIGHT]);
      await db.query('update notifications set created_at = $1, read_at = case actor_id when $2 then now() end', [
        NIGHT,
        CAN,
      ]);
      expect(await claim(db, NIGHT)).toEqual([]);
      expect(await claim(db, '2026-06-02T08:59:00+03:00')).toEqual([]);
      expect(await claim(db, '2026-06-02T09:00:00+03:00')).toMatchObject([
        {
          title: '2 yeni bildirimin var',
          body: 'Ece Er seni takip etmeye başladı · Bora Bal seni takip etmeye başladı',
          link: '/notifications',
        },
      ]);
    }));

  test.each([
    ['says how long it still is', '10:30', ['Maçına 1 saat 30 dakika kaldı']],
    ['is not sent for a match that has begun', '08:45', []],
  ])('a reminder that waited for the morning %s', (_, hour, expected) =>
    withDevices(async db => {
      const start = `2026-06-02T${hour}:00+03:00`;
      await db.query('select private.notify($1, \'match_reminder\', \'{"left": "2 saat"}\', until => $2)', [
        AYSE,
        start,
      ]);
      const written = '2026-06-02T08:30:00+03:00';
      await db.query('update private.pushes set due_at = $1', [written]);
      await db.query('update notifications set created_at = $1', [written]);
      const sent = await claim(db, '2026-06-02T09:00:00+03:00');
      expect(sent.map(({title}) => title)).toEqual(expected);
    }),
  );

  test('come as one, not too long for a phone, after a sender that failed for hours; what is a day old never comes', () =>
    withDevices(async db => {
      for (let post = 0; post < 20; post++)
        await db.query("select private.notify($1, 'tournament', $2, null)", [
          AYSE,
          {id: post, title: `Kupa ${post} ${'🏆'.repeat(50)}`},
        ]);
      await db.query('update private.pushes set due_at = $1', [NOON]);
      await db.query('update notifications set created_at = $1', [NOON]);
      const [push, ...others] = await claim(db, '2026-06-01T18:00:00+03:00');
      expect(others).toEqual([]);
      expect(push).toMatchObject({title: '20 yeni bildirimin var', link: '/notifications'});
      expect(Buffer.byteLength(push.body)).toBeLessThan(3000);
      expect(await claim(db, '2026-06-02T12:30:00+03:00')).toEqual([]);
    }));

  test('bring a member’s own news before what goes to everybody', () =>
    withDevices(async db => {
      await db.query('set local session_replication_role = replica'); // a thousand members who need no account
      await db.query(
        `with summary as (
          insert into notifications (user_id, kind, title, created_at) select gen_random_uuid(), 'season', 'Haftanın özeti', $1
          from generate_series(1, 1000) returning id, user_id)
        insert into private.pushes (notification_id, user_id, rank, due_at) select id, user_id, 4, $1 from summary`,
        [NOON],
      );
      await db.query('set local session_replication_role = origin');
      await db.query('select private.notify($1, \'message\', \'{"text": "Geldim"}\', $2)', [AYSE, BORA]);
      await db.query('update private.pushes set due_at = $1 where user_id = $2', ['2026-06-01T12:05:00+03:00', AYSE]);
      const first = await claim(db, '2026-06-01T12:05:00+03:00');
      expect(first).toHaveLength(1000);
      expect(first).toContainEqual(expect.objectContaining({body: 'Geldim'}));
      expect(await claim(db, '2026-06-01T12:05:00+03:00')).toHaveLength(1);
    }));

  test('call their sender at once, but not while it works through thousands', () =>
    withDevices(async db => {
      await db.query(`create temporary table calls (name text);
        create or replace function private.call_function(name text) returns void language sql as 'insert into pg_temp.calls values ($1)';
        create or replace function private.is_night(moment timestamptz) returns boolean language sql as 'select false'`);
      const called = async (wake: string) => {
        await db.query("select set_config('pelto.push_sender_woken', '', true)"); // as in another transaction
        await db.query(wake);
        return (await db.query('delete from calls returning name')).length;
      };
      expect(await called(`select private.notify('${AYSE}', 'follow', actor => '${BORA}')`)).toBe(1);
      await db.query('set local session_replication_role = replica');
      await db.query(
        'insert into private.pushes (notification_id, user_id, rank) select -n, gen_random_uuid(), 4 from generate_series(1, 1000) n',
      );
      await db.query('set local session_replication_role = origin');
      expect(await called(`select private.notify('${AYSE}', 'follow', actor => '${CAN}')`)).toBe(0);
      const [{command}] = await db.query("select command from cron.job where jobname = 'send pushes'");
      expect(await called(command)).toBe(1);
    }));

  test('undo nothing that a member did when their sender cannot be called, and the job of each minute says why', () =>
    withDevices(async db => {
      await db.query(`create schema vault; create table vault.decrypted_secrets (name text, decrypted_secret text); create schema net;
        create or replace function private.is_night(moment timestamptz) returns boolean language sql as 'select false'`);
      const [{command}] = await db.query("select command from cron.job where jobname = 'send pushes'");
      const problem = async () => {
        await db.as(BORA);
        await db.query("insert into messages (recipient_id, body) values ($1, 'Geldim')", [AYSE]);
        await db.as('schema');
        await db.query("select set_config('pelto.push_sender_woken', '', true)"); // as in another transaction
        return db.refusal(command);
      };
      expect(await problem()).toMatch('lacks the secret "project_url"');
      await db.query("insert into vault.decrypted_secrets values ('project_url', 'https://x')");
      expect(await problem()).toMatch('net.http_post');
      await db.query(`create function net.http_post(url text) returns void language plpgsql as
        'begin raise exception ''called %'', url; end'`);
      expect(await problem()).toBe('called https://x/functions/v1/push');
    }));

  test('are out of every member’s reach', () =>
    asMember(AYSE, async db => {
      for (const call of ['claim_pushes()', 'settle_pushes()', 'claim_push_tickets()'])
        expect(await db.refusal(`select ${call}`)).toMatch('permission denied');
    }));
});
