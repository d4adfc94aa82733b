import type {Player} from '@/matches/players';

/** The first eight members, in ranking order, whose name or username holds the text. */
export function friendSearchHits(players: Player[], text: string): Player[] {
  const sought = text.trim().toLocaleLowerCase('tr');
  if (sought.length < 2) return [];
  const username = sought.replace('@', '');
  return players
    .filter(
      player =>
        !player.isMe &&
        (player.name?.toLocaleLowerCase('tr').includes(sought) || (player.username ?? '').includes(username)),
    )
    .slice(0, 8);
}
