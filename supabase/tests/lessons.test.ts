import {asMember, type MemberDatabase} from './asMember';
import {AYSE, BORA, CAN, DENIZ, OPERATOR} from './members';

const training = {
  kind: 'ralli',
  starts_at: new Date(Date.now() + 26 * 3_600_000).toISOString(),
  duration_min: 90,
  capacity: 1,
  min_points: -50,
  max_points: 1200,
  venue: ' Moda Kortları ',
  court_booked: true,
  description: '',
  fee: 0,
};
const open = 'select * from create_training($1)';
const join = 'select join_training($1)';
const makeCoach = async (db: MemberDatabase, member: string) => {
  await db.as(OPERATOR);
  await db.query('select admin_set_coach($1, true)', [member]);
};
const toldOf = async (db: MemberDatabase, member: string) => {
  await db.as(member);
  return (await db.query("select title from notifications where kind in ('training', 'support') order by id")).map(
    ({title}) => title,
  );
};

test('the last place of a training goes to one member, and a cancelled one takes nobody', () =>
  asMember(AYSE, async db => {
    const [{id, city, venue}] = await db.query(open, [training]);
    expect([city, venue]).toEqual(['İstanbul', 'Moda Kortları']);
    expect(await db.refusal(join, [id])).toBe('Bu antrenmanı sen açtın.');
    await db.as(BORA);
    await db.query(join, [id]);
    await db.query(join, [id]); // a second tap
    await db.as(CAN);
    expect(await db.refusal(join, [id])).toBe('Kontenjan dolu');
    expect(await db.refusal('select cancel_training($1)', [id])).toContain('sadece açan kişi');
    await db.as(BORA);
    await db.query('select leave_training($1)', [id]);
    await db.as(CAN);
    await db.query(join, [id]);
    expect(await toldOf(db, AYSE)).toEqual([
      'Bora Bal antrenmanına katıldı',
      'Bora Bal antrenmanından ayrıldı',
      'Can Cem antrenmanına katıldı',
    ]);
    await db.query('select cancel_training($1)', [id]);
    expect(await toldOf(db, CAN)).toEqual(['Katıldığın antrenman iptal edildi']);
    await db.as(BORA);
    expect(await db.refusal(join, [id])).toBe('Bu antrenman iptal edilmiş.');
  }));

test('who is suspended or gone leaves the trainings of others, whose owners hear of it', () =>
  asMember(AYSE, async db => {
    const [ahead] = await db.query(open, [{...training, capacity: 2}]);
    const [cancelled] = await db.query(open, [training]);
    await db.as(CAN);
    await db.query(join, [ahead.id]);
    await db.as(BORA);
    for (const {id} of [ahead, cancelled]) await db.query(join, [id]);
    await db.as(AYSE);
    await db.query('select cancel_training($1)', [cancelled.id]);
    await db.query('delete from notifications');
    await db.as(OPERATOR);
    await db.query('select admin_ban($1, 7)', [BORA]);
    await db.as(CAN);
    await db.query('select delete_my_account()');
    expect(await toldOf(db, AYSE)).toEqual(['Bora Bal antrenmanından ayrıldı', 'Can Cem antrenmanından ayrıldı']);
  }));

test.each([
  [{starts_at: new Date().toISOString()}, 'Antrenman en az 1 saat sonra olmalı.'],
  [{venue: ' a '}, 'Kortu yaz.'],
  [{min_points: 1300, max_points: 1100}, 'Puan aralığını kontrol et.'],
  [{kind: 'ders'}, 'Ders ve ücretli antrenman ilanını onaylı koçlar açabilir.'],
  [{fee: 100}, 'Ders ve ücretli antrenman ilanını onaylı koçlar açabilir.'],
  [{capacity: 4}, 'Kontenjan 1 ile 3 kişi arasında olmalı.'],
])('a training with %j is refused', (change, sentence) =>
  asMember(AYSE, async db => expect(await db.refusal(open, [{...training, ...change}])).toBe(sentence)),
);

test('the level band holds whatever way the call comes, and so does a block', () =>
  asMember(AYSE, async db => {
    const [{id}] = await db.query(open, [{...training, capacity: 3, min_points: 1001}]);
    await db.as(BORA);
    expect(await db.refusal(join, [id])).toBe('Bu antrenman 1001 puan ve üstü için.');
    await db.as('schema');
    await db.query('update profiles set points = 1001');
    await db.as(BORA);
    await db.query(join, [id]);
    await db.as(AYSE);
    await db.query('insert into blocks (blocked_id) values ($1)', [BORA]);
    expect(await db.query('select * from training_joins')).toEqual([]);
    await db.as(BORA);
    expect(await db.refusal(join, [id])).toBe('Bu antrenmana katılamazsın.');
  }));

const lesson = {title: 'İlk 8 ders', lesson_type: 'ozel', levels: [], city: 'İstanbul', price: 1500, duration_min: 60};
const save = 'select save_coach_listing($1, $2)';

test('only coaches offer lessons, each changes their own, and who is no coach any more has none on show', () =>
  asMember(AYSE, async db => {
    expect(await db.refusal(save, [lesson, null])).toBe('Ders ilanını sadece PELTO onaylı koçlar verebilir.');
    await makeCoach(db, AYSE);
    await makeCoach(db, BORA);
    await db.as(AYSE);
    expect(await db.refusal(save, [{...lesson, price: 2_000_000}, null])).toContain('100.000 TL');
    await db.query(save, [lesson, null]);
    const [{id}] = await db.query('select id from coach_listings');
    await db.as(BORA);
    expect(await db.refusal(save, [{...lesson, title: 'Benim'}, id])).toContain('İlan bulunamadı');
    expect(await db.refusal('select close_coach_listing($1)', [id])).toContain('İlan bulunamadı');
    expect(await db.query('select title from coach_listings')).toEqual([{title: 'İlk 8 ders'}]);
    await db.as(OPERATOR);
    await db.query('select admin_set_coach($1, false)', [AYSE]);
    for (const member of [AYSE, BORA]) {
      await db.as(member);
      expect(await db.query('select title from coach_listings')).toEqual([]);
    }
  }));

test('who is no coach any more has no lesson or paid training on offer, but those who have a place keep it', () =>
  asMember('schema', async db => {
    await makeCoach(db, AYSE);
    await db.as(AYSE);
    await db.query(open, [training]);
    const [paid] = await db.query(open, [{...training, capacity: 4, fee: 300}]);
    const [course] = await db.query(open, [{...training, capacity: 4, kind: 'ders'}]);
    await db.as(BORA);
    for (const {id} of [paid, course]) await db.query(join, [id]);
    await db.as(OPERATOR);
    await db.query('select admin_set_coach($1, false)', [AYSE]);
    for (const [member, listed] of [
      [AYSE, 3],
      [BORA, 3],
      [CAN, 1],
    ] as const) {
      await db.as(member);
      expect([member, await db.query('select id from open_trainings()')]).toEqual([
        member,
        expect.objectContaining({length: listed}),
      ]);
    }
    expect(await db.query('select id from trainings where id = $1', [course.id])).toEqual([]);
    expect(await db.refusal(join, [course.id])).toBe('Bu ilan artık yayında değil.');
  }));

test('a block takes the trainings and lessons of the other off the lists', () =>
  asMember(AYSE, async db => {
    await makeCoach(db, AYSE);
    await db.as(AYSE);
    await db.query(open, [training]);
    await db.query(save, [lesson, null]);
    await db.as(BORA);
    const onOffer = () =>
      db.query('select kind from open_trainings() union all select lesson_type from coach_listings');
    expect(await onOffer()).toEqual([{kind: 'ralli'}, {kind: 'ozel'}]);
    await db.query('insert into blocks (blocked_id) values ($1)', [AYSE]);
    expect(await onOffer()).toEqual([]);
  }));

test('an application is decided once, by an operator, and its sender hears of it', () =>
  asMember(DENIZ, async db => {
    const application = {city: 'İstanbul', experience_years: 5, bio: 'On yıldır kulüpte ders veriyorum.'};
    const decide = "select admin_decide_coach_application($1, 'approved', 'Hoş geldin.')";
    await db.query('select apply_coach($1)', [application]);
    expect(await db.refusal('select apply_coach($1)', [application])).toBe('Başvurun zaten inceleniyor.');
    const [{id}] = await db.query('select id from coach_applications');
    expect(await db.refusal(decide, [id])).toBe('Bu işlem sadece yöneticilere açık.');
    await db.as(AYSE);
    expect(await db.query('select id from coach_applications')).toEqual([]);
    await db.as(OPERATOR);
    await db.query(decide, [id]);
    expect(await db.refusal(decide, [id])).toBe('Bu başvuruya zaten karar verilmiş.');
    expect(await toldOf(db, DENIZ)).toEqual(['PELTO SUPPORT sana yazdı']);
    expect(await db.query('select is_coach from profiles where id = $1', [DENIZ])).toEqual([{is_coach: true}]);
    expect(await db.refusal('select withdraw_coach_application($1)', [id])).toBe('Bu başvuruya zaten karar verilmiş.');
  }));
