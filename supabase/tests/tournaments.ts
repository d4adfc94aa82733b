import type {MemberDatabase} from './asMember';
import {OPERATOR} from './members';

/** What the operators' form sends, with these answers changed. */
export const settings = (answers: Record<string, unknown> = {}) => ({
  title: 'Moda Kupası',
  description: '',
  format: 'knockout',
  kind: 'Tekler',
  capacity: 8,
  fee: 0,
  fee_note: '',
  prize: '',
  venue: '',
  city: '',
  district: '',
  min_points: null,
  max_points: null,
  min_age: null,
  max_age: null,
  gender: null,
  reg_deadline: new Date(Date.now() + 86_400_000).toISOString(),
  draw_at: null,
  round_days: 7,
  image_url: '',
  ...answers,
});

/** Opens a tournament as the operator, who stays the one who asks. Answers its id. */
export async function openTournament(db: MemberDatabase, answers: Record<string, unknown> = {}): Promise<string> {
  await db.as(OPERATOR);
  const [{id}] = await db.query('select (admin_save_tournament($1)).id', [settings(answers)]);
  return id;
}

/** Draws the confirmed entries and lets the reveal be over. */
export async function draw(db: MemberDatabase, tournament: string) {
  await db.as(OPERATOR);
  await db.query('select admin_start_draw($1)', [tournament]);
  await db.as('schema');
  await db.query("update tournaments set draw_started_at = now() - interval '1 day' where id = $1", [tournament]);
}
