import {eligibilityCases, member} from '@/tournaments/eligibility.cases';
import {asMember, type MemberDatabase} from './asMember';
import {pointsOf} from './matches';
import {AYSE, BORA, CAN, DENIZ, ECE, OPERATOR} from './members';
import {draw, openTournament, settings} from './tournaments';

const JOIN = 'select join_tournament($1, $2) as status';
const ADD = 'select admin_add_tournament_entry($1, $2, $3)';
const SUBMIT = 'select submit_tournament_result($1, $2, $3)';
const DECIDE = 'select admin_tournament_result($1, $2, $3)';
const OBJECT = "select object_tournament_result($1, 'Skor yanlış')";
const SAVE = 'select admin_save_tournament($1, $2)';

const join = async (db: MemberDatabase, tournament: string, player: string, partner: string | null = null) => {
  await db.as(player);
  const [{status}] = await db.query(JOIN, [tournament, partner]);
  return status;
};
const statuses = async (db: MemberDatabase, tournament: string) => {
  const rows = await db.query(
    'select player_id, status from tournament_entries where tournament_id = $1 order by created_at',
    [tournament],
  );
  return rows.map(({player_id, status}) => [player_id, status]);
};
const befriend = (db: MemberDatabase, one: string, other: string) =>
  db.query("insert into friendships (requester_id, addressee_id, status) values ($1, $2, 'accepted')", [one, other]);
const told = async (db: MemberDatabase, member: string) => {
  await db.as(member);
  return (await db.query('select title, body from notifications order by id')).map(
    ({title, body}) => `${title} | ${body}`,
  );
};
const rowOf = async (db: MemberDatabase, tournament: string) =>
  (await db.query('select * from tournaments where id = $1', [tournament]))[0];

/** A tournament of these members, drawn. Answers its matches by the names of their sides. */
async function drawn(db: MemberDatabase, members: string[], answers: Record<string, unknown> = {}) {
  const tournament = await openTournament(db, answers);
  for (const player of members) await join(db, tournament, player);
  await draw(db, tournament);
  const matches = async () =>
    db.query(
      `select m.*, a.player_id as a, b.player_id as b, w.player_id as winner from tournament_matches m
       left join tournament_entries a on a.id = entry_a left join tournament_entries b on b.id = entry_b
       left join tournament_entries w on w.id = winner_entry where m.tournament_id = $1 order by round, slot`,
      [tournament],
    );
  return {tournament, matches};
}

test('the schema lets in whom the app lets in', () =>
  asMember('schema', async db => {
    for (const [conditions, differs, problem] of eligibilityCases) {
      const row = {...member, ...differs};
      await db.query('update profiles set gender = $2, city = $3, district = $4, points = $5, age = $6 where id = $1', [
        AYSE,
        row.gender,
        row.city,
        row.district,
        row.points,
        row.age,
      ]);
      const [judged] = await db.query(
        'select private.eligibility_problem(jsonb_populate_record(null::tournaments, $1), $2) as problem',
        [conditions, AYSE],
      );
      expect([conditions, judged.problem]).toEqual([conditions, problem]);
    }
  }));

test('places are given in order, held until they are paid for, and passed on', () =>
  asMember('schema', async db => {
    const cup = await openTournament(db, {capacity: 2, fee: 500});
    expect(await join(db, cup, AYSE)).toBe('pending_payment');
    expect(await db.refusal(JOIN, [cup, null])).toBe('Bu turnuvaya zaten kayıtlısın.');
    expect([await join(db, cup, BORA), await join(db, cup, CAN), await join(db, cup, DENIZ)]).toEqual([
      'pending_payment',
      'waitlist',
      'waitlist',
    ]);
    await db.as(OPERATOR);
    const entries = await db.query('select id from tournament_entries order by created_at');
    const act = 'select admin_tournament_entry($1, $2)';
    await db.query(act, [entries[1].id, 'paid']);
    expect(await db.refusal(act, [entries[3].id, 'paid'])).toBe('Kontenjan dolu. Önce bir yer açılmalı.');
    expect(await db.refusal(SAVE, [settings({capacity: 2, kind: 'Çiftler'}), cup])).toMatch('türü değişmez');

    await db.as(AYSE);
    await db.query('select leave_tournament($1)', [cup]);
    expect(await statuses(db, cup)).toEqual([
      [AYSE, 'withdrawn'],
      [BORA, 'confirmed'],
      [CAN, 'pending_payment'],
      [DENIZ, 'waitlist'],
    ]);
    expect(await told(db, CAN)).toEqual(['Yedek listeden turnuvaya alındın | Moda Kupası']);
    expect(await join(db, cup, AYSE)).toBe('waitlist'); // again, at the end of the queue

    // more places, and nothing to pay
    await db.as(OPERATOR);
    await db.query(SAVE, [settings({capacity: 3, fee: 0}), cup]);
    expect(await statuses(db, cup)).toEqual([
      [AYSE, 'withdrawn'],
      [BORA, 'confirmed'],
      [CAN, 'confirmed'],
      [DENIZ, 'confirmed'],
      [AYSE, 'waitlist'],
    ]);
    expect(await db.refusal(SAVE, [settings({capacity: 2}), cup])).toBe('Kontenjan, dolu yerlerden az olamaz.');

    await draw(db, cup); // who waits drops out
    expect((await statuses(db, cup)).at(-1)).toEqual([AYSE, 'withdrawn']);
    expect((await told(db, AYSE)).at(-1)).toMatch('Kura çekildi. Kaydın kesinleşmediği için');
    await db.as(BORA);
    expect(await db.refusal('select leave_tournament($1)', [cup])).toMatch('Kura çekildi');
    await db.as(ECE);
    expect(await db.refusal(JOIN, [cup, null])).toBe('Bu turnuvanın kayıtları kapandı.');
  }));

test('a partner is a friend who may play, and stands in one entry', () =>
  asMember('schema', async db => {
    for (const friend of [BORA, CAN, DENIZ]) await befriend(db, AYSE, friend);
    await befriend(db, BORA, ECE);
    await db.query('update profiles set points = 800 where id = $1', [CAN]);
    await db.query("update profiles set gender = 'K' where id <> $1", [DENIZ]);
    const cup = await openTournament(db, {kind: 'Çiftler', gender: 'K', min_points: 900});
    await db.as(AYSE);
    for (const [partner, refusal] of [
      [null, 'Partnerini seç.'],
      [AYSE, 'Partnerin arkadaş listende olmalı.'],
      [ECE, 'Partnerin arkadaş listende olmalı.'],
      [CAN, 'Partnerin bu turnuvanın şartlarına uymuyor. En az 900 puan gerekli.'],
      [
        DENIZ,
        'Partnerin bu turnuvanın şartlarına uymuyor. Sadece kadın oyuncular katılabilir. Partnerin cinsiyetini kendi profiline ekleyebilir.',
      ],
    ])
      expect(await db.refusal(JOIN, [cup, partner])).toBe(refusal);
    expect(await join(db, cup, AYSE, BORA)).toBe('confirmed');
    expect(await told(db, BORA)).toEqual(['Ayşe Ak seni turnuvaya partneri olarak yazdı | Moda Kupası']);
    await db.as(ECE);
    expect(await db.refusal(JOIN, [cup, BORA])).toBe('Partnerin bu turnuvaya zaten kayıtlı.');
    await db.as(BORA);
    expect(await db.refusal(JOIN, [cup, ECE])).toBe('Bu turnuvaya zaten kayıtlısın.');
    await db.as(OPERATOR); // has no partner in the team
    expect(await db.refusal(ADD, [cup, ECE, BORA])).toBe('Bu oyuncu turnuvaya zaten kayıtlı.');
    expect(await db.refusal(ADD, [cup, ECE, ECE])).toBe('İki farklı oyuncu seç.');
    await db.as(BORA);
    await db.query('select leave_tournament($1)', [cup]); // who was entered may leave, too
    expect(await told(db, AYSE)).toEqual(['Bora Bal turnuvadan çekildi | Moda Kupası: takımınızın kaydı silindi.']);
  }));

test('whoever may enter hears of a new tournament and of its draw, once', () =>
  asMember('schema', async db => {
    const cup = await openTournament(db, {city: 'istanbul', min_points: 900});
    await db.as('schema');
    await db.query('update profiles set points = 800 where id = $1', [BORA]);
    await db.query('select private.announce_tournaments(), private.announce_tournaments()');
    const announced = 'Bölgende yeni turnuva | Moda Kupası';
    expect([await told(db, AYSE), await told(db, BORA)]).toEqual([[announced], []]);

    for (const player of [CAN, DENIZ]) await join(db, cup, player);
    await db.as(OPERATOR);
    await db.query('select admin_start_draw($1)', [cup]);
    const begins = 'Canlı kura çekimi başlıyor | Moda Kupası';
    expect([await told(db, AYSE), await told(db, CAN)]).toEqual([[announced], [announced, begins]]);
    await db.as('schema');
    await db.query('select private.announce_draws(), private.announce_draws()');
    expect([await told(db, AYSE), await told(db, BORA), await told(db, CAN)]).toEqual([
      [announced, begins],
      [],
      [announced, begins],
    ]);
  }));

test('results move no points of a partner who knew nothing of the tournament, until they act in it', () =>
  asMember('schema', async db => {
    const cup = await openTournament(db, {kind: 'Çiftler', format: 'league'});
    for (const [player, partner] of [
      [AYSE, BORA],
      [CAN, DENIZ],
      [ECE, OPERATOR],
    ])
      await db.query(ADD, [cup, player, partner]);
    await db.as('schema');
    await db.query("insert into presence values ($1, now() + interval '1 hour')", [DENIZ]);
    await draw(db, cup);
    await db.query("insert into presence values ($1, now() + interval '1 hour')", [BORA]); // sees it too late
    const against = async (player: string) => {
      const [match] = await db.query(
        `select match.*, mine.id = entry_a as first from tournament_matches match, tournament_entries mine, tournament_entries theirs
         where mine.player_id = $1 and theirs.player_id = $2 and mine.id in (entry_a, entry_b) and theirs.id in (entry_a, entry_b)`,
        [AYSE, player],
      );
      return match;
    };
    const win = async (match: {id: string; first: boolean}) =>
      db.query(SUBMIT, [match.id, match.first ? 'A' : 'B', match.first ? '6-4 6-4' : '4-6 4-6']);

    await db.as(AYSE);
    const [first, second] = [await against(CAN), await against(ECE)];
    await win(first);
    const [ayse, bora, can, deniz] = await pointsOf(db, AYSE, BORA, CAN, DENIZ);
    expect([ayse, bora, can, deniz]).toEqual([1030, 1000, 970, 970]);
    await db.as('schema');
    await db.query("update tournament_matches set played_at = now() - interval '1 hour' where id = $1", [first.id]);
    await db.as(BORA);
    await win(second);
    expect((await pointsOf(db, BORA))[0]).toBeGreaterThan(1000);

    // What was played before stays without points, also when it is decided anew.
    const [before] = await pointsOf(db, BORA);
    await db.as(CAN);
    await db.query(OBJECT, [first.id]);
    await db.as(OPERATOR);
    await db.query(DECIDE, [first.id, first.first ? 'B' : 'A', first.first ? '4-6 4-6' : '6-4 6-4']);
    expect(await pointsOf(db, BORA)).toEqual([before]);
  }));

test('a tournament says only what holds, whoever writes it and when', () =>
  asMember(OPERATOR, async db => {
    const day = 86_400_000;
    for (const [answers, refusal] of [
      [{title: ' ab '}, /Başlık/],
      [{format: 'league', capacity: 17}, /3 ile 16/],
      [{format: 'groups', capacity: 2}, /en az 3/],
      [{capacity: null}, /2 ile 64/],
      [{min_points: 1200, max_points: 900}, /En az puan/],
      [{reg_deadline: new Date(Date.now() - day).toISOString()}, /ileride olmalı/],
      [{reg_deadline: null}, /Son kayıt tarihini yaz/],
      [{draw_at: new Date().toISOString()}, /Son kayıt, planlanan kuradan önce/],
      [{reg_deadline: 'infinity'}, /yılını kontrol et/],
      [{format: null}, /formatını seç/],
      [{image_url: 'https://elsewhere.example/logo.jpg'}, /Kendi yüklediğin/],
    ] as const)
      expect(await db.refusal(SAVE, [settings(answers), null])).toMatch(refusal);

    const [{league}] = await db.query('select to_jsonb(admin_save_tournament($1)) as league', [
      settings({format: 'league', fee: 100, venue: '  '}),
    ]);
    expect(league).toMatchObject({
      created_by: OPERATOR,
      status: 'registration',
      fee_note: null,
      venue: null,
      image_url: null,
    });
    const owned = 'select owner_save_tournament($1, $2)';
    await db.as(AYSE);
    expect(await db.refusal(owned, [league.id, settings()])).toMatch('sadece sahibi');
    expect(await db.refusal(SAVE, [settings(), league.id])).toMatch('sadece yöneticilere');
    await db.as(OPERATOR);
    await db.query('select admin_set_tournament_owner($1, $2)', [league.id, AYSE]);
    await db.as(AYSE);
    await db.query(owned, [league.id, settings({title: 'Yeni ad', kind: 'Çiftler', capacity: 4, min_age: 50})]);
    expect(await rowOf(db, league.id)).toMatchObject({title: 'Yeni ad', kind: 'Tekler', capacity: 4, min_age: null});

    // A form that was opened before the draw arrives after it.
    for (const player of [BORA, CAN, DENIZ]) await join(db, league.id, player);
    await draw(db, league.id);
    await db.as(AYSE);
    await db.query(owned, [league.id, settings({title: 'Son ad', capacity: 2, reg_deadline: '', round_days: 30})]);
    expect(await rowOf(db, league.id)).toMatchObject({title: 'Son ad', capacity: 4, round_days: 30});
    const [{days}] = await db.query(
      `select extract(day from min(deadline) - min(draw_started_at))::integer as days
       from tournament_matches join tournaments on tournaments.id = tournament_id`,
    );
    expect(days).toBe(30);
    await db.as(OPERATOR);
    await db.query('select admin_cancel_tournament($1)', [league.id]);
    await db.as(AYSE);
    expect(await db.refusal(owned, [league.id, settings()])).toMatch('değiştirilemez');
    expect(await told(db, CAN)).toContain('Turnuva iptal edildi | Son ad');
  }));

test('a score is judged like a league’s, counts at once and is entered once', () =>
  asMember('schema', async db => {
    const {tournament, matches} = await drawn(db, [AYSE, BORA]);
    const [final] = await matches();
    await db.as(CAN);
    expect(await db.refusal(SUBMIT, [final.id, 'A', '6-4 6-4'])).toMatch('sadece maçın oyuncuları');
    await db.as(final.b);
    for (const [winner, score, refusal] of [
      ['A', '3-6 4-6', /uyuşmuyor/],
      ['D', '6-4 4-6', /bir kazananla/],
      ['D', '0-0', /en az bir oyun/],
      ['A', '30-0', /olamaz/],
    ] as const)
      expect(await db.refusal(SUBMIT, [final.id, winner, score])).toMatch(refusal);
    await db.query('select submit_tournament_result($1, $2, $3)', [final.id, 'B', '4-6 3-6']);
    expect(await pointsOf(db, final.a, final.b)).toEqual([960, 1340]); // with the title
    expect(await rowOf(db, tournament)).toMatchObject({status: 'finished', champion_entry: final.entry_b});
    expect((await matches())[0]).toMatchObject({
      score: '4-6 3-6',
      submitted_by: final.b,
      changes: {[final.a]: -40, [final.b]: 40},
    });
    await db.as(final.a);
    expect(await db.refusal(SUBMIT, [final.id, 'A', '6-4 6-4'])).toMatch('bitti');

    // An objection takes all of it back; the operators' word is the last one.
    await db.as(final.b);
    expect(await db.refusal(OBJECT, [final.id])).toMatch('Kendi girdiğin');
    await db.as(final.a);
    await db.query(OBJECT, [final.id]);
    expect(await pointsOf(db, final.a, final.b)).toEqual([1000, 1000]);
    expect(await rowOf(db, tournament)).toMatchObject({status: 'live', champion_entry: null});
    expect(await db.query('select * from achievements')).toEqual([]);
    expect(await db.query("select * from user_badges where badge = 'turnuva_sampiyonu'")).toEqual([]);
    await db.as(OPERATOR);
    expect(await db.refusal(DECIDE, [final.id, 'A', '4-6 3-6'])).toMatch('uyuşmuyor');
    expect(await db.refusal(DECIDE, [final.id, 'void', null])).toMatch('böyle bir karar');
    await db.query(DECIDE, [final.id, 'A', '6-4 6-3']);
    expect(await pointsOf(db, final.a, final.b)).toEqual([1340, 960]);
    await db.as(final.b);
    expect(await db.refusal(OBJECT, [final.id])).toMatch('Yönetici bu maça karar verdi');
    await db.as(OPERATOR); // the champion stays when only the score is corrected
    await db.query(DECIDE, [final.id, 'A', '6-4 6-4']);
    expect(await pointsOf(db, final.a, final.b)).toEqual([1340, 960]);
    await db.as(final.b);
    await db.query("select rate_sportsmanship('tournament', $1, $2, 5, '{sportmen}')", [final.id, final.a]);
    expect(await pointsOf(db, final.b)).toEqual([961]);
  }));

test('a title comes back as it was after a false objection, and takes its badge along for good', () =>
  asMember('schema', async db => {
    const {matches} = await drawn(db, [AYSE, BORA]);
    const [final] = await matches();
    await db.as(final.a);
    await db.query(SUBMIT, [final.id, 'A', '6-4 6-4']);
    const levels = () => db.query("select badge from user_badges where badge like 'puan%'");
    expect(await levels()).toEqual([{badge: 'puan_1200'}]);
    await db.as(final.b);
    await db.query(OBJECT, [final.id]);
    expect(await levels()).toEqual([]);
    await db.as('schema');
    await db.query('update profiles set points = 700 where id = $1', [final.b]); // lost elsewhere meanwhile
    await db.as(OPERATOR);
    await db.query(DECIDE, [final.id, 'A', '6-4 6-4']);
    expect(await pointsOf(db, final.a, final.b)).toEqual([1340, 660]);
    await db.query(DECIDE, [final.id, 'B', '4-6 4-6']);
    expect(await levels()).toEqual([]);
  }));

test('a title that turns after the season’s end turns in its table, too', () =>
  asMember('schema', async db => {
    await db.query(`create or replace function private.season_start(season integer) returns timestamptz language sql as
      $$ select now() + (season - 3) * interval '30 days' $$`);
    const {matches} = await drawn(db, [AYSE, BORA]);
    const [final] = await matches();
    await db.as(final.a);
    await db.query(SUBMIT, [final.id, 'A', '6-4 6-4']);
    await db.as('schema');
    for (const played of ['tournament_matches', 'private.match_records'])
      await db.query(`update ${played} set played_at = now() - interval '1 hour'`);
    await db.query('select private.close_season(2)');
    await db.as(OPERATOR);
    await db.query(DECIDE, [final.id, 'B', '4-6 4-6']);
    await db.as('schema');
    const table = 'select points from season_results where season = 2 and user_id = any ($1) order by user_id = $2';
    expect(await db.query(table, [[final.a, final.b], final.b])).toEqual([{points: 960}, {points: 1340}]);
  }));

test('a result may turn until the next round was played, and after an objection even then', () =>
  asMember('schema', async db => {
    const {tournament, matches} = await drawn(db, [AYSE, BORA, CAN, DENIZ]);
    const [upper, lower] = await matches();
    for (const semifinal of [upper, lower]) {
      await db.as(semifinal.a);
      await db.query(SUBMIT, [semifinal.id, 'A', '6-4 6-4']);
    }
    const final = async () => (await matches())[2];
    expect(await final()).toMatchObject({a: upper.a, b: lower.a});
    await db.query("select schedule_tournament_match($1, $2, now() + interval '2 days', 'Moda Kort 1')", [
      tournament,
      upper.entry_a,
    ]);

    await db.as(upper.b);
    await db.query(OBJECT, [upper.id]);
    expect(await final()).toMatchObject({a: null, b: lower.a, scheduled_at: null, venue: null});
    expect((await told(db, lower.a)).at(-1)).toMatch('kurduğunuz maç kaldırıldı');
    await db.as(OPERATOR);
    await db.query(DECIDE, [upper.id, 'WB', null]);
    expect(await final()).toMatchObject({a: upper.b, b: lower.a});
    expect((await matches())[0]).toMatchObject({status: 'walkover', score: 'Hükmen', changes: null});

    await db.as(lower.a);
    await db.query(SUBMIT, [(await final()).id, 'B', '4-6 4-6']);
    await db.as(OPERATOR);
    expect(await db.refusal(DECIDE, [lower.id, 'B', '4-6 4-6'])).toMatch('Sonraki turun maçı oynandı');
    await db.query(DECIDE, [upper.id, 'B', '1-6 1-6']); // the same winner
    const champion = {status: 'finished', champion_entry: lower.entry_a};
    expect(await rowOf(db, tournament)).toMatchObject(champion);

    // Who lost by a false score objects, however fast the others played on. The title waits for the decision.
    await db.as(lower.b);
    await db.query(OBJECT, [lower.id]);
    expect(await rowOf(db, tournament)).toMatchObject(champion);
    await db.as(OPERATOR);
    await db.query(DECIDE, [lower.id, 'B', '4-6 4-6']);
    expect(await final()).toMatchObject({a: upper.b, b: lower.b, status: 'pending', score: null, changes: null});
    expect(await rowOf(db, tournament)).toMatchObject({status: 'live', champion_entry: null});
    expect(await db.query('select * from achievements')).toEqual([]);
    expect(await pointsOf(db, lower.a, lower.b)).toEqual([960, 1040]);
  }));

test('who goes on from the groups follows their tables, also when a result turns', () =>
  asMember('schema', async db => {
    const {tournament, matches} = await drawn(db, [AYSE, BORA, CAN], {format: 'groups'});
    const close = 'select admin_close_groups($1)';
    await db.as(OPERATOR);
    expect(await db.refusal(close, [tournament])).toMatch('hiç maç oynanmadı');
    const result = async (winner: string, loser: string) => {
      const match = (await matches()).find(({a, b}) => [a, b].includes(winner) && [a, b].includes(loser));
      const first = match.a === winner;
      await db.as(OPERATOR);
      await db.query(DECIDE, [match.id, first ? 'A' : 'B', first ? '6-0 6-0' : '0-6 0-6']);
      return match.id;
    };
    await result(AYSE, BORA);
    await result(AYSE, CAN);
    await result(BORA, CAN);
    await db.query(close, [tournament]);
    const finalists = async () => (await matches()).filter(({stage}) => stage === 'ko').map(({a, b}) => [a, b].sort());
    expect(await finalists()).toEqual([[AYSE, BORA]]);
    expect(await db.query('select points, set_diff from tournament_standings($1)', [tournament])).toEqual([
      {points: 4, set_diff: 4},
      {points: 3, set_diff: 0},
      {points: 2, set_diff: -4},
    ]);
    const turned = await result(CAN, BORA);
    expect(await finalists()).toEqual([[AYSE, CAN]]);
    await result(AYSE, BORA); // changes nothing
    expect(await finalists()).toEqual([[AYSE, CAN]]);

    const final = (await matches()).find(({stage}) => stage === 'ko');
    await db.query(DECIDE, [final.id, 'A', '6-4 6-4']);
    expect(await db.refusal(DECIDE, [turned, 'void', null])).toMatch('Eleme turunda maç oynandı');
  }));

test('a tree in which nobody has played waits for an objection, and only pairs that change lose their appointment', () =>
  asMember('schema', async db => {
    const members = [AYSE, BORA, CAN, DENIZ, ECE, OPERATOR];
    const {tournament, matches} = await drawn(db, members, {format: 'groups'});
    const submit = async (match: {id: string; a: string; b: string}) => {
      const first = members.indexOf(match.a) < members.indexOf(match.b);
      await db.as(first ? match.a : match.b);
      await db.query(SUBMIT, [match.id, first ? 'A' : 'B', first ? '6-4 6-4' : '4-6 4-6']);
    };
    const group = await matches();
    for (const match of group) await submit(match);
    await db.as(OPERATOR);
    await db.query('select admin_close_groups($1)', [tournament]);
    const tree = async () => (await matches()).filter(({stage}) => stage === 'ko').map(({deadline, ...match}) => match);
    for (const {a, entry_b} of (await tree()).slice(0, 2)) {
      await db.as(a);
      await db.query("select schedule_tournament_match($1, $2, now() + interval '2 days', 'Moda')", [
        tournament,
        entry_b,
      ]);
    }
    const planted = await tree();

    const [, second, third] = members.filter(member =>
      group.some(({a, b, group_no}) => group_no === 1 && [a, b].includes(member)),
    );
    const doubted = group.find(({a, b}) => [a, b].includes(second) && [a, b].includes(third));
    await db.as(third as string);
    await db.query(OBJECT, [doubted.id]);
    await db.as(planted[0].a);
    expect(await db.refusal(SUBMIT, [planted[0].id, 'A', '6-4 6-4'])).toMatch('grup maçının sonucuna itiraz');
    await db.as(OPERATOR);
    expect(await db.refusal(DECIDE, [planted[0].id, 'WA', null])).toMatch('Önce itiraz edilen grup');
    const decide = async (winner: string | undefined) => {
      const first = doubted.a === winner;
      await db.as(OPERATOR);
      await db.query(DECIDE, [doubted.id, first ? 'A' : 'B', first ? '6-4 6-4' : '4-6 4-6']);
    };
    await decide(second);
    expect(await tree()).toEqual(planted);

    await decide(third);
    const renewed = await tree();
    for (const [at, match] of planted.entries())
      if (![match.a, match.b].includes(second)) expect(renewed[at]).toEqual(match);
      else
        expect(renewed[at]).toMatchObject({
          a: match.a === second ? third : match.a,
          b: match.b === second ? third : match.b,
          scheduled_at: null,
          venue: null,
        });
    expect((await told(db, second as string)).at(-2)).toMatch('artık eleme turunda değilsin');
    expect((await told(db, third as string)).at(-2)).toMatch('eşleşmen yenilendi');
    await submit(renewed[0]);
  }));

test('who lost a group match by a false score is heard, also when the knockout has begun', () =>
  asMember('schema', async db => {
    const {tournament, matches} = await drawn(db, [AYSE, BORA, CAN], {format: 'groups'});
    const play = async (match: {id: string; a: string}) => {
      await db.as(match.a);
      await db.query(SUBMIT, [match.id, 'A', '6-4 6-4']);
    };
    const group = await matches();
    for (const match of group) await play(match);
    await db.as(OPERATOR);
    await db.query('select admin_close_groups($1)', [tournament]);
    await play((await matches()).find(({stage}) => stage === 'ko'));
    // The second of the table against the third, who would have gone on by winning
    const {id} = group.find(match => group.filter(other => other.a === match.a).length === 1);
    const {a, b, changes} = (await matches()).find(match => match.id === id);
    const [won = 0, lost = 0] = await pointsOf(db, a, b);
    await db.as(b);
    await db.query(OBJECT, [id]);
    expect(await pointsOf(db, a, b)).toEqual([won - changes[a], lost - changes[b]]);
    const tree = async () => (await matches()).filter(({stage}) => stage === 'ko');
    const played = await tree();
    await db.as(OPERATOR);
    await db.query(DECIDE, [id, 'B', '4-6 4-6']);
    expect(await tree()).toEqual(played);
    expect((await matches()).find(match => match.id === id)).toMatchObject({status: 'played', winner: b});
    expect((await pointsOf(db, b))[0]).toBeGreaterThan(lost - changes[b]);
  }));

test('a league counts what was played outside the app, before the draw too, and the first is champion', () =>
  asMember('schema', async db => {
    const tournament = await openTournament(db, {format: 'league', capacity: 3});
    for (const player of [AYSE, BORA, CAN]) await join(db, tournament, player);
    const [ayse, bora, can] = (await db.query('select id from tournament_entries order by created_at')).map(
      ({id}) => id,
    );
    const add = 'select admin_add_tournament_match_result($1, $2, $3, $4, $5, $6)';
    const table = async () =>
      (await db.query('select * from tournament_standings($1)', [tournament])).map(line => [
        line.entry_id,
        line.points,
      ]);
    await db.as(OPERATOR);
    await db.query(add, [tournament, bora, ayse, 'A', '6-4 6-4', null]);
    const early = [
      [bora, 3],
      [ayse, 0],
    ];
    expect(await table()).toEqual(early);
    await db.query('savepoint running');
    await db.query('select admin_cancel_tournament($1)', [tournament]);
    expect(await table()).toEqual(early);
    await db.query('rollback to savepoint running');
    expect(await db.refusal(add, [tournament, ayse, bora, 'A', '6-4 6-4', null])).toMatch('oynanacak maçı yok');
    await draw(db, tournament);
    expect(await db.query('select id from tournament_matches')).toHaveLength(3);

    // The operator's first team may be the second side of the drawn match.
    await db.as(OPERATOR);
    for (const [one, other, winner, score] of [
      [can, ayse, 'A', '7-5 2-6 10-8'],
      [bora, can, 'D', '6-4 4-6'],
    ])
      await db.query(add, [tournament, one, other, winner, score, null]);
    const stored = await db.query(
      'select entry_a, score from tournament_matches where $1 in (entry_a, entry_b) and winner_entry = $1',
      [can],
    );
    expect(stored).toEqual([
      {entry_a: expect.anything(), score: stored[0].entry_a === can ? '7-5 2-6 10-8' : '5-7 6-2 8-10'},
    ]);
    expect(await table()).toEqual([
      [bora, 4],
      [can, 4],
      [ayse, 0],
    ]);
    await db.query('select admin_close_groups($1)', [tournament]);
    expect(await rowOf(db, tournament)).toMatchObject({status: 'finished', champion_entry: bora});

    // Another champion by the last word on one match: the title moves with its points.
    const [drawnMatch] = await db.query('select * from tournament_matches where winner_entry is null');
    const before = await pointsOf(db, BORA, CAN);
    await db.query(DECIDE, [
      drawnMatch.id,
      drawnMatch.entry_a === can ? 'A' : 'B',
      drawnMatch.entry_a === can ? '6-4 6-4' : '4-6 4-6',
    ]);
    expect(await rowOf(db, tournament)).toMatchObject({status: 'finished', champion_entry: can});
    expect(await db.query('select user_id, points from achievements')).toEqual([{user_id: CAN, points: 300}]);
    const after = await pointsOf(db, BORA, CAN);
    expect((after[0] ?? 0) + (after[1] ?? 0)).toBe((before[0] ?? 0) + (before[1] ?? 0));
  }));

test('players arrange their matches, and are reminded of them', () =>
  asMember('schema', async db => {
    const {tournament, matches} = await drawn(db, [AYSE, BORA, CAN, DENIZ]);
    const [match] = await matches();
    const schedule = 'select schedule_tournament_match($1, $2, $3, $4)';
    const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000);
    await db.as(match.a);
    expect(await db.refusal(schedule, [tournament, match.entry_b, inHours(0.2), 'Moda'])).toMatch('en az 30 dakika');
    expect(await db.refusal(schedule, [tournament, match.entry_b, inHours(4), ' '])).toMatch('kortu yaz');
    expect(await db.refusal(schedule, [tournament, match.entry_a, inHours(4), 'Moda'])).toMatch('Bu rakiple');
    await db.query(schedule, [tournament, match.entry_b, inHours(48), 'Moda']);
    await db.query(schedule, [tournament, match.entry_b, inHours(1.9), ' Kalamış ']);
    expect(await db.query('select opp_entry, venue, my_status from my_tournament_opponents()')).toEqual([
      {opp_entry: match.entry_b, venue: 'Kalamış', my_status: 'confirmed'},
    ]);
    await db.as('schema');
    await db.query('select private.remind_tournament_players(), private.remind_tournament_players()');
    expect((await told(db, match.b)).slice(-3)).toEqual([
      expect.stringMatching(/turnuva maçınızı kurdu .* Moda$/),
      expect.stringMatching(/turnuva maçınızı kurdu .* Kalamış$/),
      expect.stringMatching(/^Maçına 2 saat kaldı/),
    ]);
  }));

test('who deletes the account leaves the field, and the tree whole', () =>
  asMember('schema', async db => {
    const ahead = await openTournament(db, {capacity: 2});
    for (const player of [AYSE, BORA, CAN]) await join(db, ahead, player);
    const {matches} = await drawn(db, [AYSE, DENIZ]);
    await db.as('schema');
    await db.query('delete from auth.users where id = $1', [AYSE]);
    expect(await statuses(db, ahead)).toEqual([
      [null, 'withdrawn'],
      [BORA, 'confirmed'],
      [CAN, 'confirmed'],
    ]);
    const [final] = await matches();
    expect([final.a, final.b].sort()).toEqual([DENIZ, null]);
    await db.as(DENIZ);
    expect(await db.refusal(SUBMIT, [final.id, 'A', '6-4 6-4'])).toMatch('hesabını sildi');
    await db.as(OPERATOR);
    await db.query(DECIDE, [final.id, final.a === DENIZ ? 'WA' : 'WB', null]);
    expect((await matches())[0].winner).toBe(DENIZ);
  }));

describe('a match against a deleted account', () => {
  const TOLD = 'Moda Kupası | Bir oyuncu hesabını sildi. Maçı yönetici sonuçlandıracak.';
  const TO_DECIDE = 'Bir turnuva oyuncusu hesabını sildi | Moda Kupası: oynanamayan maçlara karar ver.';
  const leave = async (db: MemberDatabase, member: string) => {
    await db.as(member);
    await db.query('select delete_my_account()');
    await db.as('schema');
  };
  const newsOf = async (db: MemberDatabase, member: string) =>
    (await told(db, member)).filter(line => [TOLD, TO_DECIDE].includes(line));

  test('waits for the operators at once, who hear of all such matches in one line', () =>
    asMember('schema', async db => {
      const {tournament, matches} = await drawn(db, [AYSE, BORA, CAN], {format: 'league'});
      const schedule = "select schedule_tournament_match($1, $2, now() + interval '1 hour', 'Moda')";
      await db.as(BORA);
      const opponents = 'select opp_name, opp_entry from my_tournament_opponents() order by opp_name';
      const [ayse, can] = await db.query(opponents);
      await db.query(schedule, [tournament, ayse.opp_entry]);
      await leave(db, AYSE);
      await db.as(OPERATOR);
      await db.query('select admin_update_tournament_info($1, \'{"round_days": 30, "title": "Moda Kupası"}\')', [
        tournament,
      ]);

      const waiting = (await matches()).filter(({a, b}) => !a || !b);
      expect(waiting).toHaveLength(2);
      const [{now}] = await db.query('select now()');
      for (const match of waiting) expect(match).toMatchObject({status: 'pending', deadline: now, scheduled_at: null});
      for (const member of [BORA, CAN]) expect(await newsOf(db, member)).toEqual([TOLD]);
      expect(await newsOf(db, OPERATOR)).toEqual([TO_DECIDE]);
      await db.as(BORA);
      expect(await db.query(opponents)).toEqual([can]);
      expect(await db.refusal(schedule, [tournament, ayse.opp_entry])).toMatch('hesabını sildi');
    }));

  test('does so, too, when the partner is left', () =>
    asMember('schema', async db => {
      const cup = await openTournament(db, {kind: 'Çiftler'});
      await db.query('select admin_add_tournament_entry($1, $2, $3), admin_add_tournament_entry($1, $4, $5)', [
        cup,
        ...[AYSE, BORA, CAN, DENIZ],
      ]);
      await draw(db, cup);
      await leave(db, BORA);
      for (const member of [AYSE, CAN, DENIZ]) expect([member, await newsOf(db, member)]).toEqual([member, [TOLD]]);
    }));

  test('does so, too, when the other side is known only later', () =>
    asMember('schema', async db => {
      const {matches} = await drawn(db, [AYSE, BORA, CAN, DENIZ]);
      for (const semifinal of (await matches()).slice(0, 2)) {
        await db.as(semifinal.a);
        await db.query(SUBMIT, [semifinal.id, 'A', '6-4 6-4']);
        if (semifinal.slot === 0) await leave(db, semifinal.a);
      }
      const final = (await matches())[2];
      expect((await told(db, final.b)).at(-1)).toBe(TOLD); // and not to arrange a day
      expect(await newsOf(db, OPERATOR)).toEqual([TO_DECIDE]);
    }));
});

test('who objects and deletes the account takes the winner nothing', () =>
  asMember('schema', async db => {
    const {tournament, matches} = await drawn(db, [AYSE, BORA]);
    const [final] = await matches();
    await db.as(final.a);
    await db.query(SUBMIT, [final.id, 'A', '6-4 6-4']);
    await db.as(final.b);
    await db.query(OBJECT, [final.id]);
    await db.as('schema');
    await db.query('delete from auth.users where id = $1', [final.b]);
    expect(await pointsOf(db, final.a)).toEqual([1340]);
    expect(await rowOf(db, tournament)).toMatchObject({status: 'finished', champion_entry: final.entry_a});
  }));

test('members apply for a tournament of their own, and operators answer once', () =>
  asMember(AYSE, async db => {
    const request = 'select request_tournament($1)';
    const form = (answers = {}) => ({
      ...{title: 'Site Kupası', city: 'İstanbul', district: '', venue: '', kind: 'Tekler', format: 'any', capacity: 16},
      ...{start_date: '', fee: 0, prize: '', note: ''},
      ...answers,
    });
    for (const [answers, refusal] of [
      [{start_date: '31.02.2099'}, /geçersiz/],
      [{start_date: '01.01.2026'}, /en az 7 gün/],
      [{capacity: 65}, /4 ile 64/],
      [{city: ' '}, /Şehri yaz/],
    ] as const)
      expect(await db.refusal(request, [form(answers)])).toMatch(refusal);
    const ask = async () => {
      await db.as(AYSE);
      await db.query(request, [form({start_date: '01.05.2099'})]);
      return (await db.query("select id from tournament_requests where status = 'pending'"))[0].id;
    };
    const first = await ask();
    expect(await db.refusal(request, [form()])).toMatch('zaten inceleniyor');
    await db.query('select withdraw_tournament_request($1)', [first]);
    const decide = 'select admin_decide_tournament_request($1, $2, $3)';
    const second = await ask();
    await db.as(BORA);
    expect(await db.query('select * from tournament_requests')).toEqual([]);
    expect(await db.refusal(decide, [second, 'approved', ''])).toMatch('yöneticilere');
    await db.as(OPERATOR);
    await db.query(decide, [second, 'rejected', 'Kort sayısı az.']);
    expect(await db.refusal(decide, [second, 'approved', ''])).toMatch('zaten karar');
    await db.as(AYSE);
    expect(await db.query('select from_admin, body from support_chat')).toEqual([
      {from_admin: true, body: expect.stringMatching(/^"Site Kupası".*onaylanmadı\.\nKort sayısı az\.$/s)},
    ]);
    await ask();
    await db.query("select withdraw_tournament_request(id) from tournament_requests where status = 'pending'");
    expect(await db.refusal(request, [form()])).toMatch('en fazla 3');
  }));
