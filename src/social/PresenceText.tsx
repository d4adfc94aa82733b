import {Text} from 'react-native';
import {color} from '@/kit/color';
import {useFriends} from './FriendsProvider';
import {formatLastSeen} from './friendRules';

/** Whether a friend is there, or since when not. */
export function PresenceText({friendId}: {friendId: string}) {
  const online = useFriends(state => state.isOnline(friendId));
  const lastSeen = useFriends(state => state.lastSeen(friendId));
  if (online) return <Text style={{color: color.online}}>● Çevrimiçi</Text>;
  return <Text style={{color: color.danger}}>● Çevrimdışı · {formatLastSeen(lastSeen)}</Text>;
}
