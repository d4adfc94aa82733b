import {asMember, type MemberDatabase} from './asMember';
import {pointsOf} from './matches';
import {AYSE, BORA, CAN, DENIZ, ECE} from './members';

const SEND = 'select send_challenge($1, $2, $3, $4, $5)';
const ANSWER = 'select respond_challenge($1, $2, $3)';
const inHours = (hours: number) => new Date(Math.round(Date.now() / 60_000) * 60_000 + hours * 3_600_000);
const send = (db: MemberDatabase, to: string, hours = [30, 50]) =>
  db.query(SEND, [to, hours.map(inHours), ' Moda Kortları ', true, '']);

/** These members in their district's ranking, the first on top. */
async function rank(db: MemberDatabase, ...members: string[]) {
  await db.as('schema');
  await db.query('update profiles set points = 500');
  for (const [place, member] of members.entries())
    await db.query('update profiles set points = $2 where id = $1', [member, 1000 - 10 * place]);
}

test('members challenge who stands up to ten places above them in their own district', () =>
  asMember('schema', async db => {
    await rank(db, BORA, CAN, DENIZ, AYSE, ECE);
    const problem = async (to: string) =>
      (await db.query('select challenge_problem($1, $2) as problem', [AYSE, to]))[0].problem;
    await db.as(AYSE);
    expect([await problem(BORA), await problem(CAN)]).toEqual([null, null]);
    expect(await problem(ECE)).toMatch('senden yukarıdaki');
    expect(await problem(AYSE)).toMatch('Kendine');
    expect(await db.refusal('select challenge_problem($1, $2)', [BORA, AYSE])).toMatch('kendi adına');
    for (const [values, refusal] of [
      [[ECE, [inHours(30)], 'Moda', false, ''], /senden yukarıdaki/],
      [[BORA, [inHours(30), inHours(30)], 'Moda', false, ''], /farklı zaman/],
      [[BORA, [], 'Moda', false, ''], /farklı zaman/],
      [[BORA, [inHours(5)], 'Moda', false, ''], /en az 6 saat/],
      [[BORA, [inHours(30)], ' M ', false, ''], /Kortu yaz/],
    ] as const)
      expect(await db.refusal(SEND, [...values])).toMatch(refusal);
    await send(db, BORA);
    expect(await problem(BORA)).toMatch('cevap bekleyen');
    await send(db, CAN);
    await send(db, DENIZ);

    await db.as('schema'); // another city's district of the same name, and eleven places
    await db.query('update challenges set expires_at = now() where challenged_id = $1', [BORA]);
    await db.query("update profiles set city = 'Bursa' where id = $1", [BORA]);
    await db.as(AYSE);
    expect(await problem(BORA)).toMatch('kendi semtindeki');
    await db.as('schema');
    await db.query("update profiles set city = 'İstanbul' where id = $1", [BORA]);
    await db.query(
      `insert into auth.users (email, email_confirmed_at, raw_user_meta_data)
       select n || '@example.com', now(), '{"city": "İstanbul", "district": "Kadıköy"}' from generate_series(1, 9) n`,
    );
    await db.query('update profiles set points = 985 where username is null');
    await db.as(AYSE);
    expect(await problem(BORA)).toMatch('10 sıradan fazla');
    await db.as(CAN);
    expect(await db.query('select challenged_id from challenges')).toEqual([{challenged_id: CAN}]);
  }));

test('an accepted challenge is a match at the chosen time, and its challenger wins ten points more', () =>
  asMember('schema', async db => {
    await rank(db, BORA, AYSE);
    await db.as(AYSE);
    await send(db, BORA);
    const [{id}] = await db.query('select id from challenges');
    expect(await db.refusal(ANSWER, [id, true, 1])).toMatch('Kendi meydan okumana');
    await db.as(CAN);
    expect(await db.refusal(ANSWER, [id, true, 1])).toMatch('bulunamadı');
    await db.as('schema');
    await db.query("update challenges set slots[1] = now() - interval '1 minute'");
    await db.as(BORA);
    expect(await db.refusal(ANSWER, [id, true, 1])).toMatch('Bu zaman geçti');
    expect(await db.refusal(ANSWER, [id, true, 3])).toMatch('zamanlardan birini');
    await db.query(ANSWER, [id, true, 2]);
    expect(await db.refusal('select cancel_challenge($1)', [id])).toMatch('zaten sonuçlandı');
    expect(await db.query('select * from match_posts')).toEqual([
      expect.objectContaining({
        owner_id: AYSE,
        selected_ids: [BORA],
        challenge_id: id,
        format: 'Tekler',
        venue: 'Moda Kortları',
        court_booked: true,
        expires_at: inHours(50),
      }),
    ]);
    await db.as(AYSE);
    const news = await db.query('select title, body from notifications order by id');
    expect(news).toEqual([
      {title: 'Bora Bal meydan okumanı kabul etti', body: expect.stringMatching(/^\d\d\.\d\d\.\d{4} .*Moda/)},
    ]);

    await db.as('schema');
    await db.query("update match_posts set expires_at = now() - interval '2 hours'");
    const before = await pointsOf(db, AYSE, BORA);
    await db.as(BORA);
    await db.query("select submit_match_result(id, 'A', '6-4 6-4') from match_posts");
    const after = await pointsOf(db, AYSE, BORA);
    const [won, lost] = [0, 1].map(index => (after[index] ?? 0) - (before[index] ?? 0));
    expect((won ?? 0) + (lost ?? 0)).toBe(10);
  }));

test('what was declined, withdrawn, blocked or has lapsed stays so', () =>
  asMember('schema', async db => {
    await rank(db, BORA, CAN, DENIZ, AYSE);
    await db.as(AYSE);
    for (const member of [BORA, CAN, DENIZ]) await send(db, member);
    const ids = Object.fromEntries(
      (await db.query('select id, challenged_id from challenges')).map(({id, challenged_id}) => [challenged_id, id]),
    );
    await db.query('insert into blocks (blocker_id, blocked_id) values ($1, $2)', [AYSE, BORA]);
    await db.query('select cancel_challenge($1)', [ids[CAN]]);
    for (const member of [BORA, CAN]) {
      await db.as(member);
      expect(await db.refusal(ANSWER, [ids[member], true, 1])).toMatch('zaten sonuçlandı');
    }
    await db.as('schema');
    await db.query('update challenges set expires_at = now()');
    await db.as(DENIZ);
    expect(await db.refusal(ANSWER, [ids[DENIZ], true, 1])).toMatch('süresi doldu');
  }));

test('challenges that one member sends and takes back push those of others out of no list', () =>
  asMember('schema', async db => {
    await rank(db, BORA, CAN, AYSE);
    await db.as(CAN);
    await send(db, BORA);
    await db.as(AYSE);
    for (let turn = 0; turn < 5; turn++) {
      await send(db, BORA);
      await db.query("select cancel_challenge(id) from challenges where status = 'pending'");
    }
    await db.as(BORA);
    expect(await db.query('select challenger_id, status from challenges order by status')).toEqual([
      {challenger_id: AYSE, status: 'cancelled'},
      {challenger_id: CAN, status: 'pending'},
    ]);
  }));
