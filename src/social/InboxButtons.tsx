import {router} from 'expo-router';
import {HeaderButton} from '@/kit/HeaderButton';
import {NotificationBadge, UnreadBadge} from './badges';

/** The ways to the messages and the notifications, in a tab's header. */
export function InboxButtons() {
  return (
    <>
      <HeaderButton
        icon="chatbubble-ellipses-outline"
        label="Mesajlar"
        badge={<UnreadBadge />}
        onPress={() => router.push('/messages')}
      />
      <HeaderButton
        icon="notifications-outline"
        label="Bildirimler"
        badge={<NotificationBadge />}
        onPress={() => router.push('/notifications')}
      />
    </>
  );
}
