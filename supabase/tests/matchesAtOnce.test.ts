import {type Action, describeAtOnce} from './atOnce';
import {addListing, insert, SUBMIT, startingIn} from './matches';
import {AYSE, BORA, CAN, DENIZ, ECE, OPERATOR} from './members';

describeAtOnce('two members in the same moment', ({schema, atOnce}) => {
  test('the last place goes to one of them', async () => {
    for (let round = 0; round < 10; round++) {
      const post = await addListing(schema, AYSE);
      const join = "insert into match_votes (post_id, voter_id, vote) values ($1, $2, 'join')";
      const members = [BORA, CAN, DENIZ, ECE];
      const outcome = await atOnce(...members.map(member => [member, join, [post, member]] as Action));
      expect(outcome.sort()).toEqual([...Array(3).fill('Bu maçın kadrosu kesinleşti.'), 'done']);
      const [listing] = await schema.query('select selected_ids from match_posts where id = $1', [post]);
      expect(listing?.selected_ids).toHaveLength(1);
    }
  });

  test('one withdraws while another’s joining settles the roster', async () => {
    for (let round = 0; round < 20; round++) {
      await schema.query('delete from match_posts'); // nobody has ten new matches a day, or twenty ahead
      await schema.query('delete from private.deeds');
      const post = await addListing(schema, AYSE, {format: 'Çiftler'});
      const join = "insert into match_votes (post_id, voter_id, vote) values ($1, $2, 'join')";
      for (const member of [BORA, CAN]) await atOnce([member, join, [post, member]]);
      const outcome = await atOnce(
        [DENIZ, join, [post, DENIZ]],
        [BORA, 'delete from match_votes where post_id = $1 and voter_id = $2', [post, BORA]],
        [CAN, "update match_votes set side = 'B' where post_id = $1 and voter_id = $2", [post, CAN]],
      );
      expect(outcome.filter(answer => answer !== 'done' && !answer.includes('kesinleşti'))).toEqual([]);
    }
  });

  test('a result is confirmed or disputed, and a score is entered once', async () => {
    for (let round = 0; round < 10; round++) {
      const post = await addListing(schema, AYSE, {roster: [BORA], hours: -2});
      const {id} = await insert(schema, 'match_results', {
        post_id: post,
        reporter_id: AYSE,
        opponent_id: BORA,
        awaiting_ids: [BORA],
        winner_id: AYSE,
        format: 'Tekler',
        played_at: new Date(),
      });
      const decided = await atOnce(
        [BORA, 'select confirm_match_result($1)', [id]],
        [BORA, 'select dispute_match_result($1)', [id]],
        [BORA, 'select confirm_match_result($1)', [id]],
      );
      expect(decided.filter(answer => answer === 'done')).toHaveLength(1);
      expect(decided.filter(answer => answer.includes('zaten işlenmiş'))).toHaveLength(2);

      const other = await addListing(schema, CAN, {roster: [DENIZ], hours: -2});
      const scored = await atOnce([CAN, SUBMIT, [other, 'A', '6-4']], [DENIZ, SUBMIT, [other, 'B', '4-6']]);
      expect(scored.sort()).toEqual(['Bu maç için zaten bir sonuç girilmiş.', 'done']);
    }
    expect(await schema.query('select sum(points)::integer from profiles')).toEqual([{sum: 6000}]); // what one gained, the other lost
  });

  test('matches that share their players neither lose points nor block each other', async () => {
    await schema.query('delete from match_posts');
    await schema.query('delete from private.match_players');
    await schema.query('update profiles set points = 1000, wins = 0, rated_matches = 0');
    const rosters = [
      [AYSE, BORA, CAN, DENIZ],
      [DENIZ, CAN, BORA, AYSE],
      [BORA, DENIZ, AYSE, CAN],
      [CAN, AYSE, DENIZ, BORA],
    ];
    const posts = await Promise.all(
      rosters.map(([owner = '', ...roster]) => addListing(schema, owner, {roster, hours: -2})),
    );
    const outcome = await atOnce(
      ...posts.map((post, index) => [rosters[index]?.[0], SUBMIT, [post, 'A', '6-4']] as [string, string, unknown[]]),
    );
    expect(outcome).toEqual(Array(4).fill('done'));
    const drift = await schema.query(`select id from profiles where points <> 1000
      + coalesce((select sum(change) from private.match_players where player_id = id), 0)`);
    expect(drift).toEqual([]);
  });

  test('the fourth and the fifth match of a pair cannot both bring points', async () => {
    await schema.query('delete from private.match_players');
    const posts = await Promise.all(
      Array.from({length: 6}, () => addListing(schema, AYSE, {roster: [BORA], hours: -2})),
    );
    await atOnce(...posts.map(post => [AYSE, SUBMIT, [post, 'A', '6-4']] as Action));
    expect(
      await schema.query('select ranked, count(*)::integer from private.match_players group by ranked order by ranked'),
    ).toEqual([
      {ranked: false, count: 4},
      {ranked: true, count: 8},
    ]);
  });

  test('points for sharing a result neither stay nor come twice when somebody objects meanwhile', async () => {
    await schema.query('delete from private.match_players');
    await schema.query('update profiles set points = 1000');
    for (let round = 0; round < 10; round++) {
      const post = await addListing(schema, AYSE, {roster: [BORA], hours: -2});
      await atOnce([AYSE, SUBMIT, [post, 'A', '6-4']]);
      await atOnce([AYSE, 'select request_share_reward($1)', [post]]);
      const [{result, reward}] = await schema.query(
        `select result.id as result, reward.id as reward
         from match_results result join share_rewards reward using (post_id) where post_id = $1`,
        [post],
      );
      await atOnce(
        [OPERATOR, 'select admin_decide_share_reward($1, true)', [reward]],
        [BORA, "select object_match_result($1, 'Diğer')", [result]],
      );
      await atOnce([OPERATOR, "select admin_decide_result($1, 'void')", [result]]);
    }
    expect(await schema.query('select full_name, points from profiles where points <> 1000')).toEqual([]);
  });

  test('a season’s table holds the results that stand, also one that is taken back while the season closes', async () => {
    await schema.query('delete from private.match_players');
    await schema.query(`create or replace function private.season_start(season integer) returns timestamptz language sql as
      $$ select now() + (season - 3) * interval '30 days' $$`);
    for (let round = 0; round < 10; round++) {
      await schema.query('delete from season_results');
      const post = await addListing(schema, CAN, {roster: [DENIZ], hours: -24});
      await atOnce([CAN, SUBMIT, [post, 'A', '6-4']]);
      const [{id}] = await schema.query('select id from match_results where post_id = $1', [post]);
      const [[objected]] = await Promise.all([
        atOnce([DENIZ, "select object_match_result($1, 'Diğer')", [id]]),
        schema.query('select private.close_season(2)'),
      ]);
      expect(objected).toBe('done');
      expect(await schema.query('select distinct season_matches from season_results')).toEqual([{season_matches: 0}]);
    }
  });

  test('two operators suspend a member', async () => {
    const ban: Action = [OPERATOR, "select admin_ban($1, 3, '')", [ECE]];
    for (let round = 0; round < 10; round++) expect(await atOnce(ban, ban, ban)).toEqual(Array(3).fill('done'));
    await atOnce([OPERATOR, 'select admin_unban($1)', [ECE]]);
  });

  test('two operators add the same match', async () => {
    const place = {city: 'İstanbul', district: 'Kadıköy', venue: 'Moda'};
    for (let round = 1; round <= 10; round++) {
      const {match_date: date, match_time: time} = startingIn(24 + round);
      const add = (team_a: string[], team_b: string[]): Action => [
        OPERATOR,
        'select admin_add_match($1)',
        [{format: 'Tekler', team_a, team_b, ...place, date, time}],
      ];
      const outcome = await atOnce(add([AYSE], [BORA]), add([BORA], [AYSE]));
      expect(outcome.sort()).toEqual(['Bu oyuncuların o saatteki maçı zaten kayıtlı.', 'done']);
    }
  });

  test('an account that cannot be deleted at once holds nobody up for long', async () => {
    const job = schema.query('select private.act_with_others(), pg_sleep(4)');
    await schema.query('select pg_sleep(0.5)');
    const leave = 'select delete_my_account()';
    await schema.query("update profiles set banned_until = '2999-01-01' where id = $1", [ECE]);
    const refused = atOnce([ECE, leave, []]).then(([answer]) => answer); // who tries all day long would stop the league
    expect(await Promise.race([job, refused])).toMatch('askıya alındı');
    await schema.query('update profiles set banned_until = null');
    const deletion = atOnce([CAN, leave, []]);
    await schema.query('select pg_sleep(0.5)');
    const write = atOnce([AYSE, 'select private.act_with_others()', []]).then(() => 'wrote');
    expect(await Promise.race([job, write])).toBe('wrote');
    expect(await deletion).toEqual(['Şu an çok yoğunuz. Biraz sonra yeniden dene.']);
    await job;
  });

  test('an account is deleted while others play, join and score with its member', async () => {
    await schema.query('delete from private.match_players');
    const join = "insert into match_votes (post_id, voter_id, vote) values ($1, $2, 'join')";
    for (let round = 0; round < 10; round++) {
      const [{id}] = await schema.query(
        "insert into auth.users (id, email, email_confirmed_at) values (gen_random_uuid(), $1 || '@example.com', now()) returning id",
        [round],
      );
      const listings = (owner: string, wanted = {}) =>
        Promise.all(Array.from({length: 3}, () => addListing(schema, owner, {format: 'Çiftler', ...wanted})));
      const played = await listings(AYSE, {roster: [BORA, id, CAN], hours: -2});
      const [own, others] = [await listings(id), await listings(DENIZ)];
      await atOnce(...others.map((post): Action => [id, join, [post, id]]));
      const answers = await atOnce(
        ...played.map((post): Action => [BORA, SUBMIT, [post, 'A', '6-4']]),
        [id, 'select delete_my_account()', []],
        ...[...own, ...others].map((post): Action => [ECE, join, [post, ECE]]),
      );
      expect(answers.filter(answer => /deadlock|constraint/.test(answer))).toEqual([]);
    }
  });
});
