import {asMember, type MemberDatabase} from './asMember';
import {dice} from './dice';
import {OPERATOR} from './members';
import {draw, openTournament} from './tournaments';

interface Entry {
  id: string;
  player_id: string;
  partner_id: string | null;
  seed: number | null;
  group_no: number | null;
  slot: number | null;
}
interface Match {
  id: string;
  stage: 'group' | 'ko';
  group_no: number | null;
  round: number;
  slot: number;
  entry_a: string | null;
  entry_b: string | null;
  winner_entry: string | null;
  status: string;
  changes: Record<string, number> | null;
  by_operator: boolean;
}

const playerId = (number: number) => `30000000-0000-4000-8000-${String(number).padStart(12, '0')}`;

/** Members without end; each has been in the app since they were entered. */
async function addPlayers(db: MemberDatabase, count: number) {
  await db.as('schema');
  await db.query(
    `insert into auth.users (id, email, email_confirmed_at) select ('30000000-0000-4000-8000-' || lpad(n::text, 12, '0'))::uuid, n || '@example.com', now()
     from generate_series(1, $1::integer) n`,
    [count],
  );
  await db.query("update profiles set points = 900 + abs(hashtext(id::text)) % 400 where id::text like '3%'");
  await db.query("insert into presence select id, now() + interval '1 day' from profiles where id::text like '3%'");
}

/** Everything of a tournament, after checking what must always hold. */
async function look(db: MemberDatabase, tournament: string) {
  await db.as('schema');
  const [row] = await db.query('select * from tournaments where id = $1', [tournament]);
  const entries: Entry[] = await db.query(
    "select * from tournament_entries where tournament_id = $1 and status = 'confirmed'",
    [tournament],
  );
  const matches: Match[] = await db.query(
    'select * from tournament_matches where tournament_id = $1 order by round, slot',
    [tournament],
  );
  const standings = await db.query('select * from tournament_standings($1)', [tournament]);

  // Every point comes from a match or a title.
  expect(
    await db.query(
      `select id, member.points, expected from profiles member, lateral (
         select 900 + abs(hashtext(member.id::text)) % 400
           + coalesce((select sum((changes ->> member.id::text)::integer) from tournament_matches), 0)
           + coalesce((select sum(points) from achievements where user_id = member.id), 0) as expected) reckoned
       where id::text like '3%' and member.points <> expected`,
    ),
  ).toEqual([]);

  // Each match counts, however many the same partners have played.
  expect(await db.query('select match_id from private.match_records where not ranked')).toEqual([]);

  // The tree: whole, and each side is the winner of the match before it.
  const tree = matches.filter(({stage}) => stage === 'ko');
  const at = (round: number, slot: number) => tree.find(match => match.round === round && match.slot === slot);
  const settled = (match?: Match) => (match && match.status !== 'disputed' ? match.winner_entry : null);
  expect(tree).toHaveLength(Math.max(0, (row.bracket_size ?? 1) - 1));
  for (const match of tree.filter(({round}) => round > 1)) {
    expect(match.entry_a).toBe(settled(at(match.round - 1, 2 * match.slot)));
    expect(match.entry_b).toBe(settled(at(match.round - 1, 2 * match.slot + 1)));
  }
  const final = tree.at(-1);
  if (row.format !== 'league') expect(row.champion_entry).toBe(settled(final));
  expect(row.status === 'finished').toBe(row.champion_entry !== null);
  expect(await db.query('select id from achievements where tournament_id = $1', [tournament])).toHaveLength(
    row.champion_entry ? (row.kind === 'Çiftler' ? 2 : 1) : 0,
  );

  // The tables: what one won, another lost.
  const sum = (field: string) => standings.reduce((total, line) => total + line[field], 0);
  expect(sum('wins')).toBe(sum('losses'));
  expect([sum('set_diff'), sum('game_diff')]).toEqual([0, 0]);
  return {row, entries, matches, standings, tree};
}

const inUpperHalf = ({slot}: Entry, treeSize: number) => (slot ?? 0) < treeSize / 2;

const SCORES = ['6-4 6-3', '6-2 3-6 10-7', '7-5 6-4', '6-1 6-0', '7-6 4-6 7-5', '6-4 2-1'];
const turned = (score: string) => score.replace(/(\d+)-(\d+)/g, '$2-$1');

test.each([
  ['knockout', 'Tekler', 2],
  ['knockout', 'Çiftler', 3],
  ['knockout', 'Tekler', 5],
  ['knockout', 'Çiftler', 8],
  ['knockout', 'Tekler', 33],
  ['knockout', 'Çiftler', 64],
  ['groups', 'Çiftler', 3],
  ['groups', 'Tekler', 5],
  ['groups', 'Çiftler', 7],
  ['groups', 'Tekler', 11],
  ['groups', 'Tekler', 37],
  ['league', 'Çiftler', 3],
  ['league', 'Tekler', 8],
  ['league', 'Çiftler', 11],
])('a whole tournament: %s, %s, %i entries', (format, kind, size) =>
  asMember('schema', async db => {
    const roll = dice(size * 31 + format.length);
    const pairs = kind === 'Çiftler';
    await addPlayers(db, 2 * size + 2);
    const tournament = await openTournament(db, {format, kind, capacity: size});
    for (let number = 0; number <= size; number++)
      await db.query('select admin_add_tournament_entry($1, $2, $3)', [
        tournament,
        playerId(2 * number + 1),
        pairs ? playerId(2 * number + 2) : null,
      ]);
    await db.as(playerId(1)); // leaves the place to the one who waits
    await db.query('select leave_tournament($1)', [tournament]);
    await draw(db, tournament);

    const drawn = await look(db, tournament);
    expect(drawn.row.draw_reveal.map(({entry}: {entry: string}) => entry).sort()).toEqual(
      drawn.entries.map(({id}) => id).sort(),
    );
    if (format === 'knockout') {
      const first = drawn.tree.filter(({round}) => round === 1);
      expect(
        first
          .flatMap(({entry_a, entry_b}) => [entry_a, entry_b])
          .filter(Boolean)
          .sort(),
      ).toEqual(drawn.entries.map(({id}) => id).sort());
      const seeds = drawn.entries.filter(({seed}) => seed === 1 || seed === 2);
      expect(new Set(seeds.map(entry => inUpperHalf(entry, drawn.row.bracket_size))).size).toBe(seeds.length);
    } else {
      const groups = new Map<unknown, number>();
      for (const {group_no} of drawn.entries) groups.set(group_no, (groups.get(group_no) ?? 0) + 1);
      for (const length of groups.values()) {
        if (format === 'groups') expect([3, 4, 5]).toContain(length);
        else expect(length).toBe(size);
      }
      const meetings = [...groups.values()].reduce((total, length) => total + (length * (length - 1)) / 2, 0);
      expect(drawn.matches).toHaveLength(meetings);
    }

    /** Plays whatever can be played, with now and then a walkover, an objection or a decision that is turned. */
    const play = async () => {
      for (;;) {
        const {matches, entries} = await look(db, tournament);
        const open = matches.filter(({status, entry_a, entry_b}) => status === 'pending' && entry_a && entry_b);
        const match = open[roll(open.length)];
        if (!match || (match.stage === 'group' && open.length === 1)) return; // one is never played
        const playersOf = (id: string | null) => {
          const entry = entries.find(known => known.id === id);
          return [entry?.player_id, entry?.partner_id].filter(Boolean) as string[];
        };
        const score = SCORES[roll(SCORES.length)] as string;
        const draws = match.stage === 'group' && roll(6) === 0;
        const winner = draws ? 'D' : roll(2) ? 'A' : 'B';
        const played = draws ? '6-4 4-6' : winner === 'A' ? score : turned(score);
        const [mine, theirs] = [playersOf(match.entry_a), playersOf(match.entry_b)];
        if (roll(9) === 0) {
          await db.as(OPERATOR);
          await db.query('select admin_tournament_result($1, $2)', [match.id, roll(2) ? 'WA' : 'WB']);
          continue;
        }
        await db.as(mine[0] as string);
        await db.query('select submit_tournament_result($1, $2, $3)', [match.id, winner, played]);
        if (roll(4) === 0) {
          await look(db, tournament);
          if (roll(3)) {
            await db.as(theirs.at(-1) as string);
            await db.query("select object_tournament_result($1, 'Skor yanlış')", [match.id]);
            const disputed = await look(db, tournament);
            expect(disputed.matches.find(({id}) => id === match.id)).toMatchObject({status: 'disputed', changes: null});
          }
          await db.as(OPERATOR);
          const decision = draws ? 'A' : winner === 'A' ? 'B' : 'A';
          await db.query('select admin_tournament_result($1, $2, $3)', [
            match.id,
            decision,
            draws ? score : turned(played),
          ]);
        }
      }
    };
    /** Whoever leads a league is its champion, and the first two of each group stand in different halves of the tree. */
    const checkTables = async () => {
      const state = await look(db, tournament);
      const {row, entries, matches, standings, tree} = state;
      expect(matches.filter(({stage, status}) => stage === 'group' && status === 'void')).toHaveLength(1);
      if (format === 'league') expect(row.champion_entry).toBe(standings[0].entry_id);
      else {
        const qualified = standings.filter(({rank}) => rank <= 2).map(({entry_id}) => entry_id);
        const upper = entries.filter(entry => entry.slot !== null && inUpperHalf(entry, row.bracket_size));
        expect(new Set(upper.map(({group_no}) => group_no)).size).toBe(qualified.length / 2); // of each group one
        const first = tree.filter(({round}) => round === 1);
        expect(
          first
            .flatMap(({entry_a, entry_b}) => [entry_a, entry_b])
            .filter(Boolean)
            .sort(),
        ).toEqual(qualified.sort());
      }
      return state;
    };
    await play();
    if (format !== 'knockout') {
      await db.as(OPERATOR);
      await db.query('select admin_close_groups($1)', [tournament]);
      const closed = await checkTables();
      // Objections after the close, two at once: what follows the tables waits until the last of them is decided.
      const doubted = closed.matches
        .filter(({stage, status, by_operator}) => stage === 'group' && status === 'played' && !by_operator)
        .slice(0, 2);
      for (const match of doubted) {
        await db.as(closed.entries.find(({id}) => id === match.entry_b)?.player_id as string); // side A entered the score
        await db.query("select object_tournament_result($1, 'Skor yanlış')", [match.id]);
      }
      for (const match of doubted) {
        expect((await look(db, tournament)).row.champion_entry).toBeNull();
        await db.as(OPERATOR);
        await db.query("select admin_tournament_result($1, 'B', '1-6 2-6')", [match.id]);
      }
      await checkTables();
      await play();
    }
    expect((await look(db, tournament)).row.status).toBe('finished');
  }),
);
