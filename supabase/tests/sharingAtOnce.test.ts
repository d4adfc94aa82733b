import {type Action, describeAtOnce} from './atOnce';
import {addListing, insert} from './matches';
import {AYSE, BORA, CAN} from './members';
import {pollCall} from './polls';

describeAtOnce('a limit holds when several calls come in the same moment', ({schema, atOnce}) => {
  const tenTimes = (action: (turn: number) => Action) => atOnce(...Array.from({length: 10}, (_, turn) => action(turn)));
  /** Settled matches of Ayşe and Bora */
  async function addMatches(howMany: number, wanted = {}) {
    const posts: string[] = [];
    while (posts.length < howMany) posts.push(await addListing(schema, AYSE, {roster: [BORA], ...wanted}));
    return posts;
  }
  const count = async (sql: string) => (await schema.query(`select count(*)::integer from ${sql}`))[0].count;

  test('ten posts a day', async () => {
    const post: Action = [CAN, "insert into feed_posts (author_id, body) values ($1, 'Selam')", [CAN]];
    const outcome = await atOnce(...Array<Action>(40).fill(post));
    expect(outcome.filter(answer => answer === 'done')).toHaveLength(10);
  });

  test('twenty wrong passwords', async () => {
    const guess = () => schema.query('select private.limit_guesses($1) as answer', [{user_id: CAN, valid: false}]);
    const outcome = await Promise.all(Array.from({length: 40}, guess));
    expect(outcome.filter(([{answer}]) => answer.decision === 'continue')).toHaveLength(20);
  });

  test('three open polls, and either votes or a decline', async () => {
    await schema.query("update profiles set avatar_url = 'https://localhost/photo.jpg'");
    const outcome = await tenTimes(() => [AYSE, ...pollCall()]);
    expect(outcome.filter(answer => answer === 'done')).toHaveLength(3);
    expect(await count('match_polls')).toBe(3);

    const [{id}] = await schema.query('select id from match_polls limit 1');
    for (let round = 0; round < 5; round++) {
      const answered = await tenTimes(turn =>
        turn % 2
          ? [BORA, 'select vote_match_poll($1, $2)', [id, ['19:00', '20:00']]]
          : [BORA, 'select decline_match_poll($1, $2)', [id, 'Kort bana uzak']],
      );
      expect(answered).toEqual(Array(10).fill('done'));
      const voted = (await count('match_poll_votes')) > 0;
      expect(await count('match_poll_declines')).toBe(voted ? 0 : 1);
    }
  });

  test('thirty prediction points a month, one for each match', async () => {
    const posts = await addMatches(10);
    const predict = 'select predict_match($1, $2)';
    await tenTimes(() => [CAN, predict, [posts[0], 'A']]);
    expect(await count('private.paid_predictions')).toBe(1);
    await schema.query(
      'insert into private.paid_predictions (user_id, post_id) select $1, gen_random_uuid() from generate_series(1, 24)',
      [CAN],
    );
    expect(await tenTimes(turn => [CAN, predict, [posts[turn], 'B']])).toEqual(Array(10).fill('done'));
    expect(await count('private.paid_predictions')).toBe(30);
    expect(await schema.query('select points from profiles where id = $1', [CAN])).toEqual([{points: 1006}]);
  });

  test('ten rewarded shares a month', async () => {
    const posts = await addMatches(14, {hours: -2, status: 'completed'});
    for (const post_id of posts) {
      await insert(schema, 'match_results', {
        post_id,
        reporter_id: AYSE,
        opponent_id: BORA,
        format: 'Tekler',
        status: 'confirmed',
        played_at: new Date(),
      });
    }
    const ask = 'select request_share_reward($1)';
    const outcome = await atOnce(...posts.map((post): Action => [BORA, ask, [post]]));
    expect(outcome.filter(answer => answer === 'done')).toHaveLength(10);
    expect(await tenTimes(() => [AYSE, ask, [posts[0]]])).toContain('done');
    expect(await count('share_rewards')).toBe(11);
  });

  test('one search for unused pictures', async () => {
    await schema.query("insert into storage.objects (name, owner_id, updated_at) values ('a.jpg', $1, 'yesterday')", [
      CAN,
    ]);
    const search = () => schema.query('select names, pg_sleep(2) from unused_pictures()');
    expect((await Promise.all([search(), search()])).flat()).toHaveLength(1);
  });
});
