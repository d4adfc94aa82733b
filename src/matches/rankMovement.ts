import type {Database} from '@/backend/schema';
import type {RankingEntry} from './compareRanking';

type Row = Database['public']['Tables']['rating_history']['Row'];
/** One change of a member's points. */
export type RatingHistoryEntry = Pick<Row, 'user_id' | 'points_before' | 'points_after' | 'created_at'>;

/** By member id. */
export type WeekAgoPoints = ReadonlyMap<string, number>;

/** Places gained (or lost, below 0) by member id; half a place when only the points moved. */
export type RankChanges = ReadonlyMap<string, number>;

/** The points before each member's first change; the changes come oldest first. */
export function weekAgoPoints(changes: RatingHistoryEntry[]): WeekAgoPoints {
  const points = new Map<string, number>();
  for (const {user_id, points_before} of changes) if (!points.has(user_id)) points.set(user_id, points_before);
  return points;
}

export function rankChanges(players: RankingEntry[], weekAgo: WeekAgoPoints): RankChanges {
  const changes = new Map<string, number>();
  if (!weekAgo.size) return changes;
  const placeNow = placesOver(players.map(({points}) => points));
  const placeThen = placesOver(players.map(({id, points}) => weekAgo.get(id) ?? points));
  for (const {id, points} of players) {
    const before = weekAgo.get(id);
    if (before === undefined) continue;
    const change = placeThen(before) - placeNow(points) || Math.sign(points - before) / 2;
    if (change) changes.set(id, change);
  }
  return changes;
}

/** Members with equal points share a place, and the next one comes after all of them: 1, 2, 2, 4. */
export function placesOver(points: number[]): (value: number) => number {
  const sorted = [...points].sort((a, b) => b - a);
  return value => {
    let [from, to] = [0, sorted.length];
    while (from < to) {
      const middle = (from + to) >> 1;
      if ((sorted[middle] as number) > value) from = middle + 1;
      else to = middle;
    }
    return from + 1;
  };
}
