import {router} from 'expo-router';
import {HeaderButton} from '@/kit/HeaderButton';
import {NotificationBadge, UnreadBadge, useNewsCount} from './badges';
import {useMessages} from './MessagesProvider';

/** The ways to the messages and the notifications, in a tab's header. */
export function InboxButtons() {
  const messages = useMessages(state => state.unreadTotal);
  const news = useNewsCount();
  return (
    <>
      <HeaderButton
        icon="chatbubble-ellipses-outline"
        label={withCount('Mesajlar', messages)}
        badge={<UnreadBadge />}
        onPress={() => router.push('/messages')}
      />
      <HeaderButton
        icon="notifications-outline"
        label={withCount('Bildirimler', news)}
        badge={<NotificationBadge />}
        onPress={() => router.push('/notifications')}
      />
    </>
  );
}

const withCount = (name: string, unread: number) => (unread ? `${name}, ${unread} okunmamış` : name);
