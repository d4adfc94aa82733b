import type {MemberDatabase} from './asMember';

interface Wanted {
  /** When it starts, in hours from now; a match that was played has a negative number. */
  hours?: number;
  /** Players besides the owner, in the order of the court: partner first. With them the roster is settled. */
  roster?: string[];
  [column: string]: unknown;
}

/** Enters a match's result: the match, the side that won and the score. */
export const SUBMIT = 'select submit_match_result($1, $2, $3)';

const ISTANBUL = {timeZone: 'Europe/Istanbul'};

/** The columns that carry a match's start. */
export function startingIn(hours: number) {
  const start = new Date(Date.now() + hours * 3_600_000);
  return {
    match_date: start.toLocaleDateString('tr-TR', {...ISTANBUL, day: '2-digit', month: '2-digit', year: 'numeric'}),
    match_time: start.toLocaleTimeString('tr-TR', {...ISTANBUL, hour: '2-digit', minute: '2-digit'}),
  };
}

/** Inserts a row with the rights of whoever `db` stands for, and answers it. */
export async function insert(db: MemberDatabase, table: string, row: Record<string, unknown>) {
  const columns = Object.keys(row);
  const places = columns.map((_, index) => `$${index + 1}`);
  const [added] = await db.query(
    `insert into ${table} (${columns.join(', ')}) values (${places.join(', ')}) returning *`,
    Object.values(row),
  );
  return added;
}

/** Writes a listing with the schema's rights, past or settled as the test needs it. Answers its id; `db` stays the schema. */
export async function addListing(db: MemberDatabase, owner: string, wanted: Wanted = {}): Promise<string> {
  const {hours = 48, roster, ...columns} = wanted;
  await db.as('schema');
  await db.query("update profiles set avatar_url = 'https://localhost/photo.jpg'"); // nobody joins without one
  const {id, format} = await insert(db, 'match_posts', {
    owner_id: owner,
    format: roster && roster.length > 1 ? 'Çiftler' : 'Tekler',
    city: 'İstanbul',
    district: 'Kadıköy',
    venue: 'Moda Kortları',
    ...startingIn(hours),
    ...(roster && {selected_ids: roster, roster_confirmed_at: new Date()}),
    ...columns,
  });
  for (const [place, player] of (roster ?? []).entries()) {
    const side = format !== 'Tekler' && place === 0 ? 'A' : 'B';
    await insert(db, 'match_votes', {post_id: id, voter_id: player, vote: 'join', side});
  }
  return id;
}

/** The points of these members, in this order. */
export async function pointsOf(db: MemberDatabase, ...members: string[]): Promise<number[]> {
  const rows = await db.query('select id, points from profiles where id = any ($1)', [members]);
  return members.map(member => rows.find(row => row.id === member).points);
}
