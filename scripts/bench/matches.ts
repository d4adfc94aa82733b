import type pg from 'pg';
import {projectElo} from '../../src/matches/projectElo.ts';
import {addLeague, member} from './tools/addLeague.ts';
import {type Measure, median, TENFOLD, tenfold} from './tools/measure.ts';
import {asMember, onOwnServer} from './tools/ownServer.ts';

/** What a league of so many members waits for, in milliseconds. */
const measureLeague = (members: number): Promise<Record<string, number>> =>
  onOwnServer(async database => {
    await addLeague(database, members);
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

const JOBS = 'The slowest scheduled job';
const REPORT = "The operators' report";
const COUNTS = "The operators' ten figures";

/** For operators and in the background time counts, not how it grows. */
const timeMeasure = (name: string, limit: number): Measure => ({
  name: `${name} at 50,000 members and 200,000 results`,
  goal: `under ${limit.toLocaleString('en')} ms`,
  async run() {
    league ??= measureLeague(5_000).then(async few => [few, await measureLeague(50_000)]);
    const time = (await league)[1]?.[name] ?? Number.NaN;
    return {result: `${time.toFixed(0)} ms`, reached: time < limit};
  },
});

export default [
  timeMeasure(REPORT, 300),
  timeMeasure(COUNTS, 300),
  timeMeasure(JOBS, 10_000),
  leagueMeasure("A player's statistics"),
  leagueMeasure('The record between two players'),
  leagueMeasure('Opening the match context'),
  leagueMeasure('The matches of the board'),
  leagueMeasure("The week's movement"),
  leagueMeasure('Writing a message and a post'),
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
  const withOwner = (list: string) =>
    `select p.*, to_jsonb(owner) as owner from ${list}() p join profiles owner on owner.id = owner_id`;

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
      () => withOwner('open_listings'),
      () => withOwner('my_listings'),
      me => `select * from match_results where ${mine(me)} order by created_at desc limit 200`,
      () =>
        'select v.*, to_jsonb(voter) from match_votes v join profiles voter on voter.id = voter_id where post_id in (select id from open_listings())',
    ),
    'The matches of the board': await read(
      () => withOwner('board_listings'),
      () => 'select * from board_tournament_matches()',
    ),
    "The week's movement": await read(
      () =>
        "select user_id, points_before, points_after, created_at from rating_history where created_at >= now() - interval '7 days' order by created_at, id limit 5000",
    ),
    'Writing a message and a post': await read(
      me =>
        `insert into messages (recipient_id, body) values ('${member(1 + Number(me.slice(-6)))}', 'Yarın oynayalım mı?')`,
      me => `insert into feed_posts (author_id, body) values ('${me}', 'Bugün harika bir maçtı.')`,
    ),
    'A score of four players, with points, badges and notifications': await medianTime(played.rows.length, run => {
      const {id, owner_id} = played.rows[run] as {id: string; owner_id: string};
      return as(owner_id, () => database.query("select submit_match_result($1, 'A', '6-4 6-4')", [id]));
    }),
    [JOBS]: await slowestJob(database), // last, since it changes the data
  };
}

async function slowestJob(database: pg.Client): Promise<number> {
  const {rows} = await database.query<{command: string}>('select command from cron.job');
  const times: number[] = [];
  for (const {command} of rows) times.push(await medianTime(1, () => database.query(command)));
  return Math.max(...times);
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
