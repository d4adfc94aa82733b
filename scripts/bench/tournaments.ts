import type pg from 'pg';
import {type Measure, median} from './tools/measure.ts';
import {asMember, onOwnServer} from './tools/ownServer.ts';

const ENTRIES = 64;
const RUNS = 15;
const OPERATOR = '00000000-0000-4000-8000-00000000000f';

/** What members and operators wait for in tournaments of 64 players, in milliseconds. */
const measureTournaments = () =>
  onOwnServer(async database => {
    const cups = await fill(database);
    const time = async (member: string, sql: string, values: unknown[]) => {
      const start = performance.now();
      await asMember(database, member, () => database.query(sql, values));
      return performance.now() - start;
    };

    const draws: number[] = [];
    for (const cup of cups) draws.push(await time(OPERATOR, 'select admin_start_draw($1)', [cup]));
    await database.query("update tournaments set draw_started_at = now() - interval '1 day'");
    const {rows: matches} = await database.query(
      `select m.id, player_id from tournament_matches m join tournament_entries e on e.id = entry_a
       where round = 1 order by m.slot, m.tournament_id limit $1`,
      [10 * RUNS],
    );
    const results: number[] = [];
    const submit = "select submit_tournament_result($1, 'A', '6-4 6-4')";
    for (const {id, player_id} of matches) results.push(await time(player_id, submit, [id]));
    const polls: number[] = [];
    for (let poll = 0; poll < 200; poll++)
      polls.push(await time(OPERATOR, 'select * from tournaments where id = $1', [cups[poll % RUNS]]));
    return {draw: median(draws), result: median(results), poll: median(polls)};
  });

let measured: Promise<Record<string, number>> | undefined;
const measure = (name: string, what: string, limit: number): Measure => ({
  name,
  goal: `under ${limit} ms`,
  async run() {
    measured ??= measureTournaments();
    const time = (await measured)[what] ?? Number.NaN;
    return {result: `${time.toFixed(1)} ms`, reached: time < limit};
  },
});

export default [
  measure('The draw of 64 players', 'draw', 50),
  measure('A tournament result that moves the tree', 'result', 50),
  measure('A look at whether the live draw has begun', 'poll', 2),
] satisfies Measure[];

/** As many tournaments as there are runs, each with the same players. Answers their ids. */
async function fill(database: pg.Client): Promise<string[]> {
  await database.query(
    `insert into auth.users (id, email, email_confirmed_at) select ('20000000-0000-4000-8000-' || lpad(n::text, 12, '0'))::uuid, n || '@example.com', now()
     from generate_series(1, ${ENTRIES}) n`,
  );
  const {rows} = await database.query(
    `insert into tournaments (title, format, kind, capacity, reg_deadline)
     select 'Kupa ' || n, 'knockout', 'Tekler', ${ENTRIES}, now() + interval '1 day' from generate_series(1, ${RUNS}) n returning id`,
  );
  await database.query(
    `insert into tournament_entries (tournament_id, player_id, status)
     select t.id, player.id, 'confirmed' from tournaments t, profiles player where player.id::text like '2%'`,
  );
  await database.query('vacuum analyze');
  return rows.map(({id}) => id);
}
