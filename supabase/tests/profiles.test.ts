import {asMember} from './asMember';
import {AYSE, BORA, CAN, DENIZ, OPERATOR} from './members';

const NEWCOMER = '00000000-0000-4000-8000-000000000001';

test('a member changes only the columns that are theirs', () =>
  asMember(AYSE, async db => {
    const avatar_url = `https://x/storage/v1/object/public/avatars/${AYSE}/avatar.jpg?v=1798637111000`;
    const [changed] = await db.query(
      `update profiles set age = 41, points = 9000, wins = 50, is_coach = true, birth_year = 1900, banned_until = '2999-01-01',
         avatar_url = $2 where id = $1 returning *`,
      [AYSE, avatar_url],
    );
    expect(changed).toMatchObject({avatar_url, age: 41, points: 1000, wins: 0, is_coach: false, banned_until: null});
    const year = new Date().toLocaleString('en', {year: 'numeric', timeZone: 'Europe/Istanbul'});
    expect(changed.birth_year).toBe(Number(year) - 41);
    expect(await db.query('update profiles set age = 41 where id = $1 returning id', [BORA])).toEqual([]);
  }));

test('members get older with the year, never younger, and nobody beyond the highest age', () =>
  asMember('schema', async db => {
    await db.query('update profiles set age = 120 where id = $1', [CAN]);
    await db.query('update profiles set birth_year = birth_year + case id when $1 then 1 else -1 end', [BORA]);
    const [{command}] = await db.query("select command from cron.job where jobname = 'grow-older'");
    await db.query(command);
    const members = await db.query('select age from profiles where id in ($1, $2, $3) order by id', [AYSE, BORA, CAN]);
    expect(members).toEqual([{age: 31}, {age: 30}, {age: 120}]);
  }));

test.each([
  ['age', '-3', 'Yaşın 1 ile 120 arasında olmalı.'],
  ['full_name', 'a'.repeat(10_000), 'Adın en fazla 80 karakter olabilir.'],
  ['username', 'Ayşe!', 'Kullanıcı adı: 3-24 karakter; küçük harf, rakam, nokta ve alt çizgi.'],
  ['whatsapp', '+90 555', 'WhatsApp numaran 10-15 rakamdan oluşmalı.'],
  ['avatar_url', 'https://watch.example/who-looks.gif', 'Kendi yüklediğin bir fotoğrafı ekle.'],
  ['play_times', '{gece}', 'Oyun saatlerini listeden seç.'],
])('a bad value for %s is refused in Turkish', (column, value, sentence) =>
  asMember(AYSE, async db => {
    expect(await db.refusal(`update profiles set ${column} = $1 where id = $2`, [value, AYSE])).toBe(sentence);
  }),
);

test('members are found by any spelling of their name, the best first, without those who are chosen already', () =>
  asMember('schema', async db => {
    await db.query(
      `update profiles set full_name = case id when $1 then 'Şule Irmak' when $2 then 'İrem Şulealp' when $3 then 'Ali_Ak' end,
         points = case id when $2 then 1200 else 1000 end where id in ($1, $2, $3)`,
      [AYSE, BORA, CAN],
    );
    await db.as(DENIZ);
    const find = async (text: string, without: string[] = []) =>
      (await db.query('select full_name from search_members($1, $2)', [text, without])).map(row => row.full_name);
    expect(await find('SULE')).toEqual(['İrem Şulealp', 'Şule Irmak']);
    expect(await find('şule', [BORA])).toEqual(['Şule Irmak']);
    expect(await find('ırm')).toEqual(['Şule Irmak']);
    expect(await find(' İREM ')).toEqual(['İrem Şulealp']);
    expect(await find('i_a')).toEqual(['Ali_Ak']);
    expect(await find('@can')).toEqual(['Ali_Ak']);
    expect(await find('@ali')).toEqual([]);
    expect(await find('@')).toEqual([]);
  }));

test('sign-up makes the profile, and fails only for a taken username or a child', () =>
  asMember('schema', async db => {
    const signUp = 'insert into auth.users (id, email, raw_user_meta_data) values ($1, $2, $3)';
    const typed = {
      full_name: ' Ada Su ',
      username: 'Ada.Su',
      age: 13,
      gender: null,
      play_times: [],
      invite_code: 'YOK',
    };
    expect(await db.refusal(signUp, [NEWCOMER, 'a@b.c', {...typed, username: 'ayse'}])).toMatch('duplicate key');
    expect(await db.refusal(signUp, [NEWCOMER, 'a@b.c', {...typed, age: 12}])).toMatch('en az 13');
    await db.query(signUp, [NEWCOMER, 'a@b.c', typed]);
    const [profile] = await db.query('select * from profiles where id = $1', [NEWCOMER]);
    expect(profile).toMatchObject({full_name: 'Ada Su', username: 'ada.su', age: 13, points: 1000, play_times: []});

    // Until the address is confirmed nobody else hears of them.
    const seen = async () => (await db.query('select id from profiles where id = $1', [NEWCOMER])).length;
    const told = "select title from notifications where kind = 'admin'";
    await db.as(OPERATOR);
    expect([await seen(), await db.query(told)]).toEqual([0, []]);
    await db.as('schema');
    await db.query('update auth.users set email_confirmed_at = now() where id = $1', [NEWCOMER]);
    await db.as(OPERATOR);
    expect([await seen(), await db.query(told)]).toEqual([1, [{title: 'Yeni üye: Ada Su'}]]);

    await db.as(null);
    const [{free, taken}] = await db.query("select username_available('ada') free, username_available('ada.su') taken");
    expect([free, taken]).toEqual([true, false]);
  }));

test('a visitor reads no member, a suspended member changes nothing', () =>
  asMember('schema', async db => {
    await db.query("update profiles set banned_until = now() + interval '1 day' where id = $1", [BORA]);
    await db.as(BORA);
    expect(await db.refusal('update profiles set age = 20 where id = $1', [BORA])).toMatch('askıya alındı');
    await db.as(null);
    expect(await db.refusal('select * from profiles')).toMatch('permission denied');
  }));
