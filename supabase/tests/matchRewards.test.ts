/*
 * Exercises the database side of a match league through SQL: badges, district places, seasons, the
 * charge for idle weeks, sportsmanship ratings, reminders and share rewards. A test gets a
 * database handle from asMember, sets up listings and results, shifts stored timestamps instead of
 * waiting, and compares what the tables or functions then return. The handle carries a current
 * role, and db.as changes it for the statements that follow, so the order of those calls decides
 * whose rights and whose identity a query has. Playing a match leaves its owner as the current
 * role, which is why many steps return to 'schema' before they touch private tables.
 */
import {asMember, type MemberDatabase} from './asMember';
import {addListing, insert, pointsOf} from './matches';
import {AYSE, BORA, CAN, DENIZ, ECE, OPERATOR} from './members';

/** Plays a match now and answers its listing. */
async function play(db: MemberDatabase, players: string[], score = '6-4', hours = -1) {
  // The first id owns the listing and is on side A; the rest become the roster. The empty default
  // only satisfies the type, as the callers here pass at least two players.
  const [owner = '', ...roster] = players;
  const post = await addListing(db, owner, {roster, hours});
  await db.as(owner);
  // Only the first character of the score picks the winner: '6-4' is sent as a win for side A and
  // '4-6' as one for side B. The owner submits it and stays the current role afterwards.
  await db.query('select submit_match_result($1, $2, $3)', [post, score.startsWith('6') ? 'A' : 'B', score]);
  return post;
}

/**
 * Sorted by name, so exact comparisons must list badges alphabetically. It runs under whichever
 * role is current and does not change it.
 */
const badgesOf = async (db: MemberDatabase, member: string) =>
  (await db.query('select badge from user_badges where user_id = $1 order by badge', [member])).map(row => row.badge);

test('matches bring badges: the first ones, streaks, levels, a giant beaten', () =>
  asMember('schema', async db => {
    // One win away from several limits: the win over BORA takes points past 1200 and wins from 9
    // to 10, but rated matches only from 8 to 9. So galibiyet_10 appears at once, while mac_10 has
    // to wait for the next match. BORA's 1400 points make him the stronger opponent that
    // dev_avcisi needs.
    await db.query('update profiles set points = 1190, wins = 9, rated_matches = 8 where id = $1', [AYSE]);
    await db.query('update profiles set points = 1400 where id = $1', [BORA]);
    await play(db, [AYSE, BORA]);
    expect(await badgesOf(db, AYSE)).toEqual(['dev_avcisi', 'galibiyet_10', 'ilk_galibiyet', 'ilk_mac', 'puan_1200']);
    expect(await badgesOf(db, CAN)).toEqual([]);
    await play(db, [AYSE, CAN]);
    await play(db, [AYSE, DENIZ]);
    expect(await badgesOf(db, AYSE)).toEqual(expect.arrayContaining(['mac_10', 'seri_3']));
    // The loss cuts the streak after three wins. The win that follows is the fourth win in five
    // matches, so seri_5 must stay away.
    await play(db, [AYSE, ECE], '4-6');
    await play(db, [AYSE, OPERATOR]);
    expect(await badgesOf(db, AYSE)).not.toContain('seri_5');
    // The current role is still AYSE after the last match, and the next query reads the
    // notifications of CAN. He played once and lost, so a single badge notice is due.
    await db.as('schema');
    expect(await db.query("select body from notifications where user_id = $1 and kind = 'badge'", [CAN])).toEqual([
      {body: 'İlk maç'},
    ]);
  }));

test('badges of a match that did not count go with it, unless another match earned them too', () =>
  asMember('schema', async db => {
    await db.query('update profiles set points = 1190 where id = $1', [AYSE]);
    const first = await play(db, [AYSE, BORA]);
    expect(await badgesOf(db, AYSE)).toEqual(['ilk_galibiyet', 'ilk_mac', 'puan_1200']);
    await db.as('schema');
    // Moves the first match and the badges it brought an hour back by the same amount, so the
    // second match is clearly later. Dollar quotes hold the interval because the JavaScript string
    // already uses single quotes.
    await db.query('update private.match_players set counted_at = counted_at - interval $$1 hour$$');
    await db.query('update user_badges set earned_at = earned_at - interval $$1 hour$$');
    await play(db, [CAN, AYSE]); // lost
    // BORA played in the first match and objects to it. AYSE then loses ilk_galibiyet and
    // puan_1200, which rested on that win, but keeps ilk_mac, because her lost match against CAN
    // earns it as well.
    await db.as(BORA);
    await db.query("select object_match_result(id, 'Diğer') from match_results where post_id = $1", [first]);
    expect(await badgesOf(db, AYSE)).toEqual(['ilk_mac']);
  }));

test('who had ten matches and loses an early one has no badge for ten', () =>
  asMember('schema', async db => {
    const early = await play(db, [AYSE, BORA]);
    await db.as('schema');
    await db.query('update private.match_players set counted_at = counted_at - interval $$1 hour$$');
    await db.query('update user_badges set earned_at = earned_at - interval $$1 hour$$');
    // The nine include the early match, so the win over CAN makes ten of each. When BORA's
    // objection takes the early one out, nine remain and both badges for ten must go, while the
    // badges for a first match and a first win still rest on the win over CAN.
    await db.query('update profiles set rated_matches = 9, wins = 9 where id = $1', [AYSE]);
    await play(db, [AYSE, CAN]);
    expect(await badgesOf(db, AYSE)).toEqual(expect.arrayContaining(['galibiyet_10', 'mac_10']));
    await db.as(BORA);
    await db.query("select object_match_result(id, 'Diğer') from match_results where post_id = $1", [early]);
    expect(await badgesOf(db, AYSE)).toEqual(['ilk_galibiyet', 'ilk_mac', 'semt_lideri']);
  }));

test('the place in a district follows points, then wins, then the name in Turkish order', () =>
  asMember('schema', async db => {
    // 'Cem' comes before 'Çağla' in Turkish, where Ç is a letter of its own after C. An order that
    // ignored the cedilla would compare 'Cag' with 'Cem' and swap the two.
    await db.query(
      "update profiles set full_name = case id when $1 then 'Çağla' when $2 then 'Cem' else full_name end",
      [AYSE, BORA],
    );
    // Three members tie on 1001 points. CAN's one win puts him first, and BORA and AYSE, level on
    // wins too, are separated by name. DENIZ has more points than all of them but lives in another
    // city, so he is first there and pushes nobody down here.
    await db.query('update profiles set points = 1001 where id = any ($1)', [[AYSE, BORA, CAN]]);
    await db.query('update profiles set wins = 1 where id = $1', [CAN]);
    await db.query("update profiles set points = 2000, city = 'Ankara' where id = $1", [DENIZ]);
    const ranks = await db.query('select district_rank(id) as rank from unnest($1::uuid[]) id', [
      [CAN, BORA, AYSE, DENIZ],
    ]);
    expect(ranks.map(({rank}) => rank)).toEqual([1, 2, 3, 1]);
  }));

test('a season that ends leaves each member their place, once, and badges to the first', () =>
  asMember('schema', async db => {
    // Replaces the real calendar with seasons of 30 days counted from now: season 3 starts at this
    // moment and season 2 covers the 30 days before it. Matches played 24 hours ago therefore
    // belong to season 2, which has just ended.
    await db.query(`create or replace function private.season_start(season integer) returns timestamptz language sql as
      $$ select now() + (season - 3) * interval '30 days' $$`);
    for (const opponent of [BORA, CAN, DENIZ]) await play(db, [AYSE, opponent], '6-4', -24);
    await db.as('schema');
    const close = 'select private.close_season($1)';
    await db.query(close, [3]); // still running
    await db.query(close, [2]);
    // Points won after the closing must not reach the stored table. With 3000 points BORA would
    // lead if the second call for season 2 ranked the members again.
    await db.query('update profiles set points = 3000 where id = $1', [BORA]);
    await db.query(close, [2]);
    // Two runs, but the notification query expects one row, so the announcement must remember whom
    // it has told.
    for (let run = 0; run < 2; run++) await db.query('select private.announce_seasons()');
    expect(await db.query("select body from notifications where user_id = $1 and kind = 'season'", [AYSE])).toEqual([
      {body: 'Türkiye sıralamasında 1. oldun. Puanın yeni sezona aynen taşınır.'},
    ]);
    // As a member, the query without a filter returns just the caller's own row. toMatchObject
    // also compares the length of the array, so a visible row of another member would fail here.
    await db.as(AYSE);
    expect(await db.query('select * from season_results')).toMatchObject([
      {
        user_id: AYSE,
        season: 2,
        rank_tr: 1,
        players_tr: 6,
        rank_district: 1,
        season_matches: 3,
        season_wins: 3,
        seen_at: null,
      },
    ]);
    expect(await badgesOf(db, AYSE)).toEqual(
      expect.arrayContaining(['sezon_sampiyonu', 'sezon_podyum', 'sezon_semt_birincisi']),
    );
    await db.query('select mark_season_seen(2)');
    expect(await db.query('select seen_at from season_results')).toEqual([{seen_at: expect.any(Date)}]);
    expect(await badgesOf(db, BORA)).not.toContain('sezon_sampiyonu');
  }));

test('a result that is decided after the season’s end corrects its table and its titles', () =>
  asMember('schema', async db => {
    // Season 3 begins now and season 2 ends now, so the match of 24 hours ago falls into the
    // season that the job closes.
    await db.query(`create or replace function private.season_start(season integer) returns timestamptz language sql as
      $$ select now() + (season - 3) * interval '30 days' $$`);
    await play(db, [AYSE, BORA], '6-4', -24);
    await db.as('schema');
    // Takes the commands from the scheduled jobs themselves, joined in the order of their names,
    // so the test covers what the schedule runs and not a copy of it.
    const [{command}] = await db.query(
      "select string_agg(command, ';' order by jobname) as command from cron.job where jobname like '%-seasons'",
    );
    await db.query(command);
    // With 1000 points at the start and 40 moving per match, the winner has 1040 and the loser
    // 960. The four members without a match stay at 1000 between them, which is why the loser is
    // sixth.
    const places = `select user_id, rank_tr, points, season_wins from season_results
      where season = 2 and user_id = any ($1) order by rank_tr`;
    expect(await db.query(places, [[AYSE, BORA]])).toEqual([
      {user_id: AYSE, rank_tr: 1, points: 1040, season_wins: 1},
      {user_id: BORA, rank_tr: 6, points: 960, season_wins: 0},
    ]);
    // An objection by the loser opens the result, and the operator then gives the win to side B.
    // Running the same jobs again must swap both rows and move the titles, leaving AYSE with
    // nothing but the badge for having played.
    await db.as(BORA);
    await db.query("select object_match_result(id, 'Kazanan yanlış') from match_results");
    await db.as(OPERATOR);
    await db.query("select admin_decide_result(id, 'B', '4-6') from match_results");
    await db.as('schema');
    await db.query(command);
    expect(await db.query(places, [[AYSE, BORA]])).toEqual([
      {user_id: BORA, rank_tr: 1, points: 1040, season_wins: 1},
      {user_id: AYSE, rank_tr: 6, points: 960, season_wins: 0},
    ]);
    expect(await badgesOf(db, BORA)).toEqual(expect.arrayContaining(['sezon_podyum', 'sezon_sampiyonu']));
    expect(await badgesOf(db, AYSE)).toEqual(['ilk_mac']);
  }));

test('a match that is voided after the season’s end takes along what was earned around it by then', () =>
  asMember('schema', async db => {
    await db.query(`create or replace function private.season_start(season integer) returns timestamptz language sql as
      $$ select now() + (season - 3) * interval '30 days' $$`);
    const post = await play(db, [AYSE, BORA], '6-4', -24);
    const rate = async (rater: string, rated: string) => {
      await db.as(rater);
      await db.query("select rate_sportsmanship('match', $1, $2, 5)", [post, rated]);
    };
    // Rating an opponent brings AYSE 1 point and the approved share 3, on top of 40 for the win:
    // 1000 + 40 + 1 + 3 = 1044. The share request works without another role change because rate
    // leaves AYSE as the current role.
    await rate(AYSE, BORA);
    await db.query('select request_share_reward($1)', [post]);
    await db.as(OPERATOR);
    await db.query('select admin_decide_share_reward(id, true) from share_rewards');
    await db.as('schema');
    // The season ends at now(), so the rating and the approval are moved an hour back to fall
    // inside it. Otherwise their points would count for the new season.
    await db.query("update private.sportsmanship_ratings set created_at = now() - interval '1 hour'");
    await db.query("update share_rewards set decided_at = now() - interval '1 hour'");
    await db.query('select private.close_season(2)');
    const table = async () => {
      await db.as('schema');
      const places = 'select points from season_results where season = 2 and user_id = any ($1) order by user_id';
      return (await db.query(places, [[AYSE, BORA]])).map(({points}) => points);
    };
    expect(await table()).toEqual([1044, 960]);
    // This rating's point belongs to season 3. Voiding the match must not take it from BORA's row
    // for season 2 as well, so that row has to end at exactly 1000.
    await rate(BORA, AYSE); // in the new season
    await db.as(OPERATOR);
    // No job runs between this and the next look at the table, so voiding must correct the closed
    // season by itself, including the points for the rating and the share.
    await db.query("select admin_revise_result(id, 'void') from match_results");
    expect(await table()).toEqual([1000, 1000]);
  }));

test('a season that is closed late leaves out what came after it, and one that nobody saw has no table', () =>
  asMember('schema', async db => {
    // Shifted by two days: season 2 ended two days ago and season 3 is running. The match of 72
    // hours ago belongs to season 2, and those of 24 hours ago come too late for it even though
    // they are already in the current points.
    await db.query(`create or replace function private.season_start(season integer) returns timestamptz language sql as
      $$ select now() + (season - 3) * interval '30 days' - interval '2 days' $$`);
    // Everyone but ECE existed before season 2 ended, so its table has five players. Nobody
    // existed in season 1, which ended 32 days ago.
    await db.query("update profiles set created_at = now() - interval '10 days' where id <> $1", [ECE]);
    await play(db, [BORA, AYSE], '6-4', -72);
    for (const opponent of [BORA, CAN, DENIZ]) await play(db, [AYSE, opponent], '6-4', -24);
    await db.as('schema');
    // Closes three seasons in one go, but the next query does not filter by season, so a table for
    // season 1 or for the running season 3 would show up as extra rows.
    await db.query('select private.close_season(season) from generate_series(1, 3) season');
    expect(
      await db.query(
        'select user_id, rank_tr, players_tr, points, wins, season_matches from season_results where rank_tr in (1, 5) order by rank_tr',
      ),
    ).toEqual([
      {user_id: BORA, rank_tr: 1, players_tr: 5, points: 1040, wins: 1, season_matches: 1},
      {user_id: AYSE, rank_tr: 5, players_tr: 5, points: 960, wins: 0, season_matches: 1},
    ]);
  }));

test('the seasons begin at midnight in Türkiye', () =>
  asMember('schema', async db => {
    // Uses the real calendar, unlike the season tests above. Türkiye is three hours ahead of UTC,
    // so 21:00 UTC on the last day of a month is midnight on the first of the next. The first
    // season lasts five months, the following ones three.
    const starts = await db.query('select private.season_start(season) as start from generate_series(1, 5) season');
    expect(starts.map(({start}) => start.toISOString())).toEqual([
      '2026-10-31T21:00:00.000Z',
      '2027-03-31T21:00:00.000Z',
      '2027-06-30T21:00:00.000Z',
      '2027-09-30T21:00:00.000Z',
      '2027-12-31T21:00:00.000Z',
    ]);
  }));

describe('a week without a match costs two points', () => {
  /** The charge of the latest Monday, as it runs a while later. What happened within the last hours happened in that week. */
  const charge = async (db: MemberDatabase) => {
    await db.as('schema');
    // New accounts are made old enough to be charged. The condition spares an account that a test
    // has dated two days back, so that member still counts as a newcomer.
    await db.query(
      "update profiles set created_at = now() - interval '1 month' where created_at > now() - interval '1 day'",
    );
    // A week that is already recorded is not charged again. Clearing the records lets the first of
    // the two runs below charge, and the second must then find the week done.
    await db.query('delete from private.charged_weeks');
    // Shifts times by the distance between now and the end of the latest full week: a match of an
    // hour ago becomes one an hour before that end. Listings move by the same amount below, since
    // a match without a score counts by its listing.
    for (const matches of ['match_players', 'vanished_matches'])
      await db.query(`update private.${matches} set played_at = played_at - (now() - private.latest_week_end())`);
    await db.query('update match_posts set expires_at = expires_at - (now() - private.latest_week_end())');
    for (let run = 0; run < 2; run++) await db.query('select private.charge_idle_members()');
  };

  test('once, and nobody who played in it or came later', () =>
    asMember('schema', async db => {
      await play(db, [AYSE, BORA]);
      await db.as('schema');
      await db.query("update profiles set created_at = now() - interval '2 days' where id = $1", [DENIZ]);
      // The charge stops at zero: ECE goes from 1 to 0, not to -1. CAN, who was idle, drops from
      // 1000 to 998, and the two who played keep their 1040 and 960.
      await db.query('update profiles set points = 1 where id = $1', [ECE]);
      await charge(db);
      expect(await pointsOf(db, AYSE, BORA, CAN, DENIZ, ECE)).toEqual([1040, 960, 998, 1000, 0]);
    }));

  test('nor whoever played, whatever became of the score', () =>
    asMember('schema', async db => {
      await play(db, [AYSE, BORA]);
      // The objection takes the points of the match back, so AYSE and BORA return to 1000, yet
      // they did play and are not charged. DENIZ ends at 978: 20 points for the reported absence
      // and 2 for the idle week.
      await db.as(BORA);
      await db.query("select object_match_result(id, 'Skor yanlış') from match_results");
      const missed = await addListing(db, CAN, {roster: [DENIZ], hours: -30});
      await addListing(db, ECE, {roster: [OPERATOR], hours: -2}); // nobody has entered the score yet
      await db.as(CAN);
      await db.query('select report_no_show($1, $2)', [missed, [DENIZ]]);
      await charge(db);
      expect(await pointsOf(db, AYSE, BORA, CAN, DENIZ, ECE, OPERATOR)).toEqual([1000, 1000, 1000, 978, 1000, 1000]);
    }));

  test('nor whose opponent took the match along into a deleted account; who is cleared of an absence gets the points back', () =>
    asMember('schema', async db => {
      await play(db, [AYSE, BORA]); // Ayşe's listing
      await db.as(AYSE);
      // Deleting the account removes AYSE's listing and gives BORA his 40 points back. He must
      // still count as having played that week, hence 1000 and not 998.
      await db.query('select delete_my_account()');
      const missed = await addListing(db, CAN, {roster: [DENIZ], hours: -30});
      await db.as(CAN);
      await db.query('select report_no_show($1, $2)', [missed, [DENIZ]]);
      await charge(db);
      expect(await pointsOf(db, BORA, CAN, DENIZ, ECE)).toEqual([1000, 1000, 978, 998]);
      await db.as(DENIZ);
      await db.query("select object_no_show($1, 'Maça geldim')", [missed]);
      await db.as(OPERATOR);
      // With false the operator rejects the report. DENIZ gets back all 22 points, the charge for
      // the week included, and CAN, who reported him, loses 20.
      await db.query('select admin_decide_no_show(id, false) from no_show_reports');
      expect(await pointsOf(db, CAN, DENIZ, ECE)).toEqual([980, 1000, 998]);
    }));

  test('not for a match of this week in place of one of that', () =>
    asMember('schema', async db => {
      await play(db, [AYSE, BORA]);
      await db.as('schema');
      await db.query("update profiles set created_at = now() - interval '1 month'");
      await db.query('select private.charge_idle_members()'); // the league begins after the first Monday
      expect(await pointsOf(db, CAN)).toEqual([1000]);
      await db.query('delete from private.charged_weeks');
      // Puts the match after the end of the charged week. It no longer protects anyone, so AYSE
      // and BORA pay too: 1040 becomes 1038 and 960 becomes 958.
      await db.query('update match_posts set expires_at = now(); update private.match_players set played_at = now()');
      await db.query('select private.charge_idle_members()');
      expect(await pointsOf(db, AYSE, BORA, CAN)).toEqual([1038, 958, 998]);
    }));
});

test('opponents rate each other anonymously; the first rating of a match earns a point', () =>
  asMember('schema', async db => {
    // Doubles: AYSE and BORA play against CAN and DENIZ, so only the last two can be rated by
    // AYSE.
    const post = await play(db, [AYSE, BORA, CAN, DENIZ], '6-4', -1);
    const rate = "select rate_sportsmanship('match', $1, $2, $3, $4)";
    expect(await db.refusal(rate, [post, BORA, 5, []])).toMatch('rakiplerini'); // the own partner
    expect(await db.refusal(rate, [post, CAN, 6, []])).toMatch('yıldız');
    expect(await db.refusal(rate, [post, CAN, 5, ['harika']])).toMatch('Etiketleri');
    await db.query(rate, [post, CAN, 4, ['dakik', 'kaba']]);
    await db.query(rate, [post, DENIZ, 5, []]);
    // A second rating of the same opponent replaces the first, stars and tags alike. Three ratings
    // bring a single point: 1000 + 30 for the doubles win + 1 = 1031.
    await db.query(rate, [post, CAN, 5, ['dakik']]);
    expect(await pointsOf(db, AYSE)).toEqual([1031]);
    expect(await db.query("select * from my_sportsmanship_ratings('match', $1) order by rated_id", [post])).toEqual([
      {rated_id: CAN, stars: 5, tags: ['dakik']},
      {rated_id: DENIZ, stars: 5, tags: []},
    ]);
    // The rated player sees nothing through the function, which returns the ratings a caller has
    // given, and has no right to read the table itself. Both are needed to keep the rater unknown.
    await db.as(CAN);
    expect(await db.query("select * from my_sportsmanship_ratings('match', $1)", [post])).toEqual([]);
    expect(await db.refusal('select * from private.sportsmanship_ratings')).toMatch('permission denied');
    await db.as(ECE);
    expect(await db.refusal(rate, [post, CAN, 1, []])).toMatch('rakiplerini');

    const summary = 'select ratings, average::float, top_tags from sportsmanship_summary($1)';
    // With one rating the summary gives the count but neither average nor tags, as they would
    // reveal what that one rater chose.
    expect(await db.query(summary, [CAN])).toEqual([{ratings: 1, average: null, top_tags: []}]);
    await db.as('schema');
    // Nine more ratings make ten: 5 + 2 + 8 × 5 = 47 stars, an average of 4.7. Tags are ordered by
    // how often they were given: sportmen nine times, keyifli twice, dakik once. The counter is
    // the last digit of the match id, so the loop has to stay below ten.
    for (let match = 1; match < 10; match++)
      await insert(db, 'private.sportsmanship_ratings', {
        match_id: `00000000-0000-4000-8000-00000000000${match}`,
        rater_id: ECE,
        rated_id: CAN,
        stars: match === 1 ? 2 : 5,
        tags: match < 3 ? ['keyifli', 'sportmen'] : ['sportmen'],
      });
    await db.as(AYSE);
    expect(await db.query(summary, [CAN])).toEqual([
      {ratings: 10, average: 4.7, top_tags: ['sportmen', 'keyifli', 'dakik']},
    ]);
    await db.query(rate, [post, CAN, 5, []]);
    expect(await badgesOf(db, CAN)).toContain('centilmen');

    await db.as('schema');
    // After eight days a first rating is refused, as BORA finds, but AYSE may still change the one
    // she has given.
    await db.query("update private.match_players set played_at = played_at - interval '8 days'");
    await db.as(AYSE);
    await db.query(rate, [post, CAN, 3, []]); // changing stays possible
    await db.as(BORA);
    expect(await db.refusal(rate, [post, CAN, 5, []])).toMatch('süresi doldu');
  }));

test('members are reminded once, at the right time', () =>
  asMember('schema', async db => {
    // The times lie just past the point where each reminder is due. The friendly listing has the
    // same hour as the one before it but must bring no request for a score.
    const ahead = await addListing(db, AYSE, {roster: [BORA], hours: 1.95});
    const over = await addListing(db, CAN, {roster: [DENIZ], hours: -2.05});
    await addListing(db, CAN, {roster: [DENIZ], hours: -2.05, friendly: true});
    // The host picks the players here, so match_pick goes to BORA and not to ECE, who owns the
    // listing. Neither of them hears of it as a match nearby; the other four do.
    const picked = await addListing(db, ECE, {
      pick_mode: 'manual',
      hours: 11.95,
      host_id: BORA,
      created_at: hoursAgo(0.1),
    });
    const played = await play(db, [AYSE, BORA], '6-4', -3);
    await db.as('schema');
    await db.query("update match_results set confirmed_at = now() - interval '65 minutes'");
    // Runs both jobs and returns all notices of these kinds so far, so a repeated call shows any
    // duplicate. The "C" collation fixes the order of the kinds whatever the database's locale,
    // and the expected list is written in that order. share_prompt is included so that one sent
    // too early fails the test.
    const told = async () => {
      await db.query('select private.announce_listings()');
      await db.query('select private.remind_players()');
      return db.query(`select kind, user_id, link from notifications
        where kind in ('match_nearby', 'match_reminder', 'score_reminder', 'match_pick', 'rate_prompt', 'share_prompt')
        order by kind collate "C", user_id`);
    };
    const expected = [
      ...[AYSE, CAN, DENIZ, OPERATOR].map(user_id => ({
        kind: 'match_nearby',
        user_id,
        link: `/matches?post=${picked}`,
      })),
      {kind: 'match_pick', user_id: BORA, link: `/matches?post=${picked}`},
      ...[AYSE, BORA].map(user_id => ({kind: 'match_reminder', user_id, link: `/matches?post=${ahead}`})),
      ...[AYSE, BORA].map(user_id => ({kind: 'rate_prompt', user_id, link: `/matches?post=${played}`})),
      ...[CAN, DENIZ].map(user_id => ({kind: 'score_reminder', user_id, link: `/matches?post=${over}`})),
    ];
    expect(await told()).toEqual(expected);
    expect(await told()).toEqual(expected);
  }));

/**
 * The test above may use this because its callback runs after the module has loaded. The table
 * below calls it while loading, so it has to be declared before that table.
 */
const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000);
const PLAYED = {roster: [BORA]};
const GONE = '00000000-0000-4000-8000-000000000099';

// Each row holds a label, the listing's fields with a few flags, and the titles BORA should
// receive, at most one. decided is how many hours ago the result was confirmed, unranked means it
// moved no points, asked that BORA has already requested share points, settled that he has just
// been told of the roster. In the first row 1.7 hours are 102 minutes, which the title gives as 1
// hour 45, the nearest quarter.
test.each<
  [
    string,
    Parameters<typeof addListing>[2] & {decided?: number; unranked?: true; asked?: true; settled?: true},
    string[],
  ]
>([
  ['a match ahead', {...PLAYED, hours: 1.7}, ['Maçına 1 saat 45 dakika kaldı']],
  ['a match that they have just got into', {...PLAYED, hours: 1.7, settled: true}, []],
  ['a match about to begin', {...PLAYED, hours: 0.02}, ['Maçına az kaldı']],
  ['a match under way', {...PLAYED, hours: -1}, []],
  ['yesterday’s match', {...PLAYED, hours: -26}, ['Maçın skorunu gir']],
  ['a match too old for a score', {...PLAYED, hours: -75}, []],
  ['a match whose other player is gone', {roster: [BORA, CAN], hours: -3, selected_ids: [BORA, GONE]}, []],
  [
    'doubles that one player has left for good',
    {roster: [BORA, CAN, DENIZ], hours: -3, selected_ids: [BORA, CAN, GONE]},
    ['Maçın skorunu gir'],
  ],
  ['a result of this morning', {...PLAYED, hours: -9, decided: 8}, ['Rakiplerini değerlendir, +1 puan']],
  ['one that moved no points', {...PLAYED, hours: -9, decided: 8, unranked: true}, ['Rakiplerini değerlendir']],
  ['a result of last night', {...PLAYED, hours: -16, decided: 14}, ['Maçını paylaş, +3 puan']],
  ['a result whose points they have asked for', {...PLAYED, hours: -16, decided: 14, asked: true}, []],
  ['a result that came late', {...PLAYED, hours: -24 * 8, decided: 2}, []],
  ['this morning’s listing', {created_at: hoursAgo(8)}, ['Ayşe Ak semtinde maç arıyor']],
  ['a listing of another day', {created_at: hoursAgo(30)}, []],
  ['a listing whose hour is past', {created_at: hoursAgo(8), hours: -1}, []],
])(
  'after an outage members hear once what still matters about %s',
  (_, {decided, unranked = false, asked, settled, ...wanted}, expected) =>
    asMember('schema', async db => {
      const post = await addListing(db, AYSE, wanted);
      if (decided) {
        // Keeps the score open until tomorrow, so that a result can be entered even for the match
        // of eight days ago.
        await db.query("update match_posts set score_until = now() + interval '1 day'");
        await db.as(AYSE);
        await db.query("select submit_match_result($1, 'A', '6-4')", [post]);
        await db.as('schema');
        await db.query('update match_results set confirmed_at = $1', [hoursAgo(decided)]);
        await db.query('update private.match_players set counted_at = $1, ranked = $2', [hoursAgo(decided), !unranked]);
      }
      if (asked) await insert(db, 'share_rewards', {user_id: BORA, post_id: post});
      if (settled) await db.query("select private.tell(selected_ids, 'match_roster', post) from match_posts post");
      // Remembers the last notification of the setup, 0 if there is none, so that only what the
      // jobs send is compared.
      const [{last}] = await db.query('select coalesce(max(id), 0) as last from notifications');
      for (let run = 0; run < 2; run++) {
        await db.query('select private.announce_listings(), private.remind_players()');
        // Flipping ranked changes the wording a rating prompt would get. A second run that
        // recognised its earlier notice by the title would send another one.
        await db.query('update private.match_players set ranked = not ranked'); // the operators have revised the result
      }
      expect(await db.query('select title from notifications where user_id = $1 and id > $2', [BORA, last])).toEqual(
        expected.map(title => ({title})),
      );
    }),
);

test('points for sharing a match go with it, also with one beyond the limit for pairs', () =>
  asMember('schema', async db => {
    for (let match = 0; match < 4; match++) await play(db, [AYSE, BORA]);
    const before = await pointsOf(db, AYSE);
    // The argument is evaluated first, so the fifth match is played before the request and leaves
    // AYSE as the role that makes it. That match exceeds the limit for the pair and moves no
    // points, so the approval adds exactly 3.
    await db.query('select request_share_reward($1)', [await play(db, [AYSE, BORA])]);
    await db.as(OPERATOR);
    await db.query('select admin_decide_share_reward(id, true) from share_rewards');
    expect(await pointsOf(db, AYSE)).toEqual([(before[0] as number) + 3]);
    // unranked_ids singles out a result that did not count for its players. Voiding it must take
    // back the 3 share points, although there are no match points to return.
    await db.query("select admin_revise_result(id, 'void') from match_results where unranked_ids is not null");
    expect(await pointsOf(db, AYSE)).toEqual(before);
  }));

test('a shared result earns three points once an operator agrees, for ten matches a month', () =>
  asMember('schema', async db => {
    const posts = [await play(db, [AYSE, BORA]), await play(db, [AYSE, CAN])];
    const [ask, decide] = [
      'select * from request_share_reward($1, $2)',
      'select admin_decide_share_reward(id, $1) from share_rewards',
    ];
    await db.as(DENIZ);
    expect(await db.refusal(ask, [posts[0], null])).toMatch('kendi oynadığın');
    await db.as(AYSE);
    expect(await db.query(ask, [posts[0], ' '])).toEqual([{used: 1, limit: 10}]);
    expect(await db.refusal(ask, [posts[0], null])).toMatch('zaten puan istedin');
    // The function is called once per row the caller can see. AYSE sees her own request, so the
    // call happens and is refused; with no visible row the query would simply return nothing.
    expect(await db.refusal(decide, [true])).toMatch('yöneticilere açık');
    await db.as('schema');
    // Nine requests without a match bring the month to ten together with the real one, so a
    // request for the second match is refused.
    await db.query('insert into share_rewards (user_id) select $1 from generate_series(2, 10)', [AYSE]);
    await db.as(AYSE);
    expect(await db.refusal(ask, [posts[1], null])).toMatch('10 paylaşım');
    // Last month's requests that are approved now are this month's rewards
    await db.as('schema');
    await db.query("update share_rewards set status = 'approved', decided_at = now() where post_id is null");
    // Adds a tenth approved reward to the nine above, so the limit also stops the operator from
    // approving the request that is still open.
    await db.query('insert into share_rewards (user_id, status, decided_at) values ($1, $2, now())', [
      AYSE,
      'approved',
    ]);
    await db.as(OPERATOR);
    expect(await db.refusal(`${decide} where post_id is not null`, [true])).toMatch('10 paylaşım');
    await db.as('schema');
    // Removes the fillers so the real request can be approved. It brings 3 points once, and a
    // second decision on it is refused.
    await db.query('delete from share_rewards where post_id is null');
    const before = await pointsOf(db, AYSE);
    await db.as(OPERATOR);
    await db.query(decide, [true]);
    expect(await db.refusal(decide, [true])).toMatch('zaten karar');
    expect(await pointsOf(db, AYSE)).toEqual([(before[0] as number) + 3]);
  }));
