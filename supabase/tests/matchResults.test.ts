import {FAQ_ITEMS} from '@/data/faq';
import {asMember, type MemberDatabase} from './asMember';
import {addListing, insert, pointsOf, SUBMIT, startingIn} from './matches';
import {AYSE, BORA, CAN, DENIZ, ECE, OPERATOR} from './members';

const resultOf = async (db: MemberDatabase, post: string) =>
  (await db.query('select * from match_results where post_id = $1', [post]))[0];

const statusOf = async (db: MemberDatabase, post: string) =>
  (await db.query('select status, walkover_side, not_played_reason from match_posts where id = $1', [post]))[0];

test('a score entered by either side counts at once, by the app’s rule', () =>
  asMember('schema', async db => {
    const singles = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    const doubles = await addListing(db, AYSE, {roster: [BORA, CAN, DENIZ], hours: -2, format: 'Karma çiftler'});
    await db.as(BORA); // the owner's side is A, whoever types
    expect(await db.refusal(SUBMIT, [singles, 'A', '4-6 3-6'])).toMatch('uyuşmuyor');
    await db.query(SUBMIT, [singles, 'B', '4-6 3-6']);
    expect(await resultOf(db, singles)).toMatchObject({
      reporter_id: AYSE,
      opponent_id: BORA,
      winner_id: BORA,
      status: 'confirmed',
      changes: {[AYSE]: -40, [BORA]: 40},
      reporter_change: -40,
      opponent_change: 40,
    });
    expect(await db.refusal(SUBMIT, [singles, 'B', '4-6 3-6'])).toBe('Bu maç için zaten bir sonuç girilmiş.');
    expect(await statusOf(db, singles)).toMatchObject({status: 'completed'});

    await db.as(DENIZ);
    await db.query(SUBMIT, [doubles, 'D', '6-4 4-6']);
    // 960 and 1040 against 1000 and 1000: the weaker partner gains what the stronger one gives
    expect(await resultOf(db, doubles)).toMatchObject({
      partner_id: BORA,
      opponent_id: CAN,
      opponent2_id: DENIZ,
      format: 'Çiftler',
      winner_id: null,
      changes: {[AYSE]: 1, [BORA]: -1, [CAN]: 0, [DENIZ]: 0},
    });
    expect(await pointsOf(db, AYSE, BORA, CAN, DENIZ)).toEqual([961, 1039, 1000, 1000]);
    expect(await db.query('select wins, rated_matches from profiles where id = $1', [BORA])).toEqual([
      {wins: 1, rated_matches: 2},
    ]);
    expect(
      await db.query('select points_before, points_after from rating_history where user_id = $1 order by id', [BORA]),
    ).toEqual([
      {points_before: 1000, points_after: 1040},
      {points_before: 1040, points_after: 1039},
    ]);
  }));

test.each([
  ['A', '6-4 6-2', 'Kazanan: Ayşe Ak & Bora Bal · 6-4 6-2', 'Kazanan: Ayşe Ak & Bora Bal · 4-6 2-6'],
  ['D', '6-4 1-6', 'Berabere · 6-4 1-6', 'Berabere · 4-6 6-1'],
])('each side reads the score %s %s with its own games first, and who won', (winner, score, ...read) =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA, CAN, DENIZ], hours: -2});
    await db.as(AYSE);
    await db.query(SUBMIT, [post, winner, score]);
    for (const [at, member] of [BORA, DENIZ].entries()) {
      await db.as(member);
      const [{body}] = await db.query("select body from notifications where title like '%skorunu girdi'");
      expect(body).toBe(`${read[at]}. Yanlışsa 3 gün içinde itiraz et. Puanlar işlendi.`);
    }
  }),
);

test('only the players settle a match, and only when it can count', () =>
  asMember('schema', async db => {
    const refusals: [string, RegExp][] = [
      [await addListing(db, AYSE, {roster: [BORA], hours: 1}), /henüz başlamadı/],
      [await addListing(db, AYSE, {roster: [BORA], hours: -74}), /3 günden fazla/],
      [await addListing(db, AYSE, {roster: [BORA], hours: -2, friendly: true}), /Dostluk maçı/],
      [await addListing(db, AYSE, {roster: [BORA], hours: -2, status: 'cancelled'}), /kapandı/],
      [await addListing(db, AYSE, {hours: -2}), /oyuncuları/],
      [await addListing(db, CAN, {roster: [BORA], hours: -2, host_id: AYSE}), /oyuncuları/],
      ['00000000-0000-4000-8000-000000000000', /bulunamadı/],
    ];
    await db.as(AYSE);
    for (const [post, reason] of refusals) {
      expect(await db.refusal(SUBMIT, [post, 'A', '6-4'])).toMatch(reason);
      expect(await db.refusal("select mark_match_not_played($1, 'Sakatlık')", [post])).toMatch(reason);
      expect(await db.refusal('select report_no_show($1, $2)', [post, [BORA]])).toMatch(reason);
    }
  }));

test('a reported result waits for the other side', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA, CAN, DENIZ], hours: -2});
    const report = {
      post_id: post,
      reporter_id: BORA,
      partner_id: AYSE,
      opponent_id: CAN,
      opponent2_id: DENIZ,
      format: 'Çiftler',
      winner_id: BORA,
      score: ' 6-4, 7-5 ',
    };
    const forged = (change: Record<string, unknown>) => {
      const row = {...report, ...change};
      const places = Object.keys(row).map((_, index) => `$${index + 1}`);
      return db.refusal(`insert into match_results (${Object.keys(row)}) values (${places})`, Object.values(row));
    };
    await db.as(BORA);
    expect(await forged({status: 'confirmed'})).toMatch('permission denied');
    expect(await forged({changes: {[BORA]: 500}})).toMatch('permission denied');
    expect(await forged({opponent2_id: ECE})).toMatch('kadrosuyla aynı');
    expect(await forged({opponent2_id: null, partner_id: null, format: 'Tekler'})).toMatch('kadrosuyla aynı');
    expect(await forged({winner_id: AYSE, score: null})).toMatch('violates');
    expect(await forged({score: '4-6 5-7'})).toMatch('uyuşmuyor');
    expect(await insert(db, 'match_results', {...report, score: '6-4 4-6'})).toMatchObject({winner_id: null}); // a draw
    await db.query('delete from match_results');
    const {id, ...reported} = await insert(db, 'match_results', report);
    expect(reported).toMatchObject({status: 'pending', score: '6-4, 7-5', confirmed_at: null});
    expect(await forged({})).toBe('Bu maç için zaten bir sonuç girilmiş.');

    const [confirm, dispute] = ['select confirm_match_result($1)', 'select dispute_match_result($1)'];
    expect(await db.refusal(confirm, [id])).toMatch('sadece rakip');
    await db.as(ECE); // not one of the players: does not even see it
    expect(await db.query('select id from match_results')).toEqual([]);
    await db.as(DENIZ);
    await db.query(dispute, [id]);
    expect(await db.refusal(confirm, [id])).toMatch('zaten işlenmiş');

    await db.as(BORA); // withdraws it and enters it anew
    expect(await db.query('delete from match_results where id = $1 returning id', [id])).toHaveLength(1);
    const {id: second} = await insert(db, 'match_results', {...report, score: null});
    await db.as(CAN);
    await db.query(confirm, [second]);
    expect(await resultOf(db, post)).toMatchObject({status: 'confirmed', reporter_change: 30, opponent_change: -30});
    expect(await db.refusal(dispute, [second])).toMatch('itiraz edilemez');
    await db.as(BORA);
    expect(await db.refusal('delete from match_results where id = $1', [second])).toMatch('zaten işlenmiş');
    expect(await pointsOf(db, AYSE, BORA, CAN, DENIZ)).toEqual([1030, 1030, 970, 970]);
  }));

test('an objection takes back exactly what was applied, and the operators decide', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    await db.query('update profiles set points = 10 where id = $1', [BORA]);
    await db.as(AYSE);
    await db.query(SUBMIT, [post, 'A', '6-0 6-0']);
    const {id, changes} = await resultOf(db, post);
    expect(changes).toEqual({[AYSE]: 20, [BORA]: -10}); // there were only 10 points to lose

    const object = 'select object_match_result($1, $2)';
    await db.as(CAN);
    expect(await db.refusal(object, [id, 'Skor yanlış'])).toMatch('maçın oyuncuları');
    await db.as(BORA);
    expect(await db.refusal(object, [id, 'Canım istedi'])).toMatch('Bir sebep seç');
    await db.query(object, [id, 'Kazanan yanlış']);
    expect(await pointsOf(db, AYSE, BORA)).toEqual([1000, 10]);
    expect(await resultOf(db, post)).toMatchObject({
      status: 'disputed',
      changes: null,
      dispute_reason: 'Kazanan yanlış',
    });
    expect(await db.refusal('delete from match_results where id = $1', [id]).catch(() => 'nothing to delete')).toBe(
      'nothing to delete',
    );

    const [decide, revise] = ['select admin_decide_result($1, $2, $3)', 'select admin_revise_result($1, $2, $3)'];
    expect(await db.refusal(decide, [id, 'B', ''])).toMatch('yöneticilere açık');
    await db.as(OPERATOR);
    expect(await db.refusal(revise, [id, 'B', ''])).toMatch('sayılmış');
    await db.query(decide, [id, 'B', ' 0-6 0-6 ']);
    expect(await resultOf(db, post)).toMatchObject({status: 'confirmed', winner_id: BORA, score: '0-6 0-6'});
    expect(await pointsOf(db, AYSE, BORA)).toEqual([940, 70]);
    expect(await db.refusal(decide, [id, 'A', ''])).toMatch('zaten karar');
    await db.as(AYSE);
    expect(await db.refusal(object, [id, 'Skor yanlış'])).toMatch('yeniden itiraz edilemez');

    await db.as(OPERATOR);
    await db.query(revise, [id, 'void', '']);
    expect(await pointsOf(db, AYSE, BORA)).toEqual([1000, 10]);
    expect(await statusOf(db, post)).toMatchObject({status: 'not_played', not_played_reason: 'Yönetici iptal etti'});
    expect(await db.query('select wins, rated_matches from profiles where id = any ($1)', [[AYSE, BORA]])).toEqual(
      Array(2).fill({wins: 0, rated_matches: 0}),
    );
  }));

test.each([
  ['D', '6-0 6-0', null], // the form sends the old score along
  ['D', '', null],
  ['B', '', null],
  ['A', '', '6-0 6-0'],
  ['D', '6-4 4-6', '6-4 4-6'],
])('an operator who decides %s with %j keeps the score %j', (decision, typed, kept) =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    await db.as(AYSE);
    await db.query(SUBMIT, [post, 'A', '6-0 6-0']);
    const {id} = await resultOf(db, post);
    await db.as(BORA);
    await db.query("select object_match_result($1, 'Diğer')", [id]);
    await db.as(OPERATOR);
    await db.query('select admin_decide_result($1, $2, $3)', [id, decision, typed]);
    expect((await resultOf(db, post)).score).toBe(kept);
    expect(await db.refusal('select admin_revise_result($1, $2, $3)', [id, 'D', '6-1 6-1'])).toMatch('uymuyor');
  }),
);

describe('an objection that is turned down', () => {
  const object = async (db: MemberDatabase, member: string, post: string) => {
    await db.as(member);
    await db.query("select object_match_result(id, 'Skor yanlış') from match_results where post_id = $1", [post]);
  };
  const confirm = async (db: MemberDatabase, post: string) => {
    await db.as(OPERATOR);
    const decide = "select admin_decide_result(id, case when winner_id = reporter_id then 'A' else 'B' end)";
    await db.query(`${decide} from match_results where post_id = $1`, [post]);
  };
  const play = async (db: MemberDatabase, owner: string, opponent: string, hours = -2) => {
    const post = await addListing(db, owner, {roster: [opponent], hours});
    await db.as(owner);
    await db.query(SUBMIT, [post, 'A', '6-4']);
    return post;
  };

  test('leaves everybody what the match had brought, however they have played since', () =>
    asMember('schema', async db => {
      await db.query('update profiles set points = 1230 where id = $1', [BORA]);
      const post = await play(db, AYSE, BORA);
      const badges = () => db.query('select badge from user_badges where user_id = $1 order by badge', [AYSE]);
      const [{changes}, earned] = [await resultOf(db, post), await badges()];
      expect(earned).toContainEqual({badge: 'dev_avcisi'});
      await object(db, BORA, post);
      for (const winner of [CAN, DENIZ, ECE]) await play(db, winner, BORA);
      const before = await pointsOf(db, AYSE, BORA);
      await confirm(db, post);
      expect((await resultOf(db, post)).changes).toEqual(changes);
      expect(await pointsOf(db, AYSE, BORA)).toEqual(
        [AYSE, BORA].map((id, at) => (before[at] as number) + changes[id]),
      );
      expect(await badges()).toEqual(earned);
    }));

  test.each([
    ['winner', AYSE],
    ['loser', BORA],
  ])('brings no points to a %s who has none left', (_, poor) =>
    asMember('schema', async db => {
      const post = await play(db, AYSE, BORA);
      await db.as('schema');
      await db.query('update profiles set points = 5 where id = $1', [poor]);
      await object(db, BORA, post);
      await db.as('schema');
      await db.query('update profiles set points = 0 where id = $1 and $1 = $2', [poor, BORA]);
      await confirm(db, post);
      expect(await pointsOf(db, poor)).toEqual([poor === AYSE ? 5 : 0]);
      await db.query("select admin_revise_result(id, 'void') from match_results");
      expect(await pointsOf(db, poor)).toEqual([0]);
    }),
  );

  test('has freed no place for a fifth match of the same two', () =>
    asMember('schema', async db => {
      const posts = [];
      for (let hours = 2; hours < 6; hours++) posts.push(await play(db, AYSE, BORA, -hours));
      await object(db, BORA, posts[0] as string); // her friend
      expect((await resultOf(db, await play(db, AYSE, BORA))).unranked_ids).toHaveLength(2);
      await confirm(db, posts[0] as string);
      await db.query("select admin_revise_result(id, 'void') from match_results where post_id = $1", [posts[1]]);
      expect((await resultOf(db, await play(db, AYSE, BORA))).unranked_ids).toBeNull();
    }));
});

test('after three days a result stands', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    await db.as(AYSE);
    await db.query(SUBMIT, [post, 'A', '6-0 6-0']);
    await db.as('schema');
    await db.query("update match_results set confirmed_at = now() - interval '73 hours'");
    const {id} = await resultOf(db, post);
    await db.as(BORA);
    expect(await db.refusal("select object_match_result($1, 'Diğer')", [id])).toMatch('artık itiraz edilemez');
  }));

test('the fifth match of a pair in 30 days moves nobody’s points, both are warned, and members can read of it', () =>
  asMember('schema', async db => {
    const answers = FAQ_ITEMS.map(({a}) => a).join();
    const [, days = '', limit = ''] = /Aynı rakiple .* (\d+) günde en fazla (\d+) maç/.exec(answers) ?? [];
    const play = async (hours: number, roster: string[], owner = AYSE) => {
      const post = await addListing(db, owner, {roster, hours});
      await db.as(owner);
      await db.query(SUBMIT, [post, 'A', '6-4']);
      return resultOf(db, post);
    };
    for (let match = 1; match <= +limit; match++) expect((await play(-match, [BORA])).unranked_ids).toBeNull();
    expect((await play(-10, [BORA], CAN)).unranked_ids).toBeNull(); // another pair
    expect(await play(-11, [CAN, BORA, DENIZ])).toMatchObject({
      unranked_ids: expect.arrayContaining([AYSE, BORA, CAN, DENIZ]),
      changes: {[AYSE]: 0, [BORA]: 0, [CAN]: 0, [DENIZ]: 0},
    });

    const post = await addListing(db, AYSE);
    await db.as(BORA);
    expect(await db.query('select * from my_pair_warning($1)', [post])).toEqual([
      {full_name: 'Ayşe Ak', rakip: 4, takim: 0},
    ]);
    await db.as(CAN);
    expect(await db.query('select * from my_pair_warning($1)', [post])).toEqual([]);
    await db.as('schema');
    await insert(db, 'match_votes', {post_id: post, voter_id: BORA, vote: 'join'});
    await db.as(AYSE);
    expect(await db.query('select * from post_pair_limits($1)', [post])).toEqual([
      {a: AYSE, b: BORA, rakip: 4, takim: 0},
    ]);
    await db.as('schema'); // a month later they may meet again
    await db.query('update private.match_players set played_at = played_at - make_interval(days => $1)', [days]);
    expect((await play(-1, [BORA])).unranked_ids).toBeNull();
  }));

test('the challenger earns ten points more by winning', () =>
  asMember('schema', async db => {
    const challenge = {challenge_id: '00000000-0000-4000-8000-000000000000', hours: -2};
    const [won, lost] = [
      await addListing(db, AYSE, {...challenge, roster: [BORA]}),
      await addListing(db, CAN, {...challenge, roster: [DENIZ]}),
    ];
    await db.as(AYSE);
    await db.query(SUBMIT, [won, 'A', '6-4']);
    await db.as(CAN);
    await db.query(SUBMIT, [lost, 'B', '4-6']);
    expect(await pointsOf(db, AYSE, BORA, CAN, DENIZ)).toEqual([1050, 960, 960, 1040]);
  }));

test('who did not come pays until they object, and the operators have the last word', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA, CAN, DENIZ], hours: -2});
    await db.query('update profiles set points = 15 where id = $1', [CAN]);
    const [report, object] = ['select report_no_show($1, $2)', "select object_no_show($1, 'Maça geldim')"];
    await db.as(AYSE);
    expect(await db.refusal(report, [post, [BORA]])).toMatch('Gelmeyen rakibini');
    await db.query(report, [post, [CAN, DENIZ]]);
    expect(await statusOf(db, post)).toEqual({
      status: 'not_played',
      walkover_side: 'A',
      not_played_reason: 'Rakip gelmedi',
    });
    expect(await pointsOf(db, CAN, DENIZ)).toEqual([0, 980]);

    await db.as(DENIZ);
    expect(await db.refusal(report, [post, [AYSE]])).toMatch('itiraz edebilirsin');
    expect(await db.refusal(SUBMIT, [post, 'B', '0-6'])).toMatch('itiraz edebilirsin');
    await db.query(object, [post]);
    expect(await db.refusal(object, [post])).toMatch('zaten itiraz');
    await db.as(CAN);
    await db.query(object, [post]);
    expect(await pointsOf(db, CAN, DENIZ)).toEqual([15, 1000]);
    expect(await statusOf(db, post)).toMatchObject({status: 'not_played', walkover_side: null});

    await db.as(OPERATOR);
    const reports = await db.query('select id, absent_id from no_show_reports');
    const decide = async (absent: string, upheld: boolean) =>
      db.query('select admin_decide_no_show($1, $2)', [reports.find(row => row.absent_id === absent).id, upheld]);
    await decide(DENIZ, true);
    expect(await statusOf(db, post)).toMatchObject({walkover_side: 'A'});
    await db.as(AYSE); // who had reported it
    expect(
      await db.query("select title from notifications where kind = 'match_not_played' order by id desc limit 1"),
    ).toEqual([{title: 'Gelmedi bildirimi doğru bulundu'}]);
    await db.as(OPERATOR);
    await decide(CAN, false);
    expect(await pointsOf(db, CAN, DENIZ, AYSE)).toEqual([15, 980, 980]);
    await db.as(BORA); // her partner
    expect((await db.query('select title from notifications order by id')).map(({title}) => title)).toEqual([
      'Ayşe Ak rakibin gelmediğini bildirdi',
      'Deniz Dal gelmedi bildirimine itiraz etti',
      'Can Cem gelmedi bildirimine itiraz etti',
      'Gelmedi bildirimi doğru bulundu',
      'Gelmedi cezası kaldırıldı',
    ]);
    await db.as(DENIZ);
    expect(await db.refusal(object, [post])).toMatch('zaten itiraz');
    await db.as('schema');
    // The false report cost its reporter the same
    expect(await db.query('select user_id from private.warnings order by id')).toEqual([
      {user_id: DENIZ},
      {user_id: AYSE},
    ]);
  }));

test('whoever says that a match was not played leaves the others their score and their report', () =>
  asMember('schema', async db => {
    const [played, missed, cancelled] = [
      await addListing(db, AYSE, {roster: [BORA], hours: -2}),
      await addListing(db, CAN, {roster: [BORA], hours: -2}),
      await addListing(db, DENIZ, {roster: [BORA], hours: -2}),
    ];
    await db.as(BORA);
    for (const post of [played, missed, cancelled]) await db.query("select mark_match_not_played($1, 'Diğer')", [post]);
    expect(await db.refusal("select mark_match_not_played($1, 'Diğer')", [played])).toMatch('zaten bildirildi');
    await db.as(OPERATOR);
    await db.query('select admin_cancel_post($1)', [cancelled]);
    await db.as(AYSE);
    await db.query(SUBMIT, [played, 'A', '6-4']);
    expect(await statusOf(db, played)).toMatchObject({status: 'completed', not_played_reason: null});
    await db.as(CAN);
    await db.query('select report_no_show($1, $2)', [missed, [BORA]]);
    expect(await pointsOf(db, AYSE, BORA)).toEqual([1040, 940]);
    await db.as(DENIZ);
    expect(await db.refusal(SUBMIT, [cancelled, 'A', '6-4'])).toMatch('kapandı');
  }));

test('a lifted report gives the match back to its players; a warning taken back lifts the suspension that it caused', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    await db.query(
      "insert into private.warnings (user_id, created_at) select $1, now() - n * interval '80 days' from unnest(array[0, 1, 2]) n",
      [BORA],
    );
    await db.as(AYSE);
    await db.query('select report_no_show($1, $2)', [post, [BORA]]);
    const suspended = 'select banned_until > now() as suspended from profiles where id = $1';
    expect(await db.query(suspended, [BORA])).toEqual([{suspended: true}]);
    await db.as(BORA);
    await db.query("select object_no_show($1, 'Diğer')", [post]);
    expect(await db.query(suspended, [BORA])).toEqual([{suspended: null}]);
    await db.as('schema');
    await db.query("update match_posts set score_until = now() - interval '1 day'"); // the operators took their time
    await db.as(OPERATOR);
    await db.query('select admin_decide_no_show(id, false) from no_show_reports');
    await db.as(BORA);
    await db.query(SUBMIT, [post, 'B', '4-6']);
    expect(await pointsOf(db, AYSE, BORA)).toEqual([941, 1039]);
  }));

test('a match that was cancelled stays so, whatever is objected to or lifted afterwards', () =>
  asMember('schema', async db => {
    const missed = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    const disputed = await addListing(db, AYSE, {roster: [CAN], hours: -2});
    await db.as(AYSE);
    await db.query('select report_no_show($1, $2)', [missed, [BORA]]);
    await insert(db, 'match_results', {
      post_id: disputed,
      reporter_id: AYSE,
      opponent_id: CAN,
      format: 'Tekler',
      winner_id: AYSE,
    });
    await db.as(CAN);
    await db.query('select dispute_match_result(id) from match_results');
    await db.as(OPERATOR);
    for (const post of [missed, disputed]) await db.query('select admin_cancel_post($1)', [post]);
    expect(await db.query('select * from match_results')).toEqual([]);
    await db.as(BORA);
    await db.query("select object_no_show($1, 'Maça geldim')", [missed]);
    await db.as(OPERATOR);
    await db.query('select admin_decide_no_show(id, false) from no_show_reports');
    expect(await statusOf(db, missed)).toMatchObject({status: 'cancelled'});
    await db.as(BORA);
    expect(await db.refusal(SUBMIT, [missed, 'B', '4-6'])).toMatch('kapandı');
  }));

test('operators add matches that were played and matches ahead', () =>
  asMember(OPERATOR, async db => {
    const add = (match: Record<string, unknown>, hours: number): [string, unknown[]] => {
      const {match_date: date, match_time: time} = startingIn(hours);
      const place = {city: 'İstanbul', district: 'Kadıköy', venue: 'Moda'};
      return [
        'select admin_add_match($1)',
        [{format: 'Çiftler', team_a: [AYSE, BORA], team_b: [CAN, DENIZ], ...place, date, time, ...match}],
      ];
    };
    for (const [match, hours, reason] of [
      [{winner: 'A', score: '6-4'}, 2, /son 30 gün/],
      [{winner: 'A', score: '6-4'}, -31 * 24, /son 30 gün/],
      [{winner: null, score: null}, -1, /ileride/],
      [{winner: 'A', score: ''}, -1, /Skoru/],
      [{winner: 'X', score: '6-4'}, -1, /Kazananı/],
      [{winner: 'A', score: '6-4', team_b: [CAN, AYSE]}, -1, /2 oyuncu/],
      [{winner: 'A', score: '6-4', venue: ''}, -1, /kortu yaz/],
    ] as const)
      expect(await db.refusal(...add(match, hours))).toMatch(reason);
    await db.query(...add({winner: 'D', score: ''}, -48));
    await db.query(...add({winner: 'B', score: '6-4 3-6 8 - 10'}, -24));
    await db.query(...add({winner: null, score: null, format: 'Tekler', team_a: [ECE], team_b: [AYSE]}, 24));
    expect(
      await db.query('select score, winner_id, partner_id, opponent2_id from match_results order by played_at'),
    ).toEqual([
      {score: null, winner_id: null, partner_id: BORA, opponent2_id: DENIZ},
      {score: '6-4 3-6 8-10', winner_id: CAN, partner_id: BORA, opponent2_id: DENIZ},
    ]);
    expect(await pointsOf(db, AYSE, BORA, CAN, DENIZ)).toEqual([970, 970, 1030, 1030]);
    expect(await db.query("select owner_id, selected_ids from match_posts where status = 'open'")).toEqual([
      {owner_id: ECE, selected_ids: [AYSE]},
    ]);
    await db.as('schema');
    expect(
      await db.query("select title from notifications where user_id = $1 and kind = 'match_roster'", [ECE]),
    ).toEqual([{title: 'Maça dahil oldun'}]);
  }));

test('what the same players have at that hour is not added again, but an open match gets its score', () =>
  asMember('schema', async db => {
    await addListing(db, AYSE, {roster: [BORA, CAN, DENIZ], hours: -80});
    const [unscored] = await db.query('select match_date as date, match_time as time from match_posts');
    const {match_date: date, match_time: time} = startingIn(24);
    const sql = 'select admin_add_match($1)';
    await db.as(OPERATOR);
    for (const entered of [
      {...unscored, winner: 'A', score: '6-4'},
      {date, time},
    ]) {
      const match = {format: 'Çiftler', city: 'İstanbul', district: 'Kadıköy', venue: 'Moda', ...entered};
      await db.query(sql, [{...match, team_a: [AYSE, BORA], team_b: [CAN, DENIZ]}]);
      for (const [team_a, team_b] of [
        [
          [AYSE, BORA],
          [CAN, DENIZ],
        ],
        [
          [DENIZ, BORA],
          [CAN, AYSE],
        ],
      ]) {
        const again = await db.refusal(sql, [{...match, team_a, team_b}]);
        expect(again).toBe('Bu oyuncuların o saatteki maçı zaten kayıtlı.');
      }
    }
  }));

test('operators cancel, move and fill matches, and set points; members cannot', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {format: 'Çiftler'});
    const settled = await addListing(db, AYSE, {roster: [BORA]});
    const {match_date, match_time} = startingIn(72);
    const calls: [string, unknown[]][] = [
      ["select admin_roster_add($1, $2, 'A')", [post, CAN]],
      ['select admin_replace_player($1, $2, $3)', [post, AYSE, DENIZ]],
      ["select admin_update_post($1, $2, $3, 'Moda 2', true, 'host')", [settled, match_date, match_time]],
      ['select admin_roster_remove($1, $2)', [settled, BORA]],
      ["select admin_cancel_post($1, 'Kort su altında.')", [settled]],
      [
        "select admin_create_post($1, 'Tekler', 'İstanbul', 'Kadıköy', 'Moda', $2, $3, true, 'split')",
        [BORA, match_date, match_time],
      ],
      ["select admin_set_points($1, 1250, 'Yanlış hesap')", [BORA]],
      ["select admin_add_achievement($1, 'Kulüp şampiyonu', '', 'medal')", [BORA]],
      ['select * from admin_suspicious_pairs(14)', []],
    ];
    await db.as(AYSE);
    for (const call of calls) expect(await db.refusal(...call)).toMatch('yöneticilere açık');
    await db.as(OPERATOR);
    expect(await db.refusal("select admin_roster_add($1, $2, 'A')", [settled, CAN])).toMatch('boş yer yok');
    expect(await db.refusal("select admin_set_points($1, -1, 'Ceza')", [BORA])).toMatch('Puan 0');
    for (const call of calls) await db.query(...call);
    expect(await db.query('select owner_id, host_id, status, venue from match_posts order by owner_id')).toEqual([
      {owner_id: AYSE, host_id: null, status: 'cancelled', venue: 'Moda 2'},
      {owner_id: BORA, host_id: null, status: 'open', venue: 'Moda'},
      {owner_id: DENIZ, host_id: AYSE, status: 'open', venue: 'Moda Kortları'},
    ]);
    expect(await db.query('select points_before, points_after from admin_point_adjustments')).toEqual([
      {points_before: 1000, points_after: 1250},
    ]);
    await db.as('schema');
    expect(
      await db.query(`select title from notifications where title like 'PELTO%' order by title collate "C"`),
    ).toEqual(
      [
        'PELTO SUPPORT maçı iptal etti',
        'PELTO SUPPORT maçını değiştirdi',
        'PELTO SUPPORT maçını değiştirdi',
        'PELTO SUPPORT seni maça ekledi',
        'PELTO SUPPORT seni maçtan çıkardı',
      ].map(title => ({title})),
    );
    expect(await db.query("select body from notifications where title = 'PELTO SUPPORT maçı iptal etti'")).toEqual([
      {body: expect.stringMatching(/ · Moda 2 · Kort su altında\.$/)},
    ]);
  }));
