import {asMember} from './asMember';
import {AYSE, BORA, CAN, DENIZ, OPERATOR} from './members';

const relations = 'select user_id, i_blocked from my_block_relations()';

describe('blocks', () => {
  test('hide two members from each other until each has lifted their own', () =>
    asMember(AYSE, async db => {
      await db.query('insert into blocks (blocker_id, blocked_id) values ($1, $2)', [AYSE, BORA]);
      expect(await db.refusal('insert into blocks (blocked_id) values ($1)', [BORA])).toMatch('duplicate key');
      await db.as(BORA);
      expect(await db.query(relations)).toEqual([{user_id: AYSE, i_blocked: false}]);
      expect(await db.query('select * from blocks')).toEqual([]);
      await db.query('insert into blocks (blocked_id) values ($1)', [AYSE]);
      expect(await db.query(relations)).toEqual([{user_id: AYSE, i_blocked: true}]);
      await db.query('delete from blocks');
      expect(await db.query(relations)).toEqual([{user_id: AYSE, i_blocked: false}]);
    }));

  test('are made in nobody else’s name, and not against oneself', () =>
    asMember(AYSE, async db => {
      const block = 'insert into blocks (blocker_id, blocked_id) values ($1, $2)';
      expect(await db.refusal(block, [BORA, CAN])).toMatch('row-level security');
      expect(await db.refusal(block, [AYSE, AYSE])).toBe('Kendini engelleyemezsin.');
    }));
});

test('a report reaches the operators alone, and outlives the accounts in it', () =>
  asMember(AYSE, async db => {
    const report = 'insert into reports (reporter_id, reported_user_id, reason, details) values ($1, $2, $3, $4)';
    await db.query(report, [AYSE, BORA, 'spam', null]);
    expect(await db.refusal(report, [CAN, BORA, 'spam', null])).toMatch('row-level security');
    expect(await db.refusal(report, [AYSE, BORA, 'spam', 'a'.repeat(1001)])).toBe(
      'Açıklama en fazla 1000 karakter olabilir.',
    );
    expect(await db.query('select * from reports')).toEqual([]);
    await db.query('select delete_my_account()');
    await db.as(OPERATOR);
    expect(await db.query("update reports set status = 'reviewed' returning reporter_id, reported_user_id")).toEqual([
      {reporter_id: null, reported_user_id: BORA},
    ]);
  }));

test('a phone passes to whoever signs in on it, even to a suspended member', () =>
  asMember('schema', async db => {
    await db.query("update profiles set banned_until = now() + interval '1 day' where id = $1", [BORA]);
    const register = (member: string) =>
      db.query(
        `insert into push_tokens (token, user_id, platform, updated_at) values ('phone', $1, 'android', now())
         on conflict (token) do update set user_id = excluded.user_id, platform = excluded.platform, updated_at = excluded.updated_at`,
        [member],
      );
    await db.as(AYSE);
    await register(AYSE);
    await register(AYSE);
    await db.as(BORA);
    expect(await db.query("delete from push_tokens where token = 'phone' returning *")).toEqual([]);
    await register(BORA);
    await db.as('schema');
    expect(await db.query('select token, user_id from push_tokens')).toEqual([{token: 'phone', user_id: BORA}]);
  }));

test('each member sees each running announcement once, the newest first', () =>
  asMember(OPERATOR, async db => {
    await db.query(`insert into announcements (title, ends_at, published) values
      ('Bitti', now() - interval '1 minute', true), ('Taslak', null, false), ('Kış turnuvası', now() + interval '1 day', true)`);
    await db.as('schema');
    await db.query("update announcements set created_at = now() - interval '1 day' where title = 'Kış turnuvası'");
    await db.query("insert into announcements (title) values ('Yeni kortlar')");
    await db.query("insert into announcements (title, created_at) values ('Eski', now() - interval '15 days')");
    await db.as(AYSE);
    const seen = [];
    for (let [next] = await db.query('select * from next_announcement()'); next; ) {
      seen.push(next.title);
      await db.query('select mark_announcement_seen($1), mark_announcement_seen($1)', [next.id]);
      [next] = await db.query('select * from next_announcement()');
    }
    expect(seen).toEqual(['Yeni kortlar', 'Kış turnuvası']);
    expect(await db.query('select * from announcements')).toEqual([]);
    expect(await db.refusal("insert into announcements (title) values ('Bedava')")).toMatch('row-level security');
    await db.as(OPERATOR);
    expect(await db.query('select count(*)::int from announcement_seen')).toEqual([{count: 2}]);
  }));

describe('operators', () => {
  test.each([
    'admin_ban($1, 7)',
    'admin_unban($1)',
    "admin_penalize($1, 'küfür')",
    'admin_clear_penalties($1)',
    'admin_set_admin($1, true)',
    'admin_member_info($1)',
  ])('alone may call %s', call =>
    asMember(AYSE, async db => {
      expect(await db.refusal(`select ${call}`, [AYSE])).toBe('Bu işlem sadece yöneticilere açık.');
      await db.as(OPERATOR);
      await db.query(`select ${call}`, [AYSE]);
    }),
  );

  test('alone call any procedure of the console, whatever is sent', () =>
    asMember(AYSE, async db => {
      // The database works out beforehand what a condition with known values comes to. A check in it might be skipped.
      await db.query('set local plan_cache_mode = force_custom_plan');
      const procedures = await db.query(`select proname as name, array(select format_type(type, null)
          from unnest(proargtypes::oid[]) with ordinality as parameter (type, place) order by place) as types
        from pg_proc where pronamespace = 'public'::regnamespace and proname like 'admin%'`);
      expect(procedures.length).toBeGreaterThan(30);
      for (const {name, types} of procedures)
        for (const answer of ['true', 'false', 'null']) {
          const sent = (type: string) => (type === 'boolean' ? answer : type === 'uuid' ? `'${BORA}'` : 'null');
          const call = `${name}(${types.map((type: string) => `${sent(type)}::${type}`)})`;
          // a day that is none is refused before anybody is asked
          expect(`${call}: ${await db.refusal(`select ${call}`)}`).toMatch(/yöneticilere açık|Maçın tarihi veya saati/);
        }
    }));

  test('suspend for some days, for good with the third penalty, and lift it again', () =>
    asMember(OPERATOR, async db => {
      const info = async () => (await db.query('select * from admin_member_info($1)', [BORA]))[0];
      await db.query("select admin_ban($1, 7, ' Küfür ')", [BORA]);
      expect(await info()).toMatchObject({
        email: 'bora@example.com',
        is_admin: false,
        ban_reason: 'Küfür',
        penalties: 0,
      });
      expect((await info()).banned_until - Date.now()).toBeCloseTo(7 * 86_400_000, -5);
      for (const [member, ban_reason] of [
        [AYSE, null],
        [BORA, 'Küfür'],
      ] as const) {
        await db.as(member);
        expect(await db.query('select p.ban_reason from profiles p where id = $1', [BORA])).toEqual([{ban_reason}]);
      }
      await db.as(OPERATOR);
      await db.query('select admin_unban($1)', [BORA]);
      for (const reason of ['bir', 'iki']) await db.query('select admin_penalize($1, $2)', [BORA, reason]);
      expect(await info()).toMatchObject({banned_until: null, penalties: 2});
      await db.query("select admin_penalize($1, 'üç')", [BORA]);
      expect(await info()).toMatchObject({ban_reason: 'üç', penalties: 3});
      expect((await info()).banned_until.getFullYear()).toBeGreaterThanOrEqual(2900);
      await db.query('select admin_clear_penalties($1)', [BORA]);
      expect(await info()).toMatchObject({ban_reason: 'üç', penalties: 0});
    }));

  test('and warnings suspend apart from each other; lifting ends both', () =>
    asMember('schema', async db => {
      const days = async () => {
        const [member] = await db.query('select banned_until - now() as left from profiles where id = $1', [BORA]);
        return member.left?.days ?? 0;
      };
      const ban = async (length: number) => {
        await db.as(OPERATOR);
        await db.query('select admin_ban($1, $2)', [BORA, length]);
        await db.as('schema');
      };
      const warn = (takeBack = false) => db.query('select private.warn($1, null, $2)', [BORA, takeBack]);
      await ban(30);
      for (let warning = 0; warning < 3; warning++) await warn();
      expect(await days()).toBe(30);
      await ban(1);
      expect(await days()).toBe(7);
      await db.query('delete from private.warnings where id = (select max(id) from private.warnings)');
      await warn(true);
      expect(await days()).toBe(1);
      for (let warning = 0; warning < 3; warning++) await warn();
      await db.as(OPERATOR);
      await db.query('select admin_unban($1)', [BORA]);
      expect(await days()).toBe(0);
      await db.as('schema');
      await warn(true);
      expect(await days()).toBe(0);
    }));

  test('cannot shut themselves out', () =>
    asMember(OPERATOR, async db => {
      expect(await db.refusal('select admin_set_admin($1, false)', [OPERATOR])).toMatch('Kendi yöneticiliğini');
      expect(await db.refusal('select admin_ban($1)', [OPERATOR])).toBe('Kendi hesabını banlayamazsın.');
    }));
});

test('a member leaves with everything that is theirs, a suspended one stays', () =>
  asMember(AYSE, async db => {
    await db.query('insert into blocks (blocked_id) values ($1)', [BORA]);
    await db.query("insert into push_tokens (token) values ('phone')");
    await db.query('select delete_my_account()');
    await db.query('select delete_my_account()'); // they don't know yet, the answer got lost
    await db.as('schema');
    await db.query("update profiles set banned_until = now() + interval '1 day' where id = $1", [BORA]);
    expect(await db.query('select id from profiles where id = $1', [AYSE])).toEqual([]);
    expect(await db.query('select * from push_tokens')).toEqual([]);
    await db.as(BORA);
    expect(await db.refusal('select delete_my_account()')).toMatch('askıya alındı');
  }));

test('more than twenty wrong passwords in a quarter of an hour lock an account, also for the right one', () =>
  asMember('schema', async db => {
    const attempt = async (member: string, valid: boolean) => {
      await db.query('set local role supabase_auth_admin');
      const [{answer}] = await db.query('select private.limit_guesses($1) as answer', [{user_id: member, valid}]);
      return answer;
    };
    const goOn = {decision: 'continue'};
    const locked = {decision: 'reject', message: 'Too many wrong passwords', should_logout_user: false};
    for (let guess = 1; guess <= 20; guess++) expect(await attempt(AYSE, false)).toEqual(goOn);
    expect(await attempt(AYSE, true)).toEqual(goOn);
    for (const valid of [false, true]) expect(await attempt(AYSE, valid)).toEqual(locked);
    expect(await attempt(BORA, true)).toEqual(goOn);

    await db.as('schema');
    await db.query(`update private.wrong_passwords
      set tried_at = array(select moment - interval '15 minutes' from unnest(tried_at) moment)`);
    for (const valid of [true, false]) expect(await attempt(AYSE, valid)).toEqual(goOn);
    await db.as(BORA);
    expect(await db.refusal("select private.limit_guesses('{}')")).toMatch('permission denied for function');
  }));

test('an address that nobody confirmed for two days gives its username back', () =>
  asMember('schema', async db => {
    const signUp =
      'insert into auth.users (id, email, created_at, raw_user_meta_data) values (gen_random_uuid(), $1, $2, $3)';
    for (const [name, days] of [
      ['yeni', 1],
      ['yanlis', 3],
    ] as const)
      await db.query(signUp, [`${name}@gmial.com`, new Date(Date.now() - days * 86_400_000), {username: name}]);
    const [{command}] = await db.query("select command from cron.job where jobname = 'forget-unconfirmed'");
    await db.query(command);
    expect(
      await db.query("select name, username_available(name) as free from unnest('{yeni,yanlis,bora}'::text[]) name"),
    ).toEqual([
      {name: 'yeni', free: false},
      {name: 'yanlis', free: true},
      {name: 'bora', free: false},
    ]);
  }));

test('members keep pictures in their own folder only, and replace only their photo', () =>
  asMember(CAN, async db => {
    const add = 'insert into storage.objects (bucket_id, name) values ($1, $2)';
    await db.as('schema');
    await db.query(
      "insert into storage.buckets (id, name) values ('avatars', 'avatars'), ('posts', 'posts') on conflict do nothing",
    );
    await db.query(add, ['posts', `${DENIZ}/1.jpg`]);
    await db.as(CAN);
    for (const [bucket, name] of [
      ['avatars', `${DENIZ}/avatar.jpg`],
      ['posts', 'open.jpg'],
      ['private', `${CAN}/1.jpg`],
    ])
      expect(await db.refusal(add, [bucket, name])).toMatch('row-level security');
    await db.query(add, ['avatars', `${CAN}/avatar.jpg`]);
    await db.query(add, ['posts', `${CAN}/1.jpg`]);
    expect(await db.query("update storage.objects set metadata = '{}' returning name")).toEqual([
      {name: `${CAN}/avatar.jpg`},
    ]);
    expect(await db.query('delete from storage.objects returning name')).toHaveLength(2);
  }));
