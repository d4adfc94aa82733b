import {StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {Font} from '@/kit/Font';
import {useMatches} from '@/matches/MatchesProvider';
import {resultTeams} from '@/matches/resultTeams';
import {useFriends} from './FriendsProvider';
import {useMessages} from './MessagesProvider';
import {useNotifications} from './NotificationsProvider';

/** On the corner of the button that leads to the inbox. */
export function UnreadBadge() {
  const count = useMessages(state => state.unreadTotal);
  return <CountBadge count={count} label={`${count} okunmamış mesaj`} />;
}

/** On the corner of the button that leads to the notifications, which also show the results that wait for the member. */
export function NotificationBadge() {
  const count = useNewsCount();
  return <CountBadge count={count} label={`${count} okunmamış bildirim`} />;
}

/** On the corner of the button that leads to the friends: how many are online, else how many ask to be one. */
export function FriendsBadge() {
  const online = useFriends(state => state.onlineIds.length);
  const requests = useFriends(state => state.incomingIds.length);
  if (online) return <CountBadge count={online} label={`${online} çevrimiçi`} color={GREEN} full />;
  return <CountBadge count={requests} label={`${requests} arkadaşlık isteği`} full />;
}

/** Unread notifications, or the results that wait for the member where those are more. */
export function useNewsCount(): number {
  const unread = useNotifications(state => state.unread);
  return Math.max(unread, usePendingResults());
}

/** How many results the member can confirm or dispute. */
export function usePendingResults(): number {
  const me = useMemberId();
  return useMatches(({server}) =>
    me ? server.results.filter(result => resultTeams(result, me).canConfirm).length : 0,
  );
}

interface BadgeProps {
  count: number;
  label: string;
  color?: string;
  /** Also a number above 9 is written out. */
  full?: boolean;
}

function CountBadge({count, label, color = RED, full = false}: BadgeProps) {
  if (count === 0) return null;
  return (
    <View accessible accessibilityLabel={label} style={[styles.badge, {backgroundColor: color}]}>
      <Text style={styles.text}>{count > 9 && !full ? '9+' : count}</Text>
    </View>
  );
}

const RED = '#E02846';
const GREEN = '#15803D';

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: -3,
    right: -4,
    minWidth: 19,
    height: 19,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: '#FFFFFF',
    pointerEvents: 'none',
  },
  text: {fontFamily: Font.black, fontSize: 10.5, lineHeight: 14, color: '#FFFFFF'},
});
