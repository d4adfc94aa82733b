import {asMember} from './asMember';
import {addListing, insert, SUBMIT, startingIn} from './matches';
import {AYSE, addCrowd, BORA, CAN, DENIZ, ECE, inCrowd, OPERATOR} from './members';
import {openPoll} from './polls';

/** What one member does a thousand times, and what it leaves to the others. */

test('a match that is changed again and again rings twenty times a day, and the last change still shows', () =>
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

test('whoever greets a hundred friends and more is heard by all of them, and by a stranger', () =>
  asMember('schema', async db => {
    await addCrowd(db);
    await db.query(
      "insert into friendships (requester_id, addressee_id, status) select $1, id, 'accepted' from profiles where username is null or id = $2",
      [AYSE, BORA],
    );
    await db.as(AYSE);
    await db.query("insert into messages (recipient_id, body) select private.friend_ids(), 'İyi bayramlar'");
    await db.query("insert into messages (recipient_id, body) values ($1, 'Maç?')", [CAN]);
    await db.as('schema');
    expect(await db.query("select 1 from notifications where kind = 'message'")).toHaveLength(102);
  }));

test('one member makes another’s phone ring twenty times a day with posts, with invitations and with each kind of news of matches', () =>
  asMember('schema', async db => {
    await insert(db, 'push_tokens', {token: 'phone', user_id: BORA});
    const notify = 'select private.notify($1, $2, $3, $4)';
    const flood = async (round: number) => {
      for (let turn = 0; turn < 25; turn++)
        for (const event of ['like', 'comment', 'challenge', 'match_invite', 'match_roster', 'result_pending'])
          await db.query(notify, [BORA, event, {key: `${round} ${turn}`, id: turn, post: 1}, AYSE]);
    };
    await flood(1);
    expect(await db.query('select * from private.pushes')).toHaveLength(80);
    expect(await db.query('select * from notifications')).toHaveLength(80);
    await db.query('delete from notifications'); // whoever clears the list gets no more of it
    await flood(2);
    expect(await db.query('select * from private.pushes')).toEqual([]);
    await insert(db, 'messages', {sender_id: AYSE, recipient_id: BORA, body: 'Selam'});
    await db.query(notify, [BORA, 'challenge', {}, CAN]);
    await db.query(notify, [BORA, 'result_confirmed.entered', {}, AYSE]); // is never drowned out
    expect(await db.query('select * from private.pushes')).toHaveLength(3);
  }));

test('after a lively day a friend who leaves two matches is heard of twice', () =>
  asMember('schema', async db => {
    const posts = [];
    for (const hours of [30, 54]) posts.push(await addListing(db, BORA, {roster: [AYSE], hours}));
    await insert(db, 'push_tokens', {token: 'phone', user_id: BORA});
    const flood = async (event: string) => {
      for (let id = 1; id <= 50; id++)
        await db.query('select private.notify($1, $2, $3, $4)', [BORA, event, {id}, AYSE]);
    };
    const leave = async (post: string) => {
      await db.as(AYSE);
      await db.query('select leave_confirmed_match($1)', [post]);
      await db.as('schema');
    };
    await flood('like');
    for (const post of posts) await leave(post);
    const left = `select link from notifications where title like '%ayrıldı%' and id in (select notification_id from private.pushes) order by id`;
    expect(await db.query(left)).toEqual(posts.map(post => ({link: `/matches?post=${post}`})));

    await flood('match_roster.exchanged'); // even then each match keeps a line
    await leave(await addListing(db, BORA, {roster: [AYSE], hours: 78}));
    expect(await db.query("select 1 from notifications where title like '%ayrıldı%'")).toHaveLength(3);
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

test('what has a limit for a day is free again from midnight on', () =>
  asMember(AYSE, async db => {
    const post = "insert into feed_posts (author_id, body) values (auth.uid(), 'Selam')";
    for (let added = 0; added < 10; added++) await db.query(post);
    const allDoneAt = async (moment: string) => {
      await db.as('schema');
      await db.query(`update private.deeds set done_at = ${moment}`);
      await db.as(AYSE);
    };
    await allDoneAt('private.today()');
    expect(await db.refusal(post)).toMatch('Yarın yeniden deneyebilirsin');
    await allDoneAt("private.today() - interval '1 second'");
    await db.query(post);
  }));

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
    const changeSides = `${join} on conflict (post_id, voter_id) do update set vote = excluded.vote, side = 'A'`;
    await db.query(changeSides, [posts[0], BORA]); // no new match
    await db.as('schema');
    await db.query(nextDay);
    await db.as(BORA);
    expect(await db.refusal(join, [posts[20], BORA])).toMatch('Önünde zaten 20 maç var');
    await db.as('schema'); // one of them is settled without this member
    await db.query('update match_posts set roster_confirmed_at = now(), selected_ids = $2 where id = $1', [
      posts[1],
      [CAN],
    ]);
    await db.as(BORA);
    await db.query(join, [posts[20], BORA]);
  }));

test('a district hears of one member once a day, however many matches and polls they open, and every day', () =>
  asMember('schema', async db => {
    const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000);
    const heard = async () => {
      await db.as('schema');
      await db.query('select private.announce_listings(), private.announce_polls()');
      const told = await db.query(
        "delete from notifications where user_id = $1 and kind = 'match_nearby' returning title, body",
        [CAN],
      );
      return told.map(({title, body}) => `${title}: ${body.split(' · ').at(-1)}`).sort();
    };
    const wrong = await addListing(db, AYSE, {venue: 'Mdoa', created_at: minutesAgo(4)});
    expect(await heard()).toEqual([]);
    await db.query("update match_posts set status = 'cancelled' where id = $1", [wrong]);
    await addListing(db, AYSE, {venue: 'Moda', created_at: minutesAgo(6)});
    await addListing(db, AYSE, {venue: 'Fenerbahçe', hours: 49, created_at: minutesAgo(5.5)});
    await addListing(db, DENIZ, {venue: 'Kalamış', hours: 50, host_id: BORA, created_at: minutesAgo(6)}); // who put Deniz in his place
    await openPoll(db, AYSE);
    await db.as('schema');
    await db.query('update match_polls set created_at = $1', [minutesAgo(6)]);
    expect(await heard()).toEqual(['Ayşe Ak semtinde maç arıyor: Moda', 'Bora Bal semtinde maç arıyor: Kalamış']);

    await db.query("update private.deeds set done_at = private.today() - interval '1 second'"); // the next day
    await addListing(db, AYSE, {venue: 'Caddebostan', created_at: minutesAgo(6)});
    expect(await heard()).toEqual(['Ayşe Ak semtinde maç arıyor: Caddebostan']);
  }));

test('what somebody writes beyond 300 lines a day arrives silently', () =>
  asMember('schema', async db => {
    await insert(db, 'push_tokens', {token: 'phone', user_id: BORA});
    await db.query(
      'insert into private.deeds (member_id, kind, thing) select $1, $2, n from generate_series(1, 299) n',
      [BORA, `hears of ${AYSE} talk`],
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

test('the reports of one member do not fill the queues, nor their devices the list of phones', () =>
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

test('groups that are founded and left again and again ring twenty times a day', () =>
  asMember('schema', async db => {
    await insert(db, 'friendships', {requester_id: AYSE, addressee_id: BORA, status: 'accepted'});
    await insert(db, 'push_tokens', {token: 'phone', user_id: BORA});
    for (let turn = 1; turn <= 30; turn++) {
      await db.as('schema');
      await db.query("delete from private.deeds where kind = 'chat_groups'"); // twenty a day is another limit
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

test('a few accounts push neither the news of others out of the notifications nor their own false score, and nobody a reminder', () =>
  asMember('schema', async db => {
    const tell = (from: string | null, kind: string, times: number) =>
      db.query(
        'insert into notifications (user_id, actor_id, kind, title) select $1, $2, $3, $3 from generate_series(1, $4)',
        [BORA, from, kind, times],
      );
    await tell(AYSE, 'challenge', 1);
    await tell(null, 'score_reminder', 1);
    await tell(null, 'badge', 9);
    await tell(CAN, 'result_confirmed', 1);
    for (const cheat of [CAN, DENIZ, ECE, OPERATOR]) await tell(cheat, 'like', 150);
    const kinds = async () => {
      await db.as(BORA);
      return (await db.query('select kind from newest_notifications()')).map(({kind}) => kind);
    };
    const reminders = [...Array(9).fill('badge'), 'score_reminder'];
    expect(await kinds()).toEqual([...Array(88).fill('like'), 'result_confirmed', ...reminders, 'challenge']);
    await db.as('schema');
    await addCrowd(db);
    for (let friend = 1; friend <= 100; friend++) await tell(inCrowd(friend), 'like', 1); // for a picture of a lively member
    expect(await kinds()).toEqual([...Array(90).fill('like'), ...reminders]);
  }));

test('a roster that is settled again and again hides neither a false score nor what else the app says', () =>
  asMember('schema', async db => {
    const told = [
      [CAN, 'result_pending', 1],
      [null, 'badge', 40],
      [null, 'match_roster', 150],
    ];
    for (const lines of told)
      await db.query(
        'insert into notifications (user_id, actor_id, kind, title) select $1, $2, $3, $3 from generate_series(1, $4)',
        [BORA, ...lines],
      );
    await db.as(BORA);
    const kinds = (await db.query('select kind from newest_notifications()')).map(({kind}) => kind);
    expect(kinds).toEqual([...Array(69).fill('match_roster'), ...Array(30).fill('badge'), 'result_pending']);
  }));

test.each([
  [
    'a post',
    "feed_posts (author_id, body) values ($1, 'Selam')",
    'feed_comments (post_id, author_id',
    'newest_comments',
    300,
  ],
  [
    'a poll',
    `match_polls (owner_id, city, district, format, poll_date, slots, closes_at)
     values ($1, 'İstanbul', 'Kadıköy', 'Tekler', '01.03.2027', '{19:00,20:00}', now() + interval '1 day')`,
    'match_poll_comments (poll_id, user_id',
    'newest_poll_comments',
    200,
  ],
])('two members who write without end leave what others wrote under %s', (_, thing, comments, list, room) =>
  asMember('schema', async db => {
    const [{id}] = await db.query(`insert into ${thing} returning id`, [AYSE]);
    const write = `insert into ${comments}, body, created_at) select $1, $2, $3, clock_timestamp() from generate_series(1, $4::integer)`;
    await db.query(write, [id, CAN, 'Geliyorum', 2]);
    for (const loud of [AYSE, BORA]) await db.query(write, [id, loud, 'Al', 200]);
    await db.as(DENIZ);
    const shown = (await db.query(`select body from ${list}($1)`, [id])).map(({body}) => body);
    expect(shown).toEqual([...Array(room - 2).fill('Al'), 'Geliyorum', 'Geliyorum']);
  }),
);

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
