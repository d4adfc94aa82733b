import {Text} from 'react-native';
import {useAsOf} from '@/kit/useNow';
import {useFriends} from './FriendsProvider';
import {formatLastSeen} from './friendRules';

/** Whether a friend is there, or since when not. */
export function PresenceText({friendId}: {friendId: string}) {
  const online = useFriends(state => state.isOnline(friendId));
  const lastSeen = useFriends(state => state.lastSeen(friendId));
  const age = useAsOf(now => formatLastSeen(lastSeen, now));
  if (online) return <Text style={{color: '#B6F26B'}}>● Çevrimiçi</Text>;
  return <Text style={{color: '#FF6B6B'}}>● Çevrimdışı · {age}</Text>;
}
