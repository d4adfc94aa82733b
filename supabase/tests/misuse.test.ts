import {asMember, type MemberDatabase} from './asMember';
import {addListing, insert, pointsOf, startingIn} from './matches';
import {AYSE, BORA, CAN, DENIZ, ECE, OPERATOR} from './members';
import {dayIn, openPoll, pollCall} from './polls';
import {openTournament, settings} from './tournaments';

/** What members try who send more to the backend than the app ever would. */

const SUBMIT = 'select submit_match_result($1, $2, $3)';

test('a match earns its point for rating once, under whatever name it is rated', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    await db.as(AYSE);
    await db.query(SUBMIT, [post, 'A', '6-4']);
    const [result] = await db.query('select id from match_results');
    await db.query("select rate_sportsmanship('match', $1, $2, 5)", [post, BORA]);
    const rate = "select rate_sportsmanship('tournament', $1, $2, 5)";
    expect(await db.refusal(rate, [result.id, BORA])).toMatch('rakiplerini');
    expect(await pointsOf(db, AYSE)).toEqual([1041]);
  }));

test('nobody earns points around matches that count for nothing', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    const rate = "select rate_sportsmanship('match', $1, $2, 5)";
    await db.as(AYSE);
    await db.query(SUBMIT, [post, 'A', '6-4']);
    await db.query(rate, [post, BORA]);
    await db.query('select request_share_reward($1)', [post]);
    await db.as(OPERATOR);
    await db.query('select admin_decide_share_reward(id, true) from share_rewards');
    expect(await pointsOf(db, AYSE)).toEqual([1044]);
    await db.as(BORA); // her friend takes it back, so that they can do it again
    await db.query("select object_match_result(id, 'Diğer') from match_results");
    expect(await pointsOf(db, AYSE, BORA)).toEqual([1000, 1000]);
    await db.as(OPERATOR);
    await db.query("select admin_decide_result(id, 'A', '') from match_results");
    expect(await pointsOf(db, AYSE, BORA)).toEqual([1044, 960]);

    await db.as('schema'); // one match too many of these two
    await db.query('update private.match_players set ranked = false');
    await db.as(BORA);
    await db.query(rate, [post, AYSE]);
    expect(await pointsOf(db, BORA)).toEqual([960]);
  }));

test('a no-show that the operators lifted is not punished again by another report', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA, CAN, DENIZ], hours: -2});
    const report = 'select report_no_show($1, $2)';
    await db.as(AYSE);
    await db.query(report, [post, [CAN]]);
    await db.as(CAN);
    await db.query("select object_no_show($1, 'Maça geldim')", [post]);
    await db.as(OPERATOR);
    await db.query('select admin_decide_no_show(id, false) from no_show_reports');
    await db.as(AYSE);
    expect(await db.refusal(report, [post, [CAN]])).toMatch('yeniden bildirilemez');
    await db.query(report, [post, [DENIZ]]);
    expect(await pointsOf(db, CAN, DENIZ)).toEqual([1000, 980]);
  }));

test('who stays away is not safe from a report by entering a score first', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    await db.as(BORA);
    const score = {post_id: post, reporter_id: BORA, opponent_id: AYSE, format: 'Tekler', winner_id: BORA};
    await insert(db, 'match_results', score);
    const report = 'select report_no_show($1, $2)';
    expect(await db.refusal(report, [post, [AYSE]])).toMatch('zaten bir sonuç');
    await db.as(AYSE);
    await db.query(report, [post, [BORA]]);
    expect(await pointsOf(db, AYSE, BORA)).toEqual([1000, 980]);
    expect(await db.query('select id from match_results')).toEqual([]);
  }));

test('the other team confirms a result, not a partner who is reported as an opponent', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA, CAN, DENIZ], hours: -2}); // Ayşe and Bora against Can and Deniz
    const report = `insert into match_results (post_id, reporter_id, partner_id, opponent_id, opponent2_id, format, winner_id)
      values ($1, $2, $3, $4, $5, 'Çiftler', $2)`;
    await db.as(AYSE);
    expect(await db.refusal(report, [post, AYSE, CAN, BORA, DENIZ])).toMatch('Takımlar');
    await db.as(DENIZ);
    await db.query(report, [post, DENIZ, CAN, AYSE, BORA]);
  }));

test('a match that is changed again and again rings twenty times an hour, and the last change still shows', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {confirm_hours: 24});
    await db.as(BORA);
    await insert(db, 'match_votes', {post_id: post, voter_id: BORA, vote: 'join'});
    await insert(db, 'push_tokens', {token: 'phone', user_id: BORA});
    await db.as(AYSE);
    const {match_date, match_time} = startingIn(48);
    const move = "select owner_update_post($1, $2, $3, $4, true, 'split')";
    for (let change = 1; change <= 50; change++) await db.query(move, [post, match_date, match_time, `Kort ${change}`]);
    await db.as('schema');
    const told = await db.query('select body from notifications where user_id = $1 order by id', [BORA]);
    expect(told).toHaveLength(20);
    expect(told.at(-1).body).toMatch(/Kort 50$/);
    expect(await db.query('select * from private.pushes')).toHaveLength(20);
  }));

test('nobody fills another inbox, neither with one message nor with many', () =>
  asMember(AYSE, async db => {
    const write = 'insert into messages (recipient_id, body) values ($1, $2)';
    expect(await db.refusal(write, [BORA, `Selam${' '.repeat(100_000)}`])).toMatch('violates check');
    const fill = async (most: number) => {
      await db.as(AYSE);
      for (let message = 0; message < most; message++) await db.query(write, [BORA, 'Selam']);
      expect(await db.refusal(write, [BORA, 'Selam'])).toMatch('okuyana kadar senden mesaj almıyor');
    };
    await fill(20); // as long as he has never written to her
    await db.query(write, [CAN, 'Selam']);
    await db.as(BORA);
    await db.query(write, [AYSE, 'Efendim?']);
    await fill(80);
    await db.as(BORA);
    await db.query('update messages set read_at = now() where recipient_id = $1', [BORA]);
    await db.as(AYSE);
    await db.query(write, [BORA, 'Maç?']);
  }));

/** A hundred members more; the ids end with their numbers. */
const addCrowd = (db: MemberDatabase) =>
  db.query(`insert into auth.users (id, email, email_confirmed_at)
    select format('10000000-0000-4000-8000-%s', lpad(n::text, 12, '0'))::uuid, n || '@example.com', now() from generate_series(1, 100) n`);
const inCrowd = (number: number) => `10000000-0000-4000-8000-${String(number).padStart(12, '0')}`;

test('a lively chat goes on ringing, a hundred strangers approached in a day are the last that hear it', () =>
  asMember('schema', async db => {
    await insert(db, 'push_tokens', {token: 'phone', user_id: BORA});
    await addCrowd(db);
    await db.as(AYSE);
    for (let message = 0; message < 30; message++) {
      await db.query('insert into messages (recipient_id, body) values ($1, $2)', [BORA, 'Selam']);
      await db.as(BORA);
      await db.query('update messages set read_at = now() where recipient_id = $1', [BORA]);
      await db.as(AYSE);
    }
    await db.query('insert into follows (following_id) select id from profiles where username is null');
    await db.query('insert into follows (following_id) values ($1)', [BORA]);
    const post = await insert(db, 'feed_posts', {author_id: AYSE, body: 'Ucuz raket'});
    for (let first = 1; first <= 101; first += 10) {
      const tagged = Array.from({length: 10}, (_, place) => (first > 100 ? BORA : inCrowd(first + place)));
      await db.query('update feed_posts set tagged_ids = $2 where id = $1', [post.id, tagged]);
    }
    await db.as('schema');
    expect(await db.query('select * from private.pushes')).toHaveLength(30);
    for (const kind of ['follow', 'tag'])
      expect(await db.query('select * from notifications where kind = $1', [kind])).toHaveLength(100);
  }));

test('one member makes another’s phone ring forty times a day, whatever they find to do', () =>
  asMember('schema', async db => {
    await insert(db, 'push_tokens', {token: 'phone', user_id: BORA});
    for (let hour = 0; hour < 3; hour++) {
      for (let turn = 0; turn < 18; turn++)
        await db.query("select private.notify($1, 'challenge', $2, $3)", [BORA, {key: `${hour} ${turn}`}, AYSE]);
      await db.query("update notifications set created_at = created_at - interval '1 hour'");
    }
    expect(await db.query('select * from private.pushes')).toHaveLength(40);
    expect(await db.query('select * from notifications')).toHaveLength(40);
    await insert(db, 'messages', {sender_id: AYSE, recipient_id: BORA, body: 'Selam'});
    await db.query("select private.notify($1, 'challenge', '{}', $2)", [BORA, CAN]);
    await db.query("select private.notify($1, 'result_confirmed.entered', '{}', $2)", [BORA, AYSE]); // is never drowned out
    expect(await db.query('select * from private.pushes')).toHaveLength(43);
  }));

test('an objection and a no-show reach the operators once', () =>
  asMember('schema', async db => {
    const disputed = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    const missed = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    await db.as(AYSE);
    await db.query(SUBMIT, [disputed, 'A', '6-4']);
    await db.query('select report_no_show($1, $2)', [missed, [BORA]]);
    await db.as(BORA);
    await db.query("select object_match_result(id, 'Skor yanlış') from match_results");
    await db.as(OPERATOR);
    expect(
      await db.query("select title from notifications where kind = 'admin' and created_at = now() order by id"),
    ).toEqual([{title: 'Ayşe Ak rakibinin gelmediğini bildirdi'}, {title: 'Bora Bal bir sonuca itiraz etti'}]);
  }));

test('a block takes both members out of the open matches of the other', () =>
  asMember('schema', async db => {
    const posts = [await addListing(db, AYSE, {confirm_hours: 24}), await addListing(db, BORA, {confirm_hours: 24})];
    for (const [member, post] of [
      [BORA, posts[0]],
      [CAN, posts[0]],
      [AYSE, posts[1]],
    ] as const) {
      await db.as(member);
      await insert(db, 'match_votes', {post_id: post, voter_id: member, vote: 'join'});
    }
    await db.as(AYSE);
    await db.query('insert into blocks (blocked_id) values ($1)', [BORA]);
    expect(await db.query('select voter_id from match_votes')).toEqual([{voter_id: CAN}]);
  }));

test('a lineup is one list of players for each side, with or without an answer whether the owner plays', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {pick_mode: 'manual'});
    for (const voter_id of [BORA, CAN]) await insert(db, 'match_votes', {post_id: post, voter_id, vote: 'join'});
    await db.as(AYSE);
    const confirm = 'select confirm_lineup($1, $2, $3, false, null)';
    expect(await db.refusal(confirm, [post, [BORA], [CAN]])).toMatch('bütün yerleri');
    expect(await db.refusal(confirm, [post, [], [[CAN]]])).toMatch('listeden seç');
    expect(await db.refusal('update match_posts set selected_ids = $1', [[[CAN]]])).toMatch('listeden seç');
    await db.query(confirm, [post, [], [CAN]]);
  }));

test('those who wanted to play hear that the owner of an open match has left for good', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {confirm_hours: 24});
    await db.as(BORA);
    await insert(db, 'match_votes', {post_id: post, voter_id: BORA, vote: 'join'});
    await db.as(AYSE);
    await db.query('select delete_my_account()');
    await db.as(BORA);
    expect(await db.query('select title from notifications')).toEqual([{title: 'Ayşe Ak maçı iptal etti'}]);
  }));

test.each([
  ['match_posts', 10, {owner_id: AYSE, format: 'Tekler', venue: 'Moda', ...startingIn(48), expires_at: new Date()}],
  ['feed_posts', 10, {author_id: AYSE, body: 'Selam'}],
  ['support_chat', 100, {user_id: AYSE, body: 'Selam'}],
])('one member does not fill %s: %i a day, also when they delete them again', (table, limit, row) =>
  asMember(AYSE, async db => {
    for (let added = 0; added < limit; added++) await insert(db, table, row);
    await db.as('schema');
    await db.query(`delete from ${table}`);
    await db.as(AYSE);
    await expect(insert(db, table, row)).rejects.toThrow('Yarın yeniden deneyebilirsin');
  }),
);

test('one member does not take all open places in the country', () =>
  asMember('schema', async db => {
    const posts = [];
    for (let listing = 0; listing < 21; listing++) posts.push(await addListing(db, AYSE, {format: 'Çiftler'}));
    const join = "insert into match_votes (post_id, voter_id, vote) values ($1, $2, 'join')";
    const leave = 'delete from match_votes where post_id = $1';
    await db.as(BORA);
    for (const post of posts.slice(0, 10)) await db.query(join, [post, BORA]);
    expect(await db.refusal(join, [posts[10], BORA])).toMatch('günde en fazla 10 yeni maç');
    await db.query(leave, [posts[0]]);
    expect(await db.refusal(join, [posts[10], BORA])).toMatch('günde en fazla 10 yeni maç');
    await db.query(join, [posts[0], BORA]); // the same match again

    const nextDay = "update private.deeds set done_at = done_at - interval '1 day'";
    await db.as('schema');
    await db.query(nextDay);
    await db.as(BORA);
    for (const post of posts.slice(10, 20)) await db.query(join, [post, BORA]);
    await db.as('schema');
    await db.query(nextDay);
    await db.as(BORA);
    expect(await db.refusal(join, [posts[20], BORA])).toMatch('Önünde zaten 20 maç var');
  }));

test('a district hears of one member once a day, however many matches and polls they open', () =>
  asMember('schema', async db => {
    await addListing(db, AYSE);
    await addListing(db, AYSE, {hours: 49});
    await addListing(db, DENIZ, {hours: 50, host_id: BORA}); // who put Deniz in his place
    await db.query('select private.announce_listings()');
    await openPoll(db, AYSE);
    await db.as('schema');
    await db.query('select private.announce_polls()');
    const heard = "select title from notifications where user_id = $1 and kind = 'match_nearby' order by title";
    expect(await db.query(heard, [CAN])).toEqual([
      {title: 'Ayşe Ak semtinde maç arıyor'},
      {title: 'Bora Bal semtinde maç arıyor'},
    ]);
  }));

test('what somebody writes beyond 300 lines a day arrives silently', () =>
  asMember('schema', async db => {
    await insert(db, 'push_tokens', {token: 'phone', user_id: BORA});
    await db.query(
      "insert into private.deeds (member_id, kind, thing) select $1, 'line', n from generate_series(1, 299) n",
      [AYSE],
    );
    await db.as(AYSE);
    const rings = async () => {
      await insert(db, 'messages', {sender_id: AYSE, recipient_id: BORA, body: 'Selam'});
      await db.as('schema');
      const {length} = await db.query('delete from private.pushes returning 1');
      await db.as(AYSE);
      return length;
    };
    expect([await rings(), await rings()]).toEqual([1, 0]);
    await db.as(BORA);
    expect(await db.query('select body from messages')).toHaveLength(2);
  }));

test('no match lies beyond the calendar of its form, neither at first nor later', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE);
    const far = `01.01.${new Date().getFullYear() + 9}`;
    const change = "select owner_update_post($1, $2, '19:00', 'Moda', false, 'split')";
    await db.as(AYSE);
    expect(await db.refusal(change, [post, far])).toMatch('takvimden');
    const open =
      "insert into match_posts (owner_id, format, venue, match_date, match_time, expires_at) values ($1, 'Tekler', 'Moda', $2, '19:00', now())";
    expect(await db.refusal(open, [AYSE, far])).toMatch('takvimden');
  }));

test('nor do reports of one member fill the queues, or their devices the list of phones', () =>
  asMember(AYSE, async db => {
    for (const report of [
      "reports (reported_user_id, reason) select $1, 'spam'",
      "support_messages (user_id, category, body) select coalesce(auth.uid(), $1), 'diger', 'Selam'",
    ]) {
      await db.query(`insert into ${report} from generate_series(1, 50)`, [BORA]);
      expect(await db.refusal(`insert into ${report}`, [BORA])).toMatch('Yarın yeniden deneyebilirsin');
    }
    for (let phone = 1; phone <= 12; phone++)
      await insert(db, 'push_tokens', {token: `phone ${phone}`, updated_at: new Date(phone)});
    const phones = await db.query('select token from push_tokens order by updated_at');
    expect(phones.map(({token}) => token)).toEqual(Array.from({length: 10}, (_, place) => `phone ${place + 3}`));
  }));

test('a deleted account takes along the notifications that quote it', () =>
  asMember(AYSE, async db => {
    await db.query("insert into messages (recipient_id, body) values ($1, 'Adresim: Moda Cad. 5')", [BORA]);
    await db.query('select delete_my_account()');
    await db.as(BORA);
    expect(await db.query('select * from notifications')).toEqual([]);
  }));

test('a tag sent a thousand times counts once', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    await db.as(AYSE);
    await db.query(SUBMIT, [post, 'A', '6-4']);
    await db.query("select rate_sportsmanship('match', $1, $2, 1, $3)", [post, BORA, Array(1000).fill('kaba')]);
    expect(await db.query("select tags from my_sportsmanship_ratings('match', $1)", [post])).toEqual([
      {tags: ['kaba']},
    ]);
  }));

test('nobody learns from a refusal who blocked whom, or who is whose friend', () =>
  asMember('schema', async db => {
    const post = await addListing(db, BORA);
    await insert(db, 'blocks', {blocker_id: BORA, blocked_id: CAN});
    await insert(db, 'friendships', {requester_id: BORA, addressee_id: DENIZ, status: 'accepted'});
    await db.as(AYSE);
    for (const [table, row] of [
      ['messages', {sender_id: CAN, recipient_id: BORA, body: 'Selam'}],
      ['follows', {follower_id: CAN, following_id: BORA}],
      ['friendships', {requester_id: BORA, addressee_id: DENIZ}],
      ['match_votes', {post_id: post, voter_id: CAN, vote: 'join'}],
    ] as const) {
      const columns = Object.keys(row);
      const sql = `insert into ${table} (${columns}) values (${columns.map((_, index) => `$${index + 1}`)})`;
      expect(await db.refusal(sql, Object.values(row))).toMatch(`row-level security policy for table "${table}"`);
    }
  }));

test('a deleted account uploads nothing more', () =>
  asMember(AYSE, async db => {
    const upload = "insert into storage.objects (bucket_id, name) values ('posts', $1)";
    await db.query(upload, [`${AYSE}/1.jpg`]);
    await db.query('select delete_my_account()');
    expect(await db.refusal(upload, [`${AYSE}/2.jpg`])).toMatch('row-level security');
  }));

test('nobody makes a false score final by deleting an account that played', () =>
  asMember('schema', async db => {
    const singles = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    const doubles = await addListing(db, AYSE, {roster: [ECE, CAN, DENIZ], hours: -2});
    await db.as(AYSE);
    await db.query(SUBMIT, [singles, 'A', '6-0 6-0']);
    await db.query(SUBMIT, [doubles, 'A', '6-0 6-0']);
    await db.query('select delete_my_account()');
    await db.as(CAN);
    await db.query("select object_match_result(id, 'Maç oynanmadı') from match_results");
    expect(await pointsOf(db, BORA, CAN, DENIZ, ECE)).toEqual([1000, 1000, 1000, 1000]);
    await db.as(OPERATOR);
    await db.query("select admin_decide_result(id, 'B', '0-6 0-6') from match_results");
    expect((await pointsOf(db, CAN, DENIZ, ECE)).map(points => Math.sign(points - 1000))).toEqual([1, 1, -1]);
  }));

test('who is said to have missed a match is cleared when its owner takes it along into a deleted account', () =>
  asMember('schema', async db => {
    for (const [owner, objects] of [
      [AYSE, false],
      [CAN, true],
    ] as const) {
      const post = await addListing(db, owner, {roster: [BORA], hours: -2});
      await db.as(owner);
      await db.query('select report_no_show($1, $2)', [post, [BORA]]);
      await db.as(BORA);
      if (objects) await db.query("select object_no_show($1, 'Maça geldim')", [post]);
      await db.as(owner);
      await db.query('select delete_my_account()');
    }
    expect(await pointsOf(db, BORA)).toEqual([1000]);
    await db.as('schema');
    expect(await db.query('select * from private.warnings')).toEqual([]);
    expect(await db.query('select status from no_show_reports')).toEqual(Array(2).fill({status: 'lifted'}));
  }));

test('whoever deletes the account and signs up again with the same address keeps the warnings', () =>
  asMember('schema', async db => {
    const leaveLate = async () => {
      const post = await addListing(db, AYSE, {roster: [BORA], hours: 5});
      await db.as(BORA);
      await db.query('select leave_confirmed_match($1)', [post]);
      await db.as('schema');
      await db.query("update private.warnings set created_at = created_at - interval '1 hour'");
    };
    for (let warning = 0; warning < 2; warning++) await leaveLate();
    await db.as(BORA);
    await db.query('select delete_my_account()');
    await db.as('schema');
    await db.query('insert into auth.users (id, email) values ($1, $2)', [BORA, 'Bora@example.com']);
    await leaveLate();
    expect(await db.query('select banned_until > now() as suspended from profiles where id = $1', [BORA])).toEqual([
      {suspended: true},
    ]);
  }));

test.each([
  ['a loser who objects', BORA, AYSE, 'A', 1040],
  ['a winner whose score is doubted', AYSE, BORA, 'A', 1000],
  ['an underdog who drew', BORA, AYSE, 'D', 1000],
])('%s takes nobody’s points along into a deleted account', (_, leaving, staying, winner, points) =>
  asMember('schema', async db => {
    const post = await addListing(db, leaving, {roster: [staying], hours: -2});
    await db.query('update profiles set points = 800 where id = $1 and $2', [leaving, winner === 'D']);
    const side = winner === 'D' ? 'D' : leaving === AYSE ? 'A' : 'B';
    await db.as(staying);
    await db.query(SUBMIT, [post, side, side === 'D' ? '6-4 4-6' : side === 'A' ? '6-0' : '0-6']);
    await db.as(BORA);
    await db.query("select object_match_result(id, 'Skor yanlış') from match_results");
    await db.as('schema');
    await db.query("update match_results set confirmed_at = confirmed_at - interval '5 days'"); // nobody decided
    await db.as(leaving);
    await db.query('select delete_my_account()');
    expect(await pointsOf(db, staying)).toEqual([points]);
    await db.as('schema');
    const [{wins, badges}] = await db.query(
      'select wins, (select count(*)::integer from user_badges where user_id = id) as badges from profiles where id = $1',
      [staying],
    );
    expect([wins, badges > 0]).toEqual(points > 1000 ? [1, true] : [0, false]);
  }),
);

test('whoever deletes the account and signs up again with the same address meets the same limit for pairs', () =>
  asMember('schema', async db => {
    const play = async (opponent: string) => {
      const post = await addListing(db, AYSE, {roster: [opponent], hours: -2});
      await db.as(AYSE);
      await db.query(SUBMIT, [post, 'A', '6-0 6-0']);
      return pointsOf(db, AYSE);
    };
    for (let match = 0; match < 4; match++) await play(BORA);
    const [points] = await pointsOf(db, AYSE);
    await db.as(BORA);
    await db.query('select delete_my_account()');
    await db.as('schema');
    const signUp = 'insert into auth.users (id, email) values ($1, $2)';
    await db.query(signUp, [BORA, 'Bora@example.com']);
    expect(await play(BORA)).toEqual([points]);
    await db.as('schema');
    expect(JSON.stringify(await db.query('select * from private.former_players'))).not.toMatch(/bora/i);
    await db.query("update private.former_players set played_at = played_at - interval '30 days'");
    expect((await play(BORA))[0]).toBeGreaterThan(points as number);
    await db.query("select set_config('role', 'service_role', true)");
    expect(await db.refusal('select key from private.address_key')).toMatch('permission denied');
  }));

test('a suspended member gives up the places in matches that start before the suspension ends', () =>
  asMember('schema', async db => {
    const soon = await addListing(db, AYSE, {hours: 48, confirm_hours: 24});
    const later = await addListing(db, AYSE, {hours: 400, confirm_hours: 24});
    await db.as(BORA);
    for (const post_id of [soon, later]) await insert(db, 'match_votes', {post_id, voter_id: BORA, vote: 'join'});
    const own = await addListing(db, BORA, {hours: 48, confirm_hours: 24});
    await insert(db, 'match_votes', {post_id: own, voter_id: CAN, vote: 'join'});
    const settled = await addListing(db, DENIZ, {roster: [BORA], hours: 48});
    await db.as(OPERATOR);
    await db.query('select admin_ban($1, 7)', [BORA]);
    expect(await db.query('select post_id from match_votes where voter_id = $1', [BORA])).toEqual([{post_id: later}]);
    expect(
      await db.query('select status, roster_confirmed_at from match_posts where id = any ($1) order by status', [
        [own, settled],
      ]),
    ).toEqual([
      {status: 'cancelled', roster_confirmed_at: null},
      {status: 'open', roster_confirmed_at: null},
    ]);
    await db.as('schema');
    const told = "select title from notifications where user_id = any ($1) and kind like 'match%' order by title";
    expect(await db.query(told, [[CAN, DENIZ]])).toEqual([
      {title: 'Bora Bal ayrıldı, yerine oyuncu aranıyor'},
      {title: 'Bora Bal maçı iptal etti'},
    ]);
  }));

const training = {kind: 'ralli', venue: 'Moda', duration_min: 60, capacity: 3, starts_at: new Date(Date.now() + 9e7)};
const openTraining = async (db: MemberDatabase) => {
  await db.as(AYSE);
  const [{id}] = await db.query('select id from create_training($1)', [training]);
  await db.as(BORA);
  await db.query('select join_training($1)', [id]);
  return id;
};

test.each<[string, string, (db: MemberDatabase) => Promise<string>]>([
  [
    'a training at a moment that no phone can show',
    'en fazla 90 gün',
    async db => {
      await db.as(AYSE);
      return db.refusal('select create_training($1)', [{...training, starts_at: 'infinity'}]);
    },
  ],
  [
    'an eleventh poll a day, in an eleventh district',
    'en fazla 10 kez',
    async db => {
      for (let poll = 0; poll < 10; poll++) {
        await openPoll(db, AYSE);
        await db.query('select delete_match_poll(id) from match_polls');
      }
      return db.refusal(...pollCall());
    },
  ],
  [
    'a thirty-first stranger into a match',
    'en fazla 30 oyuncuyu',
    async db => {
      await addCrowd(db);
      const post = await addListing(db, AYSE, {format: 'Çiftler'});
      const add = "select manager_add_player($1, $2, 'B')";
      await db.as(AYSE);
      for (let stranger = 1; stranger <= 30; stranger++) {
        await db.query(add, [post, inCrowd(stranger)]);
        await db.query('select manager_remove_player($1, $2)', [post, inCrowd(stranger)]);
      }
      return db.refusal(add, [post, inCrowd(31)]);
    },
  ],
  [
    'an announcement of their own as the place of second-hand gear',
    'listeden seç',
    async db => {
      await db.as(AYSE);
      return db.refusal(
        "insert into market_listings (title, price, category, condition, city) values ('Raket', 1, 'raket', 'yeni', 'PELTO SUPPORT')",
      );
    },
  ],
  [
    'a place in the training of a suspended member',
    'iptal edilmiş',
    async db => {
      const id = await openTraining(db);
      await db.as(OPERATOR);
      await db.query('select admin_ban($1, 7)', [AYSE]);
      await db.as(CAN);
      return db.refusal('select join_training($1)', [id]);
    },
  ],
  [
    'an absence from the second match that one vote in a poll filled',
    'kendisi katılmadı',
    async db => {
      const poll_id = await openPoll(db, AYSE);
      await db.as(BORA);
      await db.query('select vote_match_poll($1, $2)', [poll_id, ['20:00']]);
      await db.as(CAN);
      const match = {
        match_date: dayIn(1),
        match_time: '20:00',
        expires_at: new Date(),
        venue: 'Moda',
      };
      const open = (format: string) => insert(db, 'match_posts', {...match, format, owner_id: CAN, poll_id});
      await open('Çiftler'); // still looks for players, so that Bora stands in both
      const {id} = await open('Tekler');
      await db.as('schema');
      await db.query('update private.match_terms set seen_at = $1', [new Date(Date.now() - 9e6)]);
      const {match_date, match_time} = startingIn(-1);
      await db.query('update match_posts set match_date = $1, match_time = $2', [match_date, match_time]);
      await db.as(CAN);
      return db.refusal('select report_no_show($1, $2)', [id, [BORA]]);
    },
  ],
  [
    'where to pay for a tournament, as an operator who was dismissed',
    'sadece sahibi',
    async db => {
      const tournament = await openTournament(db, {fee: 500, fee_note: 'TR01'});
      await db.as('schema');
      await db.query('delete from app_admins');
      await db.as(OPERATOR);
      return db.refusal('select owner_save_tournament($1, $2)', [tournament, settings({fee: 500, fee_note: 'TR99'})]);
    },
  ],
  [
    'a partner into the tournament that they left',
    'Partnerin bu turnuvadan çekildi',
    async db => {
      await insert(db, 'friendships', {requester_id: AYSE, addressee_id: BORA, status: 'accepted'});
      const tournament = await openTournament(db, {kind: 'Çiftler'});
      const join = 'select join_tournament($1, $2)';
      await db.as(AYSE);
      await db.query(join, [tournament, BORA]);
      await db.as(BORA);
      await db.query('select leave_tournament($1)', [tournament]);
      await db.as(AYSE);
      return db.refusal(join, [tournament, BORA]);
    },
  ],
  [
    'half the court’s price after joining a match that was free for them',
    'kort ücreti artık paylaştırılamaz',
    async db => {
      const post = await addListing(db, AYSE, {roster: [BORA], court_fee: 'host'});
      await db.as(AYSE);
      return db.refusal("update match_posts set court_fee = 'split' where id = $1", [post]);
    },
  ],
  [
    'a like from behind a block',
    'row-level security',
    async db => {
      await db.as(AYSE);
      const post = await insert(db, 'feed_posts', {author_id: AYSE, body: 'Selam'});
      const comment = await insert(db, 'feed_comments', {post_id: post.id, author_id: AYSE, body: 'Kim var?'});
      await db.query('insert into blocks (blocked_id) values ($1)', [BORA]);
      await db.as(BORA);
      return db.refusal('insert into comment_likes (comment_id) values ($1)', [comment.id]);
    },
  ],
  [
    'five million letters onto every phone, as the address of a picture',
    'Kendi yüklediğin',
    async db => {
      await db.as(AYSE);
      const address = `https://x/storage/v1/object/public/posts/${AYSE}/${'a'.repeat(5_000_000)}.jpg`;
      return db.refusal('select create_story($1)', [address]);
    },
  ],
  [
    'a match against a challenger who was suspended meanwhile',
    'o tarihte maç yapamıyor',
    async db => {
      await db.query('update profiles set points = 900 where id = $1', [AYSE]);
      await db.as(AYSE);
      await db.query("select send_challenge($1, array[now() + interval '1 day'], 'Moda Kortları')", [BORA]);
      await db.as(OPERATOR);
      await db.query('select admin_ban($1, 7)', [AYSE]);
      await db.as(BORA);
      return db.refusal('select respond_challenge(id, true, 1) from challenges');
    },
  ],
  [
    'a match against a challenger who lives nowhere any more',
    'şehri ya da semti yazmıyor',
    async db => {
      await db.query('update profiles set points = 900 where id = $1', [AYSE]);
      await db.as(AYSE);
      await db.query("select send_challenge($1, array[now() + interval '1 day'], 'Moda Kortları')", [BORA]);
      await db.query('update profiles set district = null');
      await db.as(BORA);
      return db.refusal('select respond_challenge(id, true, 1) from challenges');
    },
  ],
])('nobody gets %s', (_, sentence, attempt) =>
  asMember('schema', async db => expect(await attempt(db)).toMatch(sentence)),
);

test('a suspended operator neither reads what members wrote to support nor decides anything', () =>
  asMember(AYSE, async db => {
    await insert(db, 'support_chat', {user_id: AYSE, body: 'Selam'});
    await db.as(OPERATOR);
    const read = 'select body from support_chat';
    expect(await db.query(read)).toEqual([{body: 'Selam'}]);
    await db.as('schema');
    await db.query("update profiles set banned_until = '2999-01-01' where id = $1", [OPERATOR]);
    await db.as(OPERATOR);
    expect(await db.query(read)).toEqual([]);
    expect(await db.refusal('select admin_unban($1)', [OPERATOR])).toMatch('askıya alındı');
  }));

test('whoever waits for a training hears that its owner has left for good', () =>
  asMember(AYSE, async db => {
    await openTraining(db);
    await db.as(AYSE);
    await db.query('select delete_my_account()');
    await db.as(BORA);
    expect(await db.query('select title from notifications')).toEqual([{title: 'Katıldığın antrenman iptal edildi'}]);
  }));

test('groups that are founded and left again and again ring twenty times an hour', () =>
  asMember('schema', async db => {
    await insert(db, 'friendships', {requester_id: AYSE, addressee_id: BORA, status: 'accepted'});
    await insert(db, 'push_tokens', {token: 'phone', user_id: BORA});
    for (let turn = 1; turn <= 30; turn++) {
      await db.as('schema');
      await db.query('delete from private.deeds'); // twenty groups a day is another limit
      await db.as(AYSE);
      const [{id}] = await db.query('select create_chat_group($1, $2) as id', [`Ara beni ${turn}`, [BORA]]);
      await db.query('select remove_group_member($1, $2)', [id, BORA]);
      await db.query('select leave_chat_group($1)', [id]);
    }
    await db.as('schema');
    expect(await db.query('select * from private.pushes')).toHaveLength(20);
  }));

test('nobody’s matches, posts or comments push those of others out of the app', () =>
  asMember('schema', async db => {
    const running = await addListing(db, AYSE, {roster: [BORA], hours: -0.5});
    const played = await addListing(db, AYSE, {roster: [BORA], hours: -48});
    const open = await addListing(db, AYSE, {hours: 48});
    const joined = await addListing(db, AYSE, {hours: 72});
    await insert(db, 'match_votes', {post_id: joined, voter_id: ECE, vote: 'join'});
    const post = await insert(db, 'feed_posts', {author_id: AYSE, body: 'Selam'});
    const comment = await insert(db, 'feed_comments', {post_id: post.id, author_id: AYSE, body: 'Selam'});
    const flood = async (hours: number, settled: string[] | null) =>
      db.query(
        `insert into match_posts (owner_id, format, venue, match_date, match_time, selected_ids, roster_confirmed_at, expires_at)
        select $1, 'Tekler', 'Moda', $2, $3, $4, case when $4::uuid[] is not null then now() end, now() from generate_series(1, 250)`,
        [CAN, ...Object.values(startingIn(hours)), settled],
      );
    await flood(24, null);
    await flood(9000, [ECE]);
    await db.query("insert into feed_posts (author_id, body) select $1, 'Al' from generate_series(1, 60)", [CAN]);
    await db.query(
      "insert into feed_comments (post_id, author_id, body) select $1, $2, 'Al' from generate_series(1, 301)",
      [post.id, CAN],
    );
    await insert(db, 'blocks', {blocker_id: ECE, blocked_id: CAN});

    await db.as(ECE);
    const ids = async (list: string) => (await db.query(`select id from ${list}`)).map(({id}) => id);
    expect(await ids('board_listings()')).toEqual([running, played, open, joined]);
    expect(await ids('open_listings()')).toEqual([open, joined]);
    expect((await ids('my_listings()'))[0]).toBe(joined);
    expect(await ids('newest_posts()')).toEqual([post.id]);
    expect(await ids(`newest_comments('${post.id}')`)).toEqual([comment.id]);
    await db.as(BORA);
    expect((await ids('board_listings()')).slice(0, 1)).toEqual([running]);
    expect(await ids('board_listings()')).toContain(played);
  }));

test('what strangers do pushes no news of a member’s own matches out of the notifications', () =>
  asMember('schema', async db => {
    const tell =
      'insert into notifications (user_id, actor_id, kind, title) select $1, $2, $3, $3 from generate_series(1, $4)';
    await db.query(tell, [BORA, AYSE, 'match_roster', 1]);
    await db.query(tell, [BORA, null, 'badge', 1]);
    await db.query(tell, [BORA, CAN, 'like', 150]);
    await db.as(BORA);
    const kinds = (await db.query('select kind from newest_notifications()')).map(({kind}) => kind);
    expect(kinds).toEqual([...Array(100).fill('like'), 'badge', 'match_roster']);
  }));

test('a few accounts leave room for everybody in the lists of what comes next, and friends in the feed', () =>
  asMember('schema', async db => {
    await addCrowd(db);
    const [elsewhere, nearby] = [
      await addListing(db, AYSE, {city: 'Ankara', district: 'Çankaya'}),
      await addListing(db, BORA),
    ];
    const post = await insert(db, 'feed_posts', {author_id: AYSE, body: 'Selam'});
    await insert(db, 'follows', {follower_id: ECE, following_id: AYSE});
    await db.query(
      `insert into match_posts (owner_id, format, city, district, venue, match_date, match_time, expires_at)
       select id, 'Tekler', 'İzmir', 'Konak', 'Moda', $1, $2, now() from auth.users, generate_series(1, 10) where email ~ '^[1-4]?[0-9]@'`,
      Object.values(startingIn(1)),
    );
    await db.query("insert into feed_posts (author_id, body) select id, 'Al' from auth.users where email ~ '^[0-9]+@'");
    const listed = async (list: string) => (await db.query(`select id from ${list}`)).map(({id}) => id);
    await db.as(ECE);
    for (const list of ['board_listings()', 'open_listings()'])
      expect(await listed(list)).toEqual(expect.arrayContaining([elsewhere, nearby]));
    expect(await listed('newest_posts()')).toContain(post.id);

    await db.as('schema'); // now as many accounts as there is room
    await db.query(
      `insert into match_posts (owner_id, format, city, district, venue, match_date, match_time, expires_at)
       select id, 'Tekler', 'İzmir', 'Konak', 'Moda', $1, $2, now() from auth.users where email ~ '^[0-9]+@'`,
      Object.values(startingIn(1)),
    );
    await db.as(ECE);
    expect(await listed('board_listings()')).toContain(nearby);
  }));
