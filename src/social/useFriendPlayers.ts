import {usePlayers} from '@/matches/PlayersProvider';
import {useFriends} from './FriendsProvider';

const turkish = new Intl.Collator('tr');

/** The member's friends with their names and photos, who is online first. */
export function useFriendPlayers() {
  const {friendIds, isOnline, load, refresh} = useFriends();
  const {players, findPlayer, error, refresh: refreshPlayers} = usePlayers();
  const friends = friendIds
    .flatMap(id => findPlayer(id) ?? [])
    .sort((a, b) => Number(isOnline(b.id)) - Number(isOnline(a.id)) || turkish.compare(a.name ?? '', b.name ?? ''));
  const named = players.length > 0;
  return {
    friends,
    load: named ? load : error ? 'error' : 'pending',
    reload() {
      refresh();
      if (!named) refreshPlayers();
    },
  };
}
