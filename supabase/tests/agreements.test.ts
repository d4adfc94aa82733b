import {asMember, type MemberDatabase} from './asMember';
import {addListing, insert, pointsOf, startingIn} from './matches';
import {AYSE, BORA, CAN, DENIZ, ECE, OPERATOR} from './members';
import {dayIn, openPoll} from './polls';

/** Nobody loses points, standing or sleep through a match that they did not agree to, and nobody wins any without risk. */

const SUBMIT = 'select submit_match_result($1, $2, $3) as awaited';
const REPORT = 'select report_no_show($1, $2)';
const ADD = "select manager_add_player($1, $2, 'B')";
const HAND_OVER = 'select manager_hand_over($1, $2)';

const befriend = (db: MemberDatabase, one: string, other: string) =>
  insert(db, 'friendships', {requester_id: one, addressee_id: other, status: 'accepted'});

/** Lets the match begin an hour ago. */
const begin = async (db: MemberDatabase, post: string) => {
  await db.as('schema');
  await db.query('update match_posts set match_date = $2, match_time = $3 where id = $1', [
    post,
    ...Object.values(startingIn(-1)),
  ]);
};

const join = async (db: MemberDatabase, post: string, member: string) => {
  await db.as(member);
  await insert(db, 'match_votes', {post_id: post, voter_id: member, vote: 'join'});
};

describe('a member who did not choose the match as it is', () => {
  const leave = 'select leave_confirmed_match($1)';
  const costs = 'select leaving_costs($1) as costs';
  const move = "select owner_update_post($1, $2, $3, 'Moda Kortları', true, 'split')";

  test('leaves at the last minute without a penalty', () =>
    asMember('schema', async db => {
      await befriend(db, AYSE, BORA);
      const added = await addListing(db, AYSE, {hours: 1});
      const handedOver = await addListing(db, AYSE, {hours: 1, roster: [DENIZ]});
      const moved = await addListing(db, AYSE, {hours: 100, confirm_hours: 24});
      await db.as(CAN);
      await insert(db, 'match_votes', {post_id: moved, voter_id: CAN, vote: 'join'});
      await db.as(AYSE);
      await db.query(ADD, [added, BORA]);
      await db.query(HAND_OVER, [handedOver, BORA]);
      const {match_date, match_time} = startingIn(1);
      await db.query(move, [moved, match_date, match_time]); // settles the roster at once
      await db.as(CAN);
      await db.query(leave, [moved]);
      await db.as(BORA);
      await db.query(leave, [handedOver]);
      await db.query(leave, [added]);
      expect(await pointsOf(db, BORA, CAN)).toEqual([1000, 1000]);

      await insert(db, 'match_votes', {post_id: added, voter_id: BORA, vote: 'join'});
      await db.query(leave, [added]); // this time it was their own choice
      expect(await pointsOf(db, BORA)).toEqual([990]);
    }));

  test('loses no points by it until they confirm its score, whichever side they were put on', () =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, {hours: 1, format: 'Çiftler'});
      await db.as(BORA); // plays into her hands
      await insert(db, 'match_votes', {post_id: post, voter_id: BORA, vote: 'join', side: 'B'});
      await db.as(AYSE);
      await db.query("select manager_add_player($1, $2, 'A')", [post, CAN]);
      await db.query(ADD, [post, DENIZ]);
      for (const member of [CAN, DENIZ]) {
        await db.as(member);
        await db.query('select touch_presence()'); // having seen it is no consent
      }
      await begin(db, post);
      await db.as(AYSE);
      expect(await db.refusal(REPORT, [post, [DENIZ]])).toMatch('kendisi katılmadı');
      await db.as(BORA);
      expect(await db.query(SUBMIT, [post, 'A', '6-0 6-0'])).toEqual([{awaited: 'Can Cem, Deniz Dal'}]);
      const [result] = await db.query('select * from match_results');
      expect(result).toMatchObject({reporter_id: BORA, winner_id: AYSE, score: '0-6 0-6', each_answers: true});
      const confirm = 'select confirm_match_result($1)';
      await db.as(AYSE);
      expect(await db.refusal(confirm, [result.id])).toMatch('sadece rakip');
      await db.as(CAN);
      await db.query(confirm, [result.id]);
      expect(await pointsOf(db, AYSE, BORA, CAN, DENIZ)).toEqual([1000, 1000, 1000, 1000]);
      await db.as(DENIZ);
      await db.query(confirm, [result.id]);
      expect(await pointsOf(db, AYSE, BORA, CAN, DENIZ)).toEqual([1030, 970, 1030, 970]);
    }));

  test('agrees to matches in their order, not to those alone that they won', () =>
    asMember('schema', async db => {
      const put = async () => {
        const post = await addListing(db, AYSE, {hours: 1, roster: [CAN]});
        await db.as(AYSE);
        await db.query(HAND_OVER, [post, BORA]); // her friend
        await begin(db, post);
        return post;
      };
      const confirm = 'select confirm_match_result(id) from match_results where post_id = $1';
      const [lost, won] = [await put(), await put()];
      await db.as(CAN);
      for (const [post, winner, score] of [
        [lost, 'B', '4-6'],
        [won, 'A', '6-4'],
      ])
        expect(await db.query(SUBMIT, [post, winner, score])).toEqual([{awaited: 'Bora Bal'}]);
      await db.as('schema');
      await db.query("update match_results set created_at = now() - interval '1 minute' where post_id = $1", [lost]);
      await db.as(BORA);
      for (const [claim, values] of [
        [confirm, [won]],
        [SUBMIT, [won, 'A', '6-0']],
      ] as const)
        expect(await db.refusal(claim, [...values])).toMatch('daha eski sonucu');
      for (const post of [lost, won]) await db.query(confirm, [post]);
      expect(await db.query('select status from match_results')).toEqual(Array(2).fill({status: 'confirmed'}));
    }));

  test.each<[string, string, (db: MemberDatabase) => Promise<string>]>([
    [
      'gave the place away',
      BORA,
      async db => {
        const post = await addListing(db, AYSE, {roster: [BORA]});
        await db.as(AYSE);
        await db.query(HAND_OVER, [post, CAN]);
        return post;
      },
    ],
    [
      'left, and somebody else joined',
      AYSE,
      async db => {
        const post = await addListing(db, AYSE, {roster: [BORA]});
        await db.as(BORA);
        await db.query(leave, [post]);
        await db.as(AYSE);
        await db.query('select touch_presence()'); // before there was anybody to see
        await join(db, post, CAN);
        return post;
      },
    ],
  ])('whose opponent %s hears of it, and owes nothing before having seen it', (_, staying, arrange) =>
    asMember('schema', async db => {
      const post = await arrange(db);
      await db.as(staying);
      expect(await db.query("select title from notifications where title like '%yerine%'")).toHaveLength(1);
      await begin(db, post);
      await db.as(CAN);
      expect(await db.refusal(REPORT, [post, [staying]])).toMatch('son değişikliği görmedi');
      const winner = staying === BORA ? 'A' : 'B';
      const score = winner === 'A' ? '6-0' : '0-6';
      expect(await db.query(SUBMIT, [post, winner, score])).toEqual([{awaited: expect.any(String)}]);
      expect(await pointsOf(db, staying)).toEqual([1000]);
    }),
  );

  test('says yes by entering the score that waits for it; another one only after an answer', () =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, {hours: 1});
      await db.as(AYSE);
      await db.query(ADD, [post, BORA]);
      await begin(db, post);
      await db.as(BORA); // stands on side B
      expect(await db.query(SUBMIT, [post, 'B', '2-6 2-6'])).toEqual([{awaited: 'Ayşe Ak'}]);
      await db.as(AYSE);
      expect(await db.query('select body from notifications order by id desc limit 1')).toEqual([
        {body: 'Kazanan: Bora Bal · 2-6 2-6. Doğruysa onayla, değilse itiraz et.'},
      ]);
      expect(await db.refusal(SUBMIT, [post, 'A', '6-2 6-2'])).toMatch('Önce onayını bekleyen');
      expect(await db.query(SUBMIT, [post, 'B', '2-6 2-6'])).toEqual([{awaited: null}]);
      expect(await pointsOf(db, AYSE, BORA)).toEqual([960, 1040]);
    }));

  test('said yes to one score, not to whatever is entered in its place', () =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, {hours: 1, roster: [DENIZ, BORA, CAN]});
      await db.query(
        "insert into private.match_terms (post_id, player_id, state) select $1, unnest($2::uuid[]), 'placed'",
        [post, [BORA, CAN]],
      );
      await begin(db, post);
      const confirm = async (member: string) => {
        await db.as(member);
        await db.query('select confirm_match_result(id) from match_results');
      };
      await db.as(AYSE);
      await db.query(SUBMIT, [post, 'B', '4-6']);
      await confirm(BORA);
      await db.as(AYSE);
      expect(await db.query(SUBMIT, [post, 'A', '6-4'])).toEqual([{awaited: 'Bora Bal, Can Cem'}]);
      await confirm(CAN); // her friend
      expect(await pointsOf(db, BORA)).toEqual([1000]);
    }));

  test('wins no points either unless the other side says yes', () =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, {roster: [BORA, CAN, DENIZ]}); // Ayşe and Bora against Can and Deniz
      await db.as(AYSE);
      await db.query(HAND_OVER, [post, ECE]);
      for (const member of [BORA, CAN, DENIZ]) {
        await db.as(member);
        await db.query('select touch_presence()');
      }
      await begin(db, post);
      await db.query("update private.match_terms set seen_at = seen_at - interval '2 hours'");
      for (const member of [ECE, BORA]) {
        await db.as(member);
        expect((await db.query(SUBMIT, [post, 'A', '6-0 6-0']))[0].awaited).toMatch(/Can Cem, Deniz Dal/);
      }
      expect(await db.query('select each_answers from match_results')).toEqual([{each_answers: false}]);
      await db.as(DENIZ);
      await db.query('select confirm_match_result(id) from match_results');
      expect(await pointsOf(db, CAN, ECE)).toEqual([970, 1030]);
    }));

  test.each<[string, (db: MemberDatabase) => Promise<string>]>([
    [
      'moved up from the waiting list',
      async db => {
        const post = await addListing(db, AYSE, {hours: 30, confirm_hours: 24});
        await join(db, post, CAN);
        await join(db, post, BORA);
        await db.as(CAN);
        await db.query('delete from match_votes where voter_id = $1', [CAN]);
        await db.as('schema');
        await db.query('update match_posts set confirm_at = now()');
        await db.query('select private.settle_roster($1)', [post]);
        return post;
      },
    ],
    [
      'was chosen at the last moment',
      async db => {
        const post = await addListing(db, AYSE, {hours: 1, pick_mode: 'manual'});
        await join(db, post, BORA);
        await db.as(AYSE);
        await db.query('select confirm_lineup($1, $2, $3)', [post, [], [BORA]]);
        return post;
      },
    ],
    [
      'found the match moved to another hour',
      async db => {
        const post = await addListing(db, AYSE, {hours: 100, confirm_hours: 24});
        await join(db, post, BORA);
        await db.as(AYSE);
        await db.query(move, [post, ...Object.values(startingIn(1))]);
        return post;
      },
    ],
    [
      'should pay for the court all at once',
      async db => {
        const post = await addListing(db, AYSE, {hours: 100, confirm_hours: 24, court_fee: 'host'});
        await join(db, post, BORA);
        await db.as(AYSE);
        await db.query("update match_posts set court_fee = 'split'");
        await db.query('select confirm_roster($1)', [post]);
        return post;
      },
    ],
  ])('who joined, but %s, must have seen it before the match began', (_, arrange) =>
    asMember('schema', async db => {
      const post = await arrange(db);
      await begin(db, post);
      await db.as(BORA);
      await db.query('select touch_presence()'); // an hour too late
      await db.as(AYSE);
      expect(await db.refusal(REPORT, [post, [BORA]])).toMatch('son değişikliği görmedi');
      expect(await db.query(SUBMIT, [post, 'A', '6-0 6-0'])).toEqual([{awaited: 'Bora Bal'}]);
      await db.as('schema');
      await db.query("update private.match_terms set seen_at = seen_at - interval '2 hours'");
      await db.as(AYSE);
      await db.query(SUBMIT, [post, 'A', '6-0 6-0']);
      expect(await pointsOf(db, BORA)).toEqual([960]);
    }),
  );

  test('is no reason for the one who put them there to count victories alone', () =>
    asMember('schema', async db => {
      const play = async (winner: string, opponent: string) => {
        const post = await addListing(db, AYSE, {hours: 1});
        await db.as(AYSE);
        await db.query(ADD, [post, opponent]);
        await begin(db, post);
        await db.as(winner);
        return () => db.query(SUBMIT, [post, winner === AYSE ? 'A' : 'B', winner === AYSE ? '6-0' : '0-6']);
      };
      expect(await (await play(BORA, BORA))()).toEqual([{awaited: 'Ayşe Ak'}]); // who never answers
      await expect((await play(AYSE, CAN))()).rejects.toThrow('daha eski sonucu');
    }));

  test('may leave for a day after having seen a change, then it costs what it costs everybody', () =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, {hours: 100, confirm_hours: 24});
      await join(db, post, BORA);
      await db.as(AYSE);
      await db.query(move, [post, ...Object.values(startingIn(1))]);
      await db.as(BORA);
      await db.query('select touch_presence()');
      await db.as('schema');
      await db.query("update private.match_terms set seen_at = seen_at - interval '25 hours'");
      await db.as(BORA);
      await db.query(leave, [post]);
      expect(await pointsOf(db, BORA)).toEqual([990]);
    }));

  test('is nobody who wanted to play and got a place from the manager', () =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, {hours: 1, pick_mode: 'manual'});
      await db.as(BORA);
      await insert(db, 'match_votes', {post_id: post, voter_id: BORA, vote: 'join'});
      await db.as(AYSE);
      await db.query(ADD, [post, BORA]);
      await db.query('select confirm_roster($1)', [post]);
      await db.as(BORA);
      expect(await db.query(costs, [post])).toEqual([{costs: false}]);
      await db.query('select touch_presence()');
      expect(await db.query(costs, [post])).toEqual([{costs: true}]);
      await db.query(leave, [post]);
      expect(await pointsOf(db, BORA)).toEqual([990]);
    }));

  test('is nobody who got the listing from its owner and then confirmed the players', () =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, {pick_mode: 'manual'});
      await join(db, post, BORA);
      await db.as(AYSE);
      await db.query(HAND_OVER, [post, CAN]);
      await db.as(CAN);
      await db.query('select confirm_lineup($1, $2, $3)', [post, [], [BORA]]);
      await begin(db, post);
      await db.as(BORA);
      await db.query(REPORT, [post, [CAN]]);
      expect(await pointsOf(db, CAN)).toEqual([980]);
    }));

  test('is not even brought into it while suspended', () =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE);
      await db.query("update profiles set banned_until = now() + interval '1 day' where id = $1", [BORA]);
      await db.as(AYSE);
      expect(await db.refusal(ADD, [post, BORA])).toMatch('eklenemez');
      expect(await db.refusal(HAND_OVER, [post, BORA])).toMatch('eklenemez');
    }));
});

describe('a match whose roster is settled', () => {
  const leave = 'select leave_confirmed_match($1) as punished';
  const challenged = async (db: MemberDatabase) => {
    await db.query('update profiles set points = 900 where id = $1', [AYSE]);
    await db.as(AYSE);
    await db.query("select send_challenge($1, array[now() + interval '7 hours'], 'Moda Kortları')", [BORA]);
    await db.as('schema');
    await db.query("update challenges set slots = array[now() + interval '2 minutes']");
    await db.as(BORA);
    await db.query('select respond_challenge(id, true) from challenges');
    return (await db.query('select id from match_posts'))[0].id as string;
  };

  test.each<[string, (db: MemberDatabase) => Promise<string>]>([
    [
      'a stranger who joins',
      async db => {
        const post = await addListing(db, AYSE, {hours: 1});
        await join(db, post, BORA);
        return post;
      },
    ],
    ['a challenge that is accepted at last', challenged],
  ])(
    'in its last hours by %s binds the others once they have seen it, half an hour before at the latest',
    (_, arrange) =>
      asMember('schema', async db => {
        const post = await arrange(db);
        const [before] = await pointsOf(db, AYSE);
        await db.query('savepoint settled');
        await db.as(AYSE);
        expect(await db.query(leave, [post])).toEqual([{punished: false}]);
        await db.query('rollback to savepoint settled');

        await begin(db, post);
        const seen = async (minutes: number) => {
          await db.as('schema');
          await db.query(
            `update private.match_terms set seen_at = expires_at - make_interval(mins => $1) from match_posts where id = post_id`,
            [minutes],
          );
          await db.as(BORA);
        };
        await seen(10);
        expect(await db.refusal(REPORT, [post, [AYSE]])).toMatch('son değişikliği görmedi');
        expect(await db.query(SUBMIT, [post, 'B', '0-6'])).toEqual([{awaited: 'Ayşe Ak'}]);
        expect(await pointsOf(db, AYSE)).toEqual([before]);
        await seen(40);
        expect(await db.query(SUBMIT, [post, 'B', '0-6'])).toEqual([{awaited: null}]);
      }),
  );

  test('binds whoever writes in its chat, also from an app that says nothing of being open', () =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, {hours: 1});
      await join(db, post, BORA);
      await db.as(AYSE);
      await db.query("select send_match_chat($1, 'Geliyorum')", [post]);
      expect(await db.query(leave, [post])).toEqual([{punished: true}]);
    }));

  test('binds its owner at once when there is half a day left', () =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, {hours: 12});
      await join(db, post, BORA);
      await begin(db, post);
      await db.as(BORA);
      await db.query(REPORT, [post, [AYSE]]);
      expect(await pointsOf(db, AYSE)).toEqual([980]);
    }));

  test('without a joiner binds that one no sooner than they have seen that they play after all', () =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, {hours: 20, pick_mode: 'manual'});
      for (const member of [BORA, CAN]) await join(db, post, member);
      await db.as(AYSE);
      await db.query('select confirm_lineup($1, $2, $3)', [post, [], [CAN]]);
      await db.as(CAN); // her friend, who makes room when Bora has long made other plans
      await db.query(leave, [post]);
      await db.as(AYSE);
      await db.query('select confirm_lineup($1, $2, $3)', [post, [], [BORA]]);
      await begin(db, post);
      await db.as(AYSE);
      expect(await db.refusal(REPORT, [post, [BORA]])).toMatch('son değişikliği görmedi');
    }));

  test('after an outage, when it has begun, still takes a score, which binds nobody who did not see it', () =>
    asMember('schema', async db => {
      const [missed, over] = [
        await addListing(db, AYSE, {hours: 30, confirm_hours: 24}),
        await addListing(db, AYSE, {hours: 30, confirm_hours: 24}),
      ];
      for (const post of [missed, over]) await join(db, post, BORA);
      await begin(db, missed);
      await db.query('update match_posts set match_date = $2, match_time = $3 where id = $1', [
        over,
        ...Object.values(startingIn(-80)),
      ]);
      const [{command}] = await db.query("select command from cron.job where jobname = 'settle-rosters'");
      await db.query(command);
      expect(await db.query('select id from match_posts where roster_confirmed_at is not null')).toEqual([
        {id: missed},
      ]);
      await db.as(AYSE);
      expect(await db.refusal(REPORT, [missed, [BORA]])).toMatch('son değişikliği görmedi');
      expect(await db.query(SUBMIT, [missed, 'A', '6-0'])).toEqual([{awaited: 'Bora Bal'}]);
    }));
});

describe('a listing whose owner leaves', () => {
  const put = async (db: MemberDatabase) => {
    const post = await addListing(db, AYSE, {venue: 'Bedava ders'});
    await db.as(AYSE);
    await db.query(ADD, [post, BORA]);
    return post;
  };
  const fromPoll = async (db: MemberDatabase) => {
    const poll_id = await openPoll(db, AYSE);
    await db.as(BORA);
    await db.query('select vote_match_poll($1, $2)', [poll_id, ['20:00']]);
    await db.as(AYSE);
    const hour = {match_date: dayIn(1), match_time: '20:00', expires_at: new Date()};
    const match = {...hour, owner_id: AYSE, format: 'Tekler', venue: 'Bedava ders', poll_id};
    return (await insert(db, 'match_posts', match)).id as string;
  };
  const go = (db: MemberDatabase, post: string) => db.query('select leave_confirmed_match($1)', [post]);
  const deleteAccount = (db: MemberDatabase) => db.query('select delete_my_account()');

  test.each<[string, number, (db: MemberDatabase) => Promise<unknown>]>([
    ['is left to nobody whom a stranger put there', 0, async db => go(db, await put(db))],
    ['is left to nobody who only voted in a poll', 0, async db => go(db, await fromPoll(db))],
    [
      'passes on to a voter who has seen it',
      1,
      async db => {
        const post = await fromPoll(db);
        await db.as(BORA);
        await db.query('select touch_presence()');
        await db.as(AYSE);
        await go(db, post);
      },
    ],
    ['for good is left to no stranger either', 0, async db => [await put(db), await deleteAccount(db)]],
    [
      'for good is not even left to the stranger who already plays in their place',
      0,
      async db => {
        const post = await addListing(db, AYSE, {roster: [CAN]});
        await db.as(AYSE);
        await db.query(HAND_OVER, [post, BORA]);
        await deleteAccount(db);
      },
    ],
    [
      'passes on to a stranger who has written in its chat',
      1,
      async db => {
        const post = await put(db);
        await db.as(BORA);
        await db.query("select send_match_chat($1, 'Geliyorum')", [post]);
        await db.as(AYSE);
        await go(db, post);
      },
    ],
    [
      'passes on to a friend whom they had put there',
      1,
      async db => {
        await befriend(db, AYSE, BORA);
        await go(db, await put(db));
      },
    ],
  ])('%s', (_, left, arrange) =>
    asMember('schema', async db => {
      await arrange(db);
      await db.as('schema');
      const open = "select id from match_posts where owner_id = $1 and status = 'open'";
      expect(await db.query(open, [BORA])).toHaveLength(left);
    }),
  );

  test.each([
    ['leaves the next player neither the court to pay nor an announcement', null, 'split', []],
    ['stays as it is while another member manages the court', DENIZ, 'host', ['Deniz Dal semtinde maç arıyor: Moda']],
  ])('%s', (_, host_id, court_fee, announced) =>
    asMember('schema', async db => {
      const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000);
      const wanted = {host_id, court_fee: 'host', venue: 'Moda', roster: [BORA], created_at: minutesAgo(7)};
      const post = await addListing(db, AYSE, wanted);
      await db.as(AYSE);
      await go(db, post);
      await addListing(db, BORA, {venue: 'Kalamış', created_at: minutesAgo(6)});
      await db.query('select private.announce_listings()');
      const heard = await db.query(
        "select title, body from notifications where user_id = $1 and kind = 'match_nearby'",
        [ECE],
      );
      expect(heard.map(({title, body}) => `${title}: ${body.split(' · ').at(-1)}`).sort()).toEqual([
        'Bora Bal semtinde maç arıyor: Kalamış',
        ...announced,
      ]);
      expect(await db.query('select owner_id, court_fee from match_posts where id = $1', [post])).toEqual([
        {owner_id: BORA, court_fee},
      ]);
    }),
  );
});

describe('whoever was only put into a match', () => {
  test('hears its chat ring once until they open it', () =>
    asMember('schema', async db => {
      await insert(db, 'push_tokens', {token: 'phone', user_id: BORA});
      const post = await addListing(db, AYSE);
      await db.as(AYSE);
      await db.query(ADD, [post, BORA]);
      const write = async () => {
        await db.as(AYSE);
        for (let line = 0; line < 5; line++) await db.query("select send_match_chat($1, 'Ara beni')", [post]);
        await db.as('schema');
        return db.query(`delete from private.pushes using notifications
          where id = notification_id and kind = 'match_chat' returning attempts`);
      };
      expect(await write()).toHaveLength(1);
      expect(await write()).toEqual([]);
      await db.as(BORA);
      await db.query("update notifications set read_at = now() where kind = 'match_chat'");
      expect(await write()).toHaveLength(1);
    }));

  test('hears that the manager lets somebody else play instead', () =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, {pick_mode: 'manual'});
      for (const member of [CAN, DENIZ]) await join(db, post, member);
      await db.as(AYSE);
      await db.query(HAND_OVER, [post, BORA]);
      await db.query('select confirm_lineup($1, $2, $3, p_owner_plays => false)', [post, [CAN], [DENIZ]]);
      await db.as(BORA);
      expect(await db.query('select title from notifications order by id desc limit 1')).toEqual([
        {title: 'Maçta senin yerine başka bir oyuncu oynuyor'},
      ]);
    }));

  test('keeps the hour for which they voted in a poll', () =>
    asMember('schema', async db => {
      const poll_id = await openPoll(db, AYSE);
      await db.as(BORA);
      await db.query('select vote_match_poll($1, $2)', [poll_id, ['20:00']]);
      const hour = {match_date: dayIn(1), match_time: '20:00'};
      const trap = await addListing(db, DENIZ, hour);
      await db.as(DENIZ);
      await db.query(ADD, [trap, BORA]);
      await db.as(CAN);
      const match = {...hour, owner_id: CAN, format: 'Tekler', venue: 'Moda', expires_at: new Date(), poll_id};
      const {id} = await insert(db, 'match_posts', match);
      expect(await db.query('select selected_ids from match_posts where id = $1', [id])).toEqual([
        {selected_ids: [BORA]},
      ]);
    }));

  test.each<[string, string[], boolean]>([
    ['had opened another match from it', [BORA, CAN], true],
    ['then opened another match from it', [CAN, BORA], true],
    ['had joined another match at that hour', [DENIZ, CAN], false],
  ])('is also who voted in a poll, but %s', (_, [first, second], fromPoll) =>
    asMember('schema', async db => {
      const poll = await openPoll(db, AYSE, {format: 'Çiftler'});
      for (const member of [BORA, CAN, DENIZ]) {
        await db.as(member);
        await db.query('select vote_match_poll($1, $2)', [poll, ['20:00']]);
      }
      const open = async (owner: string, poll_id: string | null) => {
        await db.as(owner);
        const hour = {match_date: dayIn(1), match_time: '20:00', expires_at: new Date()};
        const match = {
          ...hour,
          owner_id: owner,
          format: 'Çiftler',
          city: 'İstanbul',
          district: 'Kadıköy',
          venue: 'Moda',
        };
        return (await insert(db, 'match_posts', {...match, poll_id})).id;
      };
      const other = await open(first as string, fromPoll ? poll : null);
      if (!fromPoll) await join(db, other, BORA);
      const last = await open(second as string, poll);
      const post = second === BORA ? other : last;
      await join(db, post, ECE); // fills it
      await begin(db, post);
      await db.query("update private.match_terms set seen_at = now() - interval '2 hours'");
      await db.as(CAN);
      expect(await db.refusal(REPORT, [post, [BORA]])).toMatch('kendisi katılmadı');
    }),
  );

  test('is not put into another one by the same stranger until they answer', () =>
    asMember('schema', async db => {
      const open = () => addListing(db, AYSE, {format: 'Çiftler'});
      const [first, second, third] = [await open(), await open(), await open()];
      await db.as(AYSE);
      await db.query(ADD, [first, BORA]);
      await db.query('select manager_remove_player($1, $2)', [first, BORA]); // by a slip
      await db.query(ADD, [first, BORA]);
      const refusedFor = async (post: string) => {
        for (const again of [ADD, HAND_OVER])
          expect(await db.refusal(again, [post, BORA])).toMatch('başka bir maçına da ekledin');
      };
      await refusedFor(second);
      await db.query("update match_posts set status = 'cancelled' where id = $1", [first]);
      await db.query(ADD, [second, BORA]); // the same match, opened anew
      await refusedFor(third);
      await db.as('schema');
      await befriend(db, AYSE, BORA);
      await db.as(AYSE);
      await db.query(ADD, [third, BORA]);
    }));
});

test('nobody gets round the price of leaving late by giving the place away and deleting the match', () =>
  asMember('schema', async db => {
    await befriend(db, AYSE, CAN);
    const [late, early] = [
      await addListing(db, AYSE, {roster: [BORA], hours: 5}),
      await addListing(db, AYSE, {roster: [BORA]}),
    ];
    await db.as(AYSE);
    for (const post of [late, early]) await db.query(HAND_OVER, [post, CAN]);
    const remove = "update match_posts set status = 'cancelled' where id = $1";
    expect(await db.refusal(remove, [late])).toMatch('24 saatten az');
    await db.query(remove, [early]);
  }));

test('whoever gives their place away on the last day answers for a player who never agreed', () =>
  asMember('schema', async db => {
    await befriend(db, AYSE, CAN);
    const [left, missed, early] = [
      await addListing(db, AYSE, {roster: [BORA], hours: 5}),
      await addListing(db, AYSE, {roster: [BORA], hours: 5}),
      await addListing(db, AYSE, {roster: [BORA], hours: 30}),
    ];
    await db.as(AYSE);
    for (const post of [left, missed, early]) await db.query(HAND_OVER, [post, CAN]); // her friend
    await db.as(CAN);
    expect(await db.query('select leave_confirmed_match($1) as punished', [left])).toEqual([{punished: false}]);
    expect(await pointsOf(db, AYSE, CAN)).toEqual([990, 1000]);

    await db.as('schema');
    for (const post of [missed, early])
      await db.query('update match_posts set match_date = $2, match_time = $3 where id = $1', [
        post,
        ...Object.values(startingIn(-1)),
      ]);
    await db.as(BORA);
    expect(await db.refusal(REPORT, [early, [CAN]])).toMatch('kendisi katılmadı');
    await db.query(REPORT, [missed, [CAN]]);
    expect(await pointsOf(db, AYSE, CAN)).toEqual([970, 1000]);
    expect(await db.query('select walkover_side from match_posts where id = $1', [missed])).toEqual([
      {walkover_side: 'B'},
    ]);
    await db.as(AYSE);
    await db.query("select object_no_show($1, 'Diğer')", [missed]);
    expect(await pointsOf(db, AYSE)).toEqual([990]);
  }));

test.each<[string, string, (db: MemberDatabase, post: string) => Promise<unknown>]>([
  [
    'has another opponent',
    DENIZ,
    async (db, post) => {
      await db.as(BORA);
      await db.query('select leave_confirmed_match($1)', [post]);
      await join(db, post, DENIZ); // his friend
    },
  ],
  [
    'has moved',
    BORA,
    async (db, post) => {
      await db.as(OPERATOR);
      await db.query("select admin_update_post($1, $2, $3, 'Fenerbahçe', true, 'split')", [
        post,
        ...Object.values(startingIn(2)),
      ]);
    },
  ],
])('whoever gave their place away answers for nobody once the match %s', (_, opponent, change) =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA], hours: 5});
    await db.as(AYSE);
    await db.query(HAND_OVER, [post, CAN]);
    await change(db, post);
    await begin(db, post);
    await db.as(opponent);
    expect(await db.refusal(REPORT, [post, [CAN]])).toMatch('son değişikliği görmedi');
  }),
);

test('false reports suspend at once, but take nobody out of matches before an objection was possible', () =>
  asMember('schema', async db => {
    const far = await addListing(db, AYSE, {roster: [BORA], hours: 100});
    const near = await addListing(db, AYSE, {roster: [BORA], hours: 20});
    for (const stranger of [CAN, DENIZ, ECE]) {
      const post = await addListing(db, stranger, {roster: [BORA], hours: -2});
      await db.as(stranger);
      await db.query(REPORT, [post, [BORA]]);
    }
    const stays = async () => {
      await db.as('schema');
      const [{command}] = await db.query("select command from cron.job where jobname = 'leave-matches'");
      await db.query(command);
      const listings =
        'select roster_confirmed_at is not null as stays from match_posts where id = any ($1) order by expires_at desc';
      const [{suspended}] = await db.query('select banned_until > now() as suspended from profiles where id = $1', [
        BORA,
      ]);
      return [suspended, ...(await db.query(listings, [[far, near]])).map(listing => listing.stays)];
    };
    expect(await stays()).toEqual([true, true, false]);
    await db.query('savepoint objection');
    await db.as(BORA);
    await db.query("select object_no_show(post_id, 'Maça geldim') from no_show_reports limit 1");
    expect(await stays()).toEqual([null, true, false]);
    await db.query('rollback to objection');
    await db.as('schema');
    await db.query("update no_show_reports set created_at = created_at - interval '3 days'");
    expect(await stays()).toEqual([true, false, false]);
  }));
