import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {Font} from '@/kit/Font';
import {useMatches} from '@/matches/MatchesProvider';
import {resultTeams} from '@/matches/resultTeams';
import {useMessages} from './MessagesProvider';
import {useNotifications} from './NotificationsProvider';

/** On the corner of the button that leads to the inbox. */
export function UnreadBadge() {
  const count = useMessages().unreadTotal;
  return <CountBadge count={count} label={`${count} okunmamış mesaj`} />;
}

/** On the corner of the button that leads to the notifications, which also show the results that wait for the member. */
export function NotificationBadge() {
  const count = Math.max(useNotifications().unread, usePendingResults());
  return <CountBadge count={count} label={`${count} okunmamış bildirim`} />;
}

/** How many results the member can confirm or dispute. */
export function usePendingResults(): number {
  const me = useAuth().session?.user.id;
  const {results} = useMatches().server;
  return me ? results.filter(result => resultTeams(result, me).canConfirm).length : 0;
}

function CountBadge({count, label}: {count: number; label: string}) {
  if (count === 0) return null;
  return (
    <View accessible accessibilityLabel={label} style={styles.badge}>
      <Text style={styles.text}>{count > 9 ? '9+' : count}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: -5,
    right: -6,
    minWidth: 19,
    height: 19,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: '#FFFFFF',
    backgroundColor: '#E02846',
    pointerEvents: 'none',
  },
  text: {fontFamily: Font.black, fontSize: 10.5, lineHeight: 14, color: '#FFFFFF'},
});
