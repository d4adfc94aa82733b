import type {Player} from '@/matches/players';
import type {RankChanges} from '@/matches/rankMovement';

/** A member who moved within the last seven days: by this many places, or by half a one when only the points did. */
export interface Mover {
  player: Player;
  change: number;
}

const MOST = 8;

/** Those who moved most, the larger first and then in the order of the ranking. */
export const moversOf = (ranking: Player[], changes: RankChanges): Mover[] =>
  ranking
    .map(player => ({player, change: changes.get(player.id) ?? 0}))
    .filter(({change}) => change !== 0)
    .sort((a, b) => Math.abs(b.change) - Math.abs(a.change))
    .slice(0, MOST);

/** "Mehmet Ali Y." */
export function shortName(name: string | null): string {
  const words = (name ?? '').trim().split(/\s+/);
  const last = words.length > 1 ? words.pop() : undefined;
  return last ? `${words.join(' ')} ${[...last][0]}.` : words.join(' ');
}
