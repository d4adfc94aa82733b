import type {Database} from '@/backend/schema';

/** What a match did to a member's points: once when it counted, and again each time that somebody decided otherwise. */
export type Move = Pick<
  Database['public']['Tables']['rating_history']['Row'],
  'match_id' | 'points_before' | 'points_after' | 'created_at'
>;

export interface RatingPoint {
  points: number;
  at: string;
}

/** As many matches as the curve shows. */
export const MATCHES = 30;

export interface RatingCurve {
  /** Before the first match, after each of them as it was decided in the end, and today where something else moved them. */
  points: RatingPoint[];
  matches: number;
}

/** `moves` begins with the oldest. */
export function curveOf(moves: Move[], today: number): RatingCurve {
  const matches: {id: string; at: string; before: number; after: number; counts: boolean}[] = [];
  for (const {match_id: id, points_before: before, points_after: after, created_at: at} of moves) {
    const place = matches.findIndex(match => match.id === id);
    const [known, ...later] = place < 0 ? [] : matches.slice(place);
    if (!known) {
      matches.push({id, at, before, after, counts: true});
      continue;
    }
    known.counts = !known.counts; // taken back, then perhaps counted anew
    known.after += after - before;
    for (const match of later) {
      match.before += after - before;
      match.after += after - before;
    }
  }
  const shown = matches.filter(({counts}) => counts).slice(-MATCHES);
  const [first, last] = [shown[0], shown.at(-1)];
  if (!first || !last) return {points: [], matches: 0};
  const points = [{points: first.before, at: first.at}, ...shown.map(({after, at}) => ({points: after, at}))];
  if (last.after !== today) points.push({points: today, at: new Date().toISOString()});
  return {points, matches: shown.length};
}
