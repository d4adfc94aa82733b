import type {Player} from '@/matches/players';

/** The other members, in ranking order, whose name or username holds the text. */
export function searchMembers(players: Player[], text: string): Player[] {
  const sought = text.trim().toLocaleLowerCase('tr');
  if (!sought) return [];
  const username = sought.replace('@', '');
  return players.filter(
    player =>
      !player.isMe &&
      (player.name?.toLocaleLowerCase('tr').includes(sought) || (player.username ?? '').includes(username)),
  );
}

/** The first eight, from two letters on. */
export const friendSearchHits = (players: Player[], text: string): Player[] =>
  text.trim().length < 2 ? [] : searchMembers(players, text).slice(0, 8);
