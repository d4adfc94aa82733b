import type pg from 'pg';
import {projectElo} from '../../src/matches/projectElo.ts';
import {type Measure, median, TENFOLD, tenfold} from './tools/measure.ts';
import {asMember, onOwnServer} from './tools/ownServer.ts';

const RESULTS_PER_MEMBER = 4;

/** What a league of so many members waits for, in milliseconds. */
const measureLeague = (members: number): Promise<Record<string, number>> =>
  onOwnServer(async database => {
    await fill(database, members);
    return measureReads(database, members);
  });

let league: Promise<Record<string, number>[]> | undefined;

const leagueMeasure = (name: string): Measure => ({
  name,
  goal: TENFOLD,
  async run() {
    league ??= measureLeague(5_000).then(async few => [few, await measureLeague(50_000)]);
    const [few, many] = (await league).map(times => times[name] ?? Number.NaN);
    return tenfold(few ?? Number.NaN, many ?? Number.NaN);
  },
});

const REPORT = "The operators' report";
const COUNTS = "The operators' ten figures";

/** For operators time counts, not how it grows. */
const operatorMeasure = (name: string): Measure => ({
  name: `${name} at 50,000 members and 200,000 results`,
  goal: 'under 300 ms',
  async run() {
    league ??= measureLeague(5_000).then(async few => [few, await measureLeague(50_000)]);
    const time = (await league)[1]?.[name] ?? Number.NaN;
    return {result: `${time.toFixed(0)} ms`, reached: time < 300};
  },
});

export default [
  operatorMeasure(REPORT),
  operatorMeasure(COUNTS),
  leagueMeasure("A player's statistics"),
  leagueMeasure('The record between two players'),
  leagueMeasure('Opening the match context'),
  leagueMeasure("The week's movement"),
  leagueMeasure('A score of four players, with points, badges and notifications'),
  {
    name: 'Projecting 1,000 players in the app',
    goal: 'under 2 ms',
    async run() {
      const points = Array.from({length: 1000}, (_, index) => 500 + index);
      const time = await medianTime(50, async () => points.map(own => projectElo(own, [], [1000])));
      return {result: `${time.toFixed(2)} ms`, reached: time < 2};
    },
  },
] satisfies Measure[];

async function measureReads(database: pg.Client, members: number): Promise<Record<string, number>> {
  const as = (member: string, work: () => Promise<unknown>) => asMember(database, member, work);
  const read = (...queries: ((me: string) => string)[]) =>
    medianTime(30, run => {
      const me = member((run * 997) % members);
      return as(me, async () => {
        for (const query of queries) await database.query(query(me));
      });
    });
  const mine = (me: string) =>
    ['reporter_id', 'opponent_id', 'partner_id', 'opponent2_id'].map(column => `${column} = '${me}'`).join(' or ');
  const listing =
    'select p.*, to_jsonb(owner) as owner from match_posts p join profiles owner on owner.id = owner_id where';
  const open = "status = 'open' and expires_at > now() order by expires_at limit 200";

  const played = await database.query<{id: string; owner_id: string}>(
    "select id, owner_id from match_posts where status = 'open' and expires_at < now() limit 100",
  );
  await database.query('insert into app_admins (user_id) values ($1)', [member(1)]);
  const asOperator = (query: string) => medianTime(5, () => as(member(1), () => database.query(query)));
  return {
    [REPORT]: await asOperator('select admin_stats()'),
    [COUNTS]: await asOperator(`select (select count(*) from profiles),
      (select count(*) from profiles where created_at >= now() - interval '7 days'),
      (select count(*) from match_results where status = 'confirmed'),
      (select count(*) from match_posts where roster_confirmed_at is not null),
      (select count(*) from match_results where status = 'disputed'),
      (select count(*) from reports where status = 'open'),
      (select count(*) from profiles where banned_until > now()),
      (select count(*) from support_chat where not from_admin and read_at is null),
      (select count(*) from news_items), (select count(*) from app_admins)`),
    "A player's statistics": await read(
      me =>
        `select * from match_results where status = 'confirmed' and (${mine(me)}) order by confirmed_at desc limit 300`,
    ),
    'The record between two players': await read(
      me => `select * from head_to_head('${member(1 + Number(me.slice(-6)))}')`,
    ),
    'Opening the match context': await read(
      () => `${listing} ${open}`,
      me => `${listing} owner_id = '${me}' order by p.created_at desc limit 50`,
      me => `${listing} selected_ids @> array['${me}'::uuid] order by expires_at desc limit 50`,
      me => `select * from match_results where ${mine(me)} order by created_at desc limit 200`,
      () =>
        `select v.*, to_jsonb(voter) from match_votes v join profiles voter on voter.id = voter_id where post_id in (select id from match_posts where ${open})`,
    ),
    "The week's movement": await read(
      () =>
        "select user_id, points_before, points_after, created_at from rating_history where created_at >= now() - interval '7 days' order by created_at, id limit 5000",
    ),
    'A score of four players, with points, badges and notifications': await medianTime(played.rows.length, run => {
      const {id, owner_id} = played.rows[run] as {id: string; owner_id: string};
      return as(owner_id, () => database.query("select submit_match_result($1, 'A', '6-4 6-4')", [id]));
    }),
  };
}

async function medianTime(runs: number, work: (run: number) => Promise<unknown>): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < runs; run++) {
    const start = performance.now();
    await work(run);
    times.push(performance.now() - start);
  }
  return median(times);
}

const member = (number: number) => `20000000-0000-4000-8000-${String(number).padStart(12, '0')}`;

/** Writes members and played matches in bulk, past the rules that would take hours one by one. */
async function fill(database: pg.Client, members: number) {
  const results = members * RESULTS_PER_MEMBER;
  await database.query(`
    create function pg_temp.member(number bigint) returns uuid language sql immutable as $$
      select ('20000000-0000-4000-8000-' || lpad((abs(number) % ${members})::text, 12, '0'))::uuid $$;
    set session_replication_role = replica; -- no triggers

    insert into auth.users (id, email) select pg_temp.member(n), n || '@example.com' from generate_series(1, ${members}) n;
    insert into profiles (id, full_name, username, city, district, points, wins, rated_matches, avatar_url, created_at)
    select pg_temp.member(n), 'Oyuncu ' || n, 'u' || lpad(n::text, 6, '0'), 'İstanbul', 'Semt ' || n % 40,
      500 + n * 7919 % 1300, n % 30, 1 + n % 30, 'https://x/' || n, now() - interval '200 days'
    from generate_series(1, ${members}) n;

    -- two months of doubles, 300 open listings and 100 matches that wait for a score
    insert into match_posts (owner_id, format, city, district, venue, match_date, match_time, expires_at, score_until, status, selected_ids, roster_confirmed_at, created_at)
    select pg_temp.member(n * 7919), 'Çiftler', 'İstanbul', 'Semt ' || n % 40, 'Kort ' || n % 100, '01.12.2026', '18:00', starts, starts + interval '3 days',
      case when n > 400 then 'completed' else 'open' end,
      case when n > 300 then array[pg_temp.member(n * 7919 + 1), pg_temp.member(n * 7919 + 2), pg_temp.member(n * 7919 + 3)] end,
      case when n > 300 then starts - interval '1 day' end, starts - interval '2 days'
    from generate_series(1, ${results + 400}) n, lateral (select case
      when n <= 300 then now() + n * interval '1 hour' when n <= 400 then now() - interval '3 hours'
      else now() - interval '4 hours' - n * interval '60 days' / ${results} end as starts) moment;
    insert into match_votes (post_id, voter_id, vote, side)
    select id, player, 'join', case seat when 1 then 'A' else 'B' end from match_posts, unnest(selected_ids) with ordinality roster (player, seat);
    insert into match_results (post_id, reporter_id, partner_id, opponent_id, opponent2_id, format, winner_id, score, status, created_at, confirmed_at, played_at)
    select id, owner_id, selected_ids[1], selected_ids[2], selected_ids[3], format, owner_id, '6-4 6-4', 'confirmed', expires_at, expires_at, expires_at
    from match_posts where status = 'completed';
    insert into private.match_players (match_id, player_id, side, outcome, ranked, change, played_at)
    select id, player, side, case side when 'A' then 'won' else 'lost' end, true, case side when 'A' then 30 else -30 end, played_at
    from match_results, lateral (values (reporter_id, 'A'), (partner_id, 'A'), (opponent_id, 'B'), (opponent2_id, 'B')) court (player, side);
    insert into rating_history (user_id, points_before, points_after, created_at)
    select player_id, 1000, 1000 + change, played_at from private.match_players order by played_at;

    set session_replication_role = origin;`);
  await database.query('vacuum analyze');
}
