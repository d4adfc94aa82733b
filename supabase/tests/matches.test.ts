/*
 * Checks the match rules that live in the database by calling them with SQL and comparing rows,
 * notifications and refusal texts. Two sources feed the tests: the raw text of the migrations,
 * searched for unreadable wording, and a database handed in by `asMember`, on which the other
 * tests act. Whoever was last named in `db.as` is the one a query runs as, so the order of `as`,
 * `query` and `refusal` calls is part of each scenario. Tests switch to 'schema' to prepare rows
 * or to read across members. The case tables for points, scores and courts are imported from the
 * app's side, which holds both implementations to the same answers.
 */
import {readdirSync, readFileSync} from 'node:fs';
import {courtCases, eloCases, scoreCases} from '@/matches/matchRules.cases';
import {asMember, type MemberDatabase} from './asMember';
import {addListing, insert, startingIn} from './matches';
import {AYSE, BORA, CAN, DENIZ, ECE, OPERATOR} from './members';

const folder = `${__dirname}/../migrations`;
/**
 * Every entry of the folder is read as a file, so a subfolder in it would make `readFileSync`
 * throw before any test runs.
 */
const migrations = readdirSync(folder).map(name => readFileSync(`${folder}/${name}`, 'utf8'));

/**
 * An upsert: a second call for the same post and voter becomes an update, and a call without
 * `side` wipes a side wished for earlier. The caller has to be acting as `voter` already, since a
 * vote in someone else's name is stopped by row-level security.
 */
const join = (db: MemberDatabase, post: string, voter: string, side: string | null = null) =>
  db.query(
    `insert into match_votes (post_id, voter_id, vote, side) values ($1, $2, 'join', $3)
     on conflict (post_id, voter_id) do update set vote = excluded.vote, side = excluded.side`,
    [post, voter, side],
  );

/**
 * Reads as the current member and gives undefined when no row comes back, which makes a following
 * `toMatchObject` fail instead of passing quietly.
 */
const listing = async (db: MemberDatabase, id: string) =>
  (await db.query('select * from match_posts where id = $1', [id]))[0];

/**
 * Keys double as column names in the inserts built from this row. `expires_at` is given as the
 * present moment on purpose of contrast: the schema has to replace it, and the test that opens a
 * listing expects a time about `hours` ahead. `startingIn` is spread last, so its values win over
 * any key of the same name above it.
 */
const draft = (hours: number) => ({
  owner_id: AYSE,
  format: 'Tekler',
  city: 'İstanbul',
  district: 'Kadıköy',
  venue: 'Moda Kortları (Açık kort)',
  court_booked: true,
  court_fee: 'split',
  pick_mode: 'first',
  active_days: 1,
  expires_at: new Date(),
  ...startingIn(hours),
});

test('no refusal speaks in technical words, since members read it as it stands', () => {
  const technical =
    /violates|duplicate key|network|fetch|relation|column|function|syntax|permission denied|null value|constraint|jwt|schema|uuid|operator|does not exist|pgrst|side|court_fee|pick_mode|confirm_|_lineup|owner_/i;
  // what is raised on the spot, and every other text that is a sentence: checks and rules hand them on
  const refusals = /(?:refuse\(\s*(?:format\(\s*)?|raise exception )'(.*?)'|'([A-ZÇĞİÖŞÜ0-9][^']*\.)'/g;
  // The pattern has two groups and a match fills just one of them, hence `raised ?? other`. The
  // leading empty slot skips the whole match. The first group stops at the next single quote, so a
  // text with a doubled quote inside is read only up to there.
  const sentences = migrations.flatMap(sql => [...sql.matchAll(refusals)].map(([, raised, other]) => raised ?? other));
  // Guards the next line: if the pattern stopped matching the way migrations are written, an empty
  // list would pass it without having checked a sentence.
  expect(sentences.length).toBeGreaterThan(400);
  expect(sentences.filter(sentence => technical.test(sentence as string))).toEqual([]);
});

test('the app can tell a changed roster from a settled one by the title', () =>
  asMember('schema', async db => {
    const texts = await db.query(
      "select event, title from private.notification_texts where event like 'match_roster%'",
    );
    // Titles without one of these change words count as settled. A new `match_roster` event
    // therefore has to carry such a word in its title or be added to the list below. The result is
    // sorted because the query sets no order.
    const settled = texts.filter(({title}) => !/çıkar|kabul etmedi|onayladı|ekledi|yerine/i.test(title));
    expect(settled.map(({event}) => event).sort()).toEqual([
      'match_roster',
      'match_roster.full',
      'match_roster.random',
    ]);
  }));

test('nonsense gets a sentence, never a technical text', () =>
  asMember('schema', async db => {
    await addListing(db, AYSE, {roster: [BORA], hours: -2});
    // Asks the Postgres catalog which public functions a signed-in member may execute, so a
    // function added later is tried without touching this test. For a function without arguments
    // `array_agg` runs over no rows and yields null, which `types ?? []` turns into an empty list
    // further down.
    const procedures = await db.query(
      `select proname as name, (select array_agg(format_type(type, null)) from unnest(proargtypes) type) as types
       from pg_proc where pronamespace = 'public'::regnamespace and has_function_privilege('authenticated', oid, 'execute')`,
    );
    expect(procedures.length).toBeGreaterThan(100);
    // Keyed by the type names `format_type` prints. Position 0, 1 or 2 is the `choice` in the loop
    // below, so one call gets all its values from the same position, and the third round passes
    // null throughout. A parameter type without an entry here gets undefined.
    const odd: Record<string, unknown[]> = {
      uuid: ['00000000-0000-4000-8000-000000000999', AYSE, null],
      'uuid[]': [[AYSE, AYSE], [null], null],
      text: ['31.02.2027', '', null],
      'text[]': [['x'], [null], null],
      integer: [-1, 99_999_999, null],
      boolean: [true, false, null],
      jsonb: [{}, {date: '31.02.2027', time: '19:00', reg_deadline: 'infinity', capacity: -1}, null],
      'timestamp with time zone': ['infinity', '-infinity', null],
      'timestamp with time zone[]': [['infinity'], [null], null],
    };
    for (const member of [AYSE, OPERATOR]) {
      await db.as(member);
      for (const {name, types} of procedures)
        for (const choice of [0, 1, 2]) {
          const values = (types ?? []).map((type: string) => odd[type]?.[choice]);
          // The array of placeholders is joined by commas when put into the string: three types
          // give `name($1,$2,$3)`.
          const call = `select ${name}(${values.map((_: unknown, index: number) => `$${index + 1}`)})`;
          // When `refusal` itself rejects, the result is null and the call is not judged: the test
          // is about the wording of refusals, not about which calls must be refused.
          const refused = await db.refusal(call, values).catch(() => null);
          // The text must start with a capital or a digit, hold no further colon and end in a full
          // stop. Postgres' own messages, such as "invalid input syntax for type uuid", start in
          // lower case and lack the full stop. The function's name goes in front so that a failure
          // tells which call spoke.
          if (refused) expect(`${name}: ${refused}`).toMatch(/^\w+: [A-ZÇĞİÖŞÜ0-9][^:]+\.$/);
        }
    }
  }));

test('the schema projects points, judges scores and gives places as the app does', () =>
  asMember('schema', async db => {
    for (const {points, teammates = [], opponents, gives} of eloCases) {
      const [projected] = await db.query('select * from private.project_elo($1, $2, $3)', [
        points,
        teammates,
        opponents,
      ]);
      // The inputs are repeated on both sides only so that a failing comparison shows which case
      // it was; the same trick is used for scores and courts below.
      expect({points, teammates, opponents, ...projected}).toEqual({points, teammates, opponents, ...gives});
    }
    for (const [score, winner, unfinished] of scoreCases) {
      const [judged] = await db.query('select winner, clean from private.judge_score($1)', [score]);
      // A match broken off keeps its score and gets a suffix: an unfinished '6-4 2-1' would be
      // stored as '6-4 2-1 (yarıda)'.
      expect({score, ...judged}).toEqual({score, winner, clean: unfinished ? `${score} (yarıda)` : score});
    }
    // Covers what members may type: a long dash, tie-break points in brackets, a comma and stray
    // spaces all disappear from the stored form.
    const [tieBreak] = await db.query("select winner, clean from private.judge_score('7–6(5), 6 - 2')");
    expect(tieBreak).toEqual({winner: 'A', clean: '7-6 6-2'});
    for (const impossible of ['0-0', '30-0', '99-98', '6-4 6-4 6-4 6-4', 'kazandık', '', null]) {
      expect(await db.refusal('select private.judge_score($1)', [impossible])).toMatch(/[Ss]kor/);
    }
    const members = [BORA, CAN, DENIZ, ECE];
    // `wishes[index]` belongs to `members[index]`, so a case can hold four wishes at most. The
    // owner is not among them, as their place comes with the listing.
    for (const [format, wishes, places] of courtCases) {
      const post = await addListing(db, AYSE, {format});
      for (const [index, side] of wishes.entries())
        await insert(db, 'match_votes', {post_id: post, voter_id: members[index], vote: 'join', side});
      const [court] = await db.query(
        'select court.* from match_posts p, private.allocate_court(p) court where id = $1',
        [post],
      );
      // One letter per wish: team A, team B, or R for a member in neither. If the first two stand
      // in team B, the third in no team and the fourth in team A, the string is 'BBRA'.
      const placeOf = (member?: string) =>
        court.team_a.includes(member) ? 'A' : court.team_b.includes(member) ? 'B' : 'R';
      expect([wishes, wishes.map((_, index) => placeOf(members[index])).join('')]).toEqual([wishes, places]);
    }
  }));

test('a member opens a listing; the schema sets its moments and refuses what the form refuses', () =>
  asMember(AYSE, async db => {
    const opened = await insert(db, 'match_posts', {...draft(48), confirm_hours: 24});
    expect(opened).toMatchObject({status: 'open', roster_confirmed_at: null});
    // The margin of a tenth of an hour, six minutes, leaves room for rounding of the start time
    // and for the time the test takes.
    expect(opened.expires_at.getTime() - Date.now()).toBeGreaterThan(47.9 * 3_600_000);
    expect(opened.expires_at - opened.confirm_at).toBe(24 * 3_600_000);

    // `Object.keys` and `Object.values` run in the same order, so the nth placeholder always meets
    // the nth column.
    const refused = async (row: Record<string, unknown>) => {
      const names = Object.keys(row);
      const sql = `insert into match_posts (${names}) values (${names.map((_, index) => `$${index + 1}`)})`;
      return db.refusal(sql, Object.values(row));
    };
    expect(await refused({...draft(48), match_date: '31.02.2027'})).toBe('Maçın tarihi veya saati geçersiz.');
    expect(await refused({...draft(48), match_time: '25:00'})).toBe('Maçın tarihi veya saati geçersiz.');
    // 0.2 hours are 12 minutes, below the 30 minutes a listing needs.
    expect(await refused(draft(0.2))).toMatch('en az 30 dakika');
    expect(await refused({...draft(48), venue: 'x'.repeat(201)})).toMatch('Kort adı');
    expect(await refused({...draft(12), pick_mode: 'manual'})).toMatch('13 saat');
    // Settling 12 hours before a start that is 12 hours away would mean settling right now, while
    // at least one hour has to lie between.
    expect(await refused({...draft(12), confirm_hours: 12})).toMatch('en az 1 saat sonra kesinleşmeli');
    // These columns are closed to members by missing column rights, so Postgres answers with its
    // own 'permission denied' and not with a sentence. An ordinary insert must leave them out
    // altogether.
    for (const forged of [
      {roster_confirmed_at: new Date()},
      {challenge_id: AYSE},
      {walkover_side: 'A'},
      {status: 'completed'},
    ])
      expect(await refused({...draft(48), ...forged})).toMatch('permission denied');
    // Here the column may be written, but its value has to be the acting member; that is decided
    // per row, hence the different refusal.
    expect(await refused({...draft(48), owner_id: BORA})).toMatch('row-level security');
  }));

test('a listing comes once under the same name until it is cancelled, and never twice to one owner by being handed on', () =>
  asMember(AYSE, async db => {
    const columns = Object.keys({...draft(48), send_key: ''});
    const open = `insert into match_posts (${columns}) values (${columns.map((_, place) => `$${place + 1}`)})`;
    const sentBy = (owner_id: string) => Object.values({...draft(48), owner_id, send_key: 'a'});
    await db.query(open, sentBy(AYSE));
    expect(await db.refusal(open, sentBy(AYSE))).toMatch('duplicate key');
    // Bora sends a listing of her own under the same key and still collides: the key is taken
    // regardless of the owner.
    await db.as(BORA);
    expect(await db.refusal(open, sentBy(BORA))).toMatch('duplicate key');
    await db.as(AYSE);
    // Cancelling frees the key. The insert after it has no expectation of its own; it is the
    // check, since a refused query would reject and fail the test.
    await db.query("update match_posts set status = 'cancelled' where send_key = 'a'");
    await db.query(open, sentBy(AYSE));
  }));

test('an owner changes what is theirs to change, and hears why not', () =>
  asMember('schema', async db => {
    const open = await addListing(db, AYSE);
    const picked = await addListing(db, AYSE, {pick_mode: 'manual'});
    const settled = await addListing(db, AYSE, {roster: [BORA]});
    await db.as(BORA);
    await join(db, open, BORA, 'A');
    await join(db, picked, BORA);
    // Another member's update is not refused. Row-level security lets it match no row, so the test
    // has to look at `returning` instead of waiting for an error.
    expect(await db.query("update match_posts set status = 'cancelled' where id = $1 returning id", [open])).toEqual(
      [],
    );

    await db.as(AYSE);
    const change = 'update match_posts set';
    expect(await db.refusal(`${change} owner_id = $2 where id = $1`, [open, BORA])).toMatch('permission denied');
    expect(await db.refusal(`${change} status = 'completed' where id = $1`, [open])).toMatch('değiştirilemez');
    // `open` is a first-come listing, where the owner does not pick. On `picked` the same change
    // gets further and fails for Can only because he never joined; Bora did, and goes through
    // below.
    expect(await db.refusal(`${change} selected_ids = array[$2::uuid] where id = $1`, [open, BORA])).toMatch(
      'değiştirilemez',
    );
    expect(await db.refusal(`${change} selected_ids = array[$2::uuid] where id = $1`, [picked, CAN])).toMatch('Kadro');
    expect(await db.refusal(`${change} status = 'cancelled' where id = $1`, [settled])).toMatch('Kadro kesinleşti');
    await db.query(`${change} selected_ids = array[$2::uuid], court_fee = 'host' where id = $1`, [picked, BORA]);
    await db.as(BORA);
    // Passing also takes the voter out of the owner's picks, otherwise the listing would keep a
    // player who no longer wants to play. What remains is an empty array, not null.
    await db.query("update match_votes set vote = 'pass' where post_id = $1 and voter_id = $2", [picked, BORA]);
    expect(await listing(db, picked)).toMatchObject({selected_ids: []}); // picked no more
    await db.as(AYSE);
    await db.query(`${change} status = 'cancelled' where id = $1`, [open]);
    expect(await db.refusal(`${change} court_booked = true where id = $1`, [open])).toMatch('değiştirilemez');
    await db.as('schema');
    expect(
      await db.query("select title from notifications where user_id = $1 and title like '%iptal%'", [BORA]),
    ).toHaveLength(1);
  }));

test('members join, pass and withdraw in their own name, on open listings of others', () =>
  asMember('schema', async db => {
    const open = await addListing(db, AYSE, {format: 'Çiftler'});
    // Three different reasons for being closed: roster settled, listing cancelled, start in the
    // past. The refusal may use either of two wordings, so the pattern below accepts both.
    const closed = {
      settled: await addListing(db, AYSE, {roster: [CAN]}),
      cancelled: await addListing(db, AYSE, {status: 'cancelled'}),
      over: await addListing(db, AYSE, {hours: -1}),
    };
    const vote = 'insert into match_votes (post_id, voter_id, vote) values ($1, $2, $3)';
    await db.as(BORA);
    for (const post of Object.values(closed))
      expect(await db.refusal(vote, [post, BORA, 'join'])).toMatch(/kapandı|kesinleşti/);
    expect(await db.refusal(vote, [open, CAN, 'join'])).toMatch('row-level security');
    // `created_at` decides the place in the queue, as the ordering check below shows. A voter able
    // to set it could move ahead of everyone with a date from 1970.
    expect(
      await db.refusal('insert into match_votes (post_id, voter_id, vote, created_at) values ($1, $2, $3, $4)', [
        open,
        BORA,
        'join',
        new Date(0),
      ]),
    ).toMatch('permission denied');
    await db.as(AYSE);
    expect(await db.refusal(vote, [open, AYSE, 'join'])).toMatch('Kendi ilanına');
    await db.as(CAN);
    expect(
      await db.refusal('delete from match_votes where post_id = $1 and voter_id = $2', [closed.settled, CAN]),
    ).toMatch('Kadro kesinleşti');

    // who passes first and joins later stands behind those who joined meanwhile
    await db.as(DENIZ);
    await db.query(vote, [open, DENIZ, 'pass']);
    await db.as(BORA);
    await join(db, open, BORA);
    await db.as(DENIZ);
    await join(db, open, DENIZ);
    // `join` only updates the existing row and never names `created_at`, so this order holds only
    // if the schema renews that moment when a pass turns into a join.
    expect(
      (await db.query('select voter_id from match_votes where post_id = $1 order by created_at', [open])).map(
        row => row.voter_id,
      ),
    ).toEqual([BORA, DENIZ]);

    // Each of the two members now has one obstacle: Ece has no profile photo, and Can is blocked
    // by the listing's owner. Both can be arranged only outside the members' own rights, hence the
    // switch.
    await db.as('schema');
    await db.query('update profiles set avatar_url = null where id = $1', [ECE]);
    await db.query('insert into blocks (blocker_id, blocked_id) values ($1, $2)', [AYSE, CAN]);
    await db.as(ECE);
    expect(await db.refusal(vote, [open, ECE, 'join'])).toMatch('profil fotoğrafı');
    await db.as(CAN);
    expect(await db.refusal(vote, [open, CAN, 'join'])).toMatch('katılamazsın');
  }));

test('a first-come roster settles itself when it is full, or at its hour', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {format: 'Çiftler'});
    // Doubles have four places, and the owner holds one. Three joins would fill it, but Deniz
    // insists on the full team B, so the roster settles only with the fourth, Ece.
    for (const [member, side] of [
      [BORA, null],
      [CAN, 'B'],
      [DENIZ, 'B'],
      [ECE, null],
    ] as const) {
      await db.as(member);
      await join(db, post, member, side);
    }
    // Deniz waits: team B was full. Ece took the free place in team A.
    expect(await listing(db, post)).toMatchObject({
      selected_ids: [ECE, BORA, CAN],
      roster_confirmed_at: expect.any(Date),
    });
    // Three rows for two places: Can asked for B, Bora had no wish and got B written into her vote
    // on settling, and Deniz keeps her wish while waiting.
    expect(
      await db.query('select voter_id from match_votes where post_id = $1 and side = $2 order by voter_id', [
        post,
        'B',
      ]),
    ).toHaveLength(3);
    await db.as('schema');
    const told = await db.query("select user_id from notifications where kind = 'match_roster'");
    expect(new Set(told.map(row => row.user_id))).toEqual(new Set([AYSE, BORA, CAN, ECE]));

    // With `confirm_hours` the listing waits for its hour even when the roster is full, so Bora's
    // join alone must not settle it.
    const later = await addListing(db, AYSE, {confirm_hours: 24});
    await db.as(BORA);
    await join(db, later, BORA);
    expect(await listing(db, later)).toMatchObject({roster_confirmed_at: null});
    await db.as('schema');
    // Moves the hour into the past and then runs the command stored for the cron job, so the
    // scheduled text itself is tested without waiting for the scheduler.
    await db.query("update match_posts set confirm_at = now() - interval '1 minute' where id = $1", [later]);
    const [{command}] = await db.query("select command from cron.job where jobname = 'settle-rosters'");
    await db.query(command);
    expect(await listing(db, later)).toMatchObject({selected_ids: [BORA], roster_confirmed_at: expect.any(Date)});
  }));

test('the owner sets up the lineup and may give their own place away', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {format: 'Çiftler', pick_mode: 'manual'});
    for (const member of [BORA, CAN, DENIZ, ECE]) {
      await db.as(member);
      await join(db, post, member, 'B');
    }
    const lineup = 'select confirm_lineup($1, $2, $3, p_random => true, p_owner_plays => $4)';
    // Still acting as Ece, the last of the loop above, and therefore refused as someone who does
    // not own the listing.
    expect(await db.refusal(lineup, [post, [BORA], [CAN, DENIZ], true])).toMatch('sadece ilanın sahibi');
    await db.as(AYSE);
    // With the owner playing, team A needs one name and team B two. The three tries leave a place
    // empty, name Can twice, and name someone who never joined.
    expect(await db.refusal(lineup, [post, [BORA], [CAN], true])).toMatch('bütün yerleri');
    expect(await db.refusal(lineup, [post, [BORA], [CAN, CAN], true])).toMatch('oyuncu');
    expect(await db.refusal(lineup, [post, [OPERATOR], [CAN, DENIZ], true])).toMatch('oyuncu');
    expect(await db.refusal('select confirm_roster($1)', [post])).toBe('Kadro için 3 oyuncu seçmelisin.');
    // The owner does not play here, so team A needs two names. Bora becomes the owner, Ayşe stays
    // on as host, and `selected_ids` holds the other three because the owner's place is not listed
    // there. Bora's vote is gone for the same reason, and the sides override everyone's wish for
    // B.
    await db.query(lineup, [post, [BORA, CAN], [DENIZ, ECE], false]);
    expect(await listing(db, post)).toMatchObject({
      owner_id: BORA,
      host_id: AYSE,
      selected_ids: [CAN, DENIZ, ECE],
      random_pick: true,
    });
    expect(
      await db.query('select voter_id, side from match_votes where post_id = $1 order by voter_id', [post]),
    ).toEqual([
      {voter_id: CAN, side: 'A'},
      {voter_id: DENIZ, side: 'B'},
      {voter_id: ECE, side: 'B'},
    ]);
    expect(await db.refusal(lineup, [post, [BORA, CAN], [DENIZ, ECE], false])).toMatch('değiştirilemez');
    await db.as('schema');
    expect(await db.query("select title from notifications where kind = 'match_roster'")).toEqual(
      Array(4).fill({title: 'Maça dahil oldun'}),
    );
  }));

test('who leaves opens the match again; leaving late costs points, and three warnings suspend', () =>
  asMember('schema', async db => {
    const leave = 'select leave_confirmed_match($1)';
    // The four listings differ in what leaving means: in good time, within the last day (23
    // hours), as an owner who plays, and as a host who does not play.
    const [early, late, owned, hosted] = [
      await addListing(db, AYSE, {roster: [BORA]}),
      await addListing(db, AYSE, {roster: [BORA], hours: 23}),
      await addListing(db, AYSE, {roster: [BORA, CAN, DENIZ]}),
      await addListing(db, BORA, {roster: [CAN], host_id: AYSE}),
    ];
    await insert(db, 'match_votes', {post_id: late, voter_id: ECE, vote: 'join'}); // waits for a place
    await db.as(BORA);
    await db.query(leave, [early]);
    expect(await listing(db, early)).toMatchObject({status: 'open', roster_confirmed_at: null, selected_ids: null});
    expect(await db.query('select points from profiles where id = $1', [BORA])).toEqual([{points: 1000}]);
    // Ece is already waiting, so she moves up at once and the roster is not left open. The late
    // exit costs Bora 10 points, 1000 to 990, whereas the early one above cost nothing.
    await db.query(leave, [late]);
    expect(await listing(db, late)).toMatchObject({selected_ids: [ECE]});
    await db.as(AYSE);
    const told = "select title from notifications where title like '%yerine%' order by title";
    expect(await db.query(told)).toEqual([
      {title: 'Bora Bal ayrıldı, yerine oyuncu aranıyor'},
      {title: 'Bora Bal yerine Ece Er oynuyor'},
    ]);
    await db.as(BORA);
    expect(await db.query('select points from profiles where id = $1', [BORA])).toEqual([{points: 990}]);
    expect(await db.refusal(leave, [late])).toMatch('kadrosunda değilsin');

    await db.as(AYSE);
    expect(await db.refusal(leave, [hosted])).toMatch('oynamıyorsun');
    await db.query(leave, [owned]);
    expect(await listing(db, owned)).toMatchObject({owner_id: BORA, status: 'open', roster_confirmed_at: null});

    await db.as('schema');
    // Leaving `late` was the first warning, so two more rounds reach three: 990 - 2 × 10 = 970
    // points, and a suspension of seven days.
    for (let warnings = 1; warnings < 3; warnings++) {
      const next = await addListing(db, AYSE, {roster: [BORA], hours: 5});
      await db.as(BORA);
      await db.query(leave, [next]);
      await db.as('schema');
    }
    // `now()` stands still within a Postgres transaction. If it moved on between the suspension
    // and this query, a week's difference would shrink to 6 days and some hours.
    expect(
      await db.query('select points, banned_until - now() as suspension from profiles where id = $1', [BORA]),
    ).toEqual([{points: 970, suspension: expect.objectContaining({days: 7})}]);
  }));

test('a deleted account makes room in its matches and takes the rest along', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA, CAN, DENIZ]});
    // Removes the owner and one player in a single statement, so ownership has to pass to someone
    // who remains, here Bora, and not to Can, who goes too.
    await db.query('delete from auth.users where id = any ($1)', [[AYSE, CAN]]);
    expect(await listing(db, post)).toMatchObject({owner_id: BORA, roster_confirmed_at: null});
  }));

test('a manager changes places; a player of a settled roster is asked first', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA, CAN, DENIZ]});
    const [remove, add] = ['select manager_remove_player($1, $2) as answer', "select manager_add_player($1, $2, 'B')"];
    await db.as(BORA);
    expect(await db.refusal(remove, [post, CAN])).toMatch('yönetmiyorsun');
    await db.as(AYSE);
    expect(await db.refusal(add, [post, ECE])).toMatch('boş yer yok');
    // The answer 'requested' means that Can keeps his place until he agrees; only his acceptance
    // further down makes room for Ece.
    expect(await db.query(remove, [post, CAN])).toEqual([{answer: 'requested'}]);
    await db.as('schema');
    const [{link}] = await db.query(
      "select link from notifications where user_id = $1 and link like '/roster-request/%'",
      [CAN],
    );
    // The link starts with a slash, so splitting gives an empty string, 'roster-request' and then
    // the id at index 2.
    const request = link.split('/')[2];

    const info = 'select requester, status from roster_request_info($1)';
    await db.as(BORA);
    // Others get no row instead of an error, so the request's existence is not revealed to Bora
    // even with the right id.
    expect(await db.query(info, [request])).toEqual([]);
    expect(await db.refusal('select respond_roster_change($1, true)', [request])).toMatch('geçerli değil');
    await db.as(CAN);
    expect(await db.query(info, [request])).toEqual([{requester: 'Ayşe Ak', status: 'pending'}]);
    await db.query('select respond_roster_change($1, true)', [request]);
    expect(await db.query(info, [request])).toEqual([{requester: 'Ayşe Ak', status: 'accepted'}]);
    // A request can be answered once; after accepting, a change of mind is refused.
    expect(await db.refusal('select respond_roster_change($1, false)', [request])).toMatch('geçerli değil');

    await db.as(AYSE);
    await db.query(add, [post, ECE]);
    expect(await listing(db, post)).toMatchObject({
      selected_ids: [BORA, DENIZ, ECE],
      roster_confirmed_at: expect.any(Date),
    });
    // Handing over gives the owner's own place to someone outside the roster. Ece already plays,
    // and Can, who agreed to leave, has to join again himself. After the operator takes the place
    // there is nothing left to hand over, so the last call fails too.
    expect(await db.refusal('select manager_hand_over($1, $2)', [post, ECE])).toMatch('zaten kadroda');
    expect(await db.refusal('select manager_hand_over($1, $2)', [post, CAN])).toMatch('kendisi katılmalı');
    await db.query('select manager_hand_over($1, $2)', [post, OPERATOR]);
    expect(await listing(db, post)).toMatchObject({
      owner_id: OPERATOR,
      host_id: AYSE,
      roster_confirmed_at: expect.any(Date),
    });
    expect(await db.refusal('select manager_hand_over($1, $2)', [post, CAN])).toMatch('zaten başka bir oyuncu');
  }));

test('an owner moves an open match and those who wanted to play hear of it', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {confirm_hours: 24});
    const settled = await addListing(db, AYSE, {roster: [BORA]});
    await db.as(BORA);
    await join(db, post, BORA);
    await db.as(AYSE);
    const update = 'select owner_update_post($1, $2, $3, $4, true, $5)';
    const {match_date, match_time} = startingIn(72);
    expect(await db.refusal(update, [post, '', match_time, 'Kort', 'split'])).toMatch('tarihi veya saati');
    // Three characters as typed but one after trimming, so the length is judged without the
    // spaces, just as ' Kalamış ' is stored without them below.
    expect(await db.refusal(update, [post, match_date, match_time, ' K ', 'split'])).toMatch('Kort adını');
    expect(await db.refusal(update, [settled, match_date, match_time, 'Kort 2', 'split'])).toMatch('Kadro kesinleşti');
    await db.query(update, [post, match_date, match_time, ' Kalamış ', 'host']);
    const changed = await listing(db, post);
    expect(changed).toMatchObject({venue: 'Kalamış', court_fee: 'host', match_date});
    // The settling hour moves along with the start and keeps its distance of 24 hours.
    expect(changed.expires_at - changed.confirm_at).toBe(24 * 3_600_000);
    await db.query(update, [post, match_date, match_time, 'Kalamış', 'split']); // only the fee: nobody is told
    await db.as('schema');
    expect(
      await db.query("select body from notifications where user_id = $1 and title like '%değiştirdi'", [BORA]),
    ).toEqual([{body: `Yeni hâli: ${match_date} ${match_time} · Kalamış`}]);
  }));

test.each([
  ['the owner', AYSE, BORA],
  ['the manager', BORA, AYSE],
])('when %s changes or cancels a match, the other hears of it', (_, actor, other) =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {host_id: BORA, court_fee: 'host'});
    await db.as(actor);
    const {match_date, match_time} = startingIn(72);
    // The updates need no `where`, since this database holds a single listing that both the owner
    // and the manager may change.
    await db.query("update match_posts set court_fee = 'split'");
    await db.query("select owner_update_post($1, $2, $3, 'Kalamış', true, 'split')", [post, match_date, match_time]);
    await db.query("update match_posts set status = 'cancelled'");
    await db.as('schema');
    // One notice per step, in order: fee, new time and venue, cancellation. The move passes the
    // fee 'split' again, so it adds no notice of its own for that. Comparing the whole table also
    // proves that the one who acted is told nothing.
    expect(await db.query('select user_id, kind from notifications order by id')).toEqual(
      ['match_join', 'match_join', 'match_not_played'].map(kind => ({user_id: other, kind})),
    );
  }),
);

test('an owner hears of a player who asks again after leaving, not of one who changes sides', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {format: 'Çiftler'});
    await db.as(BORA);
    // The first join is an insert and brings a notice; choosing side A hits the same row and
    // brings none. After the delete, the next join is an insert again, which makes two notices in
    // all.
    await join(db, post, BORA);
    await join(db, post, BORA, 'A');
    await db.query('delete from match_votes where post_id = $1', [post]);
    await join(db, post, BORA);
    await db.as(AYSE);
    expect(await db.query('select title from notifications')).toEqual(
      Array(2).fill({title: 'Bora Bal maçına katılmak istiyor'}),
    );
  }));

test('photos come from those who were there, twelve at most; likes are one each', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    const add = 'insert into match_photos (post_id, user_id, url) values ($1, $2, $3)';
    // The folder in the path names the uploader, and that is what the refusal of a photo from
    // Ayşe's folder rests on.
    const url = (member: string) => `https://x/storage/v1/object/public/posts/${member}/1.jpg`;
    await db.as(CAN);
    expect(await db.refusal(add, [post, CAN, url(CAN)])).toMatch('Sadece maçtakiler');
    // Liking is open to someone who did not play, unlike adding photos, but only in their own
    // name.
    await db.query('insert into match_likes (post_id, user_id) values ($1, $2)', [post, CAN]);
    expect(await db.refusal('insert into match_likes (post_id, user_id) values ($1, $2)', [post, BORA])).toMatch(
      'row-level',
    );
    await db.as(BORA);
    expect(await db.refusal(add, [post, BORA, url(AYSE)])).toMatch('Kendi yüklediğin');
    // The same address goes in twelve times without complaint, so the refusal after the loop comes
    // from the count and not from a repeated photo.
    for (let photo = 0; photo < 12; photo++) await db.query(add, [post, BORA, url(BORA)]);
    expect(await db.refusal(add, [post, BORA, url(BORA)])).toMatch('en fazla 12');
  }));
