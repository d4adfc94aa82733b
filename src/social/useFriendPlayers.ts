import {useMembers} from '@/matches/useMembers';
import {useFriends} from './FriendsProvider';

const turkish = new Intl.Collator('tr');

/** The member's friends with their names and photos, who is online first. */
export function useFriendPlayers() {
  const {friendIds, isOnline, load, refresh} = useFriends();
  const {members, load: membersLoad, retry} = useMembers(friendIds);
  const friends = members.sort(
    (a, b) => Number(isOnline(b.id)) - Number(isOnline(a.id)) || turkish.compare(a.name ?? '', b.name ?? ''),
  );
  return {
    friends,
    load: membersLoad === 'success' ? load : membersLoad,
    reload() {
      refresh();
      if (membersLoad === 'error') retry();
    },
  };
}
