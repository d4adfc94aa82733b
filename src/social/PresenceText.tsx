import {Text} from 'react-native';
import {formatLastSeen} from './friendRules';

/** Whether a friend is there, or since when not. */
export function PresenceText({online, lastSeen}: {online: boolean; lastSeen: string | null}) {
  if (online) return <Text style={{color: '#3DDC84'}}>● Çevrimiçi</Text>;
  return <Text style={{color: '#FF8A98'}}>● Çevrimdışı · {formatLastSeen(lastSeen)}</Text>;
}
