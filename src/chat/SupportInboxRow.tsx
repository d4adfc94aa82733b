import {router} from 'expo-router';
import {StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {InboxRow} from './InboxRow';
import {SupportAvatar} from './SupportAvatar';
import {useSupportThread} from './useSupportThread';

/** The operators' place in the inbox, for a member who has written to them or heard from them. */
export function SupportInboxRow({userId}: {userId: string | null}) {
  const {last, unread} = useSupportThread(userId);
  if (!last) return null;
  return (
    <InboxRow
      picture={<SupportAvatar size={56} />}
      ringed={false}
      name={
        <>
          {'PELTO SUPPORT  '}
          <Text style={styles.tag}>RESMİ</Text>
        </>
      }
      preview={last.from_admin ? last.body : `Sen: ${last.body}`}
      unread={unread > 0}
      pin={
        <Text style={styles.pin}>
          <Ic name="pin" size={14} />
        </Text>
      }
      label={`PELTO SUPPORT, ${unread} okunmamış`}
      onPress={() => router.push('/messages/support')}
    />
  );
}

const styles = StyleSheet.create({
  tag: {fontFamily: Font.black, fontSize: 10, letterSpacing: 0.6, color: color.accent},
  pin: {color: color.faint},
});
