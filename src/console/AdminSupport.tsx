import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {dayText} from '@/admin/moments';
import {useRead} from '@/admin/useRead';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {conversationsOf} from './conversationsOf';

/** The members' threads with the operators, the newest first. They are answered on the member's page. */
export function AdminSupport() {
  const {data, error, refetch} = useRead(['support'], async backend => {
    const newest = () =>
      backend
        .from('support_chat')
        .select(
          'id, user_id, from_admin, body, created_at, read_at, user:profiles!support_chat_user_id_fkey(full_name)',
        )
        .order('created_at', {ascending: false})
        .limit(500);
    // Whatever waits for an answer is read by itself, however much was written since
    const [all, unread] = await Promise.all([newest(), newest().eq('from_admin', false).is('read_at', null)]);
    const error = all.error ?? unread.error;
    return {data: error ? null : [...(all.data ?? []), ...(unread.data ?? [])], error};
  });
  return (
    <AdminPage title="PELTO SUPPORT" subtitle="Üyelerle destek yazışmaları">
      <AdminList
        rows={data && conversationsOf(data)}
        error={error}
        onRetry={refetch}
        empty="Henüz destek yazışması yok. Bir üyenin sayfasından mesaj gönderebilirsin."
      >
        {({userId, name, last, unread}) => (
          <Pressable
            key={userId}
            accessibilityRole="button"
            onPress={() => router.push(`/admin/member/${userId}`)}
            style={({pressed}) => [styles.row, pressed && styles.pressed]}
          >
            <MemberPhoto name={name} url={null} size={42} />
            <View style={adminStyles.fill}>
              <Text numberOfLines={1} style={adminStyles.strong}>
                {name}
              </Text>
              <Text numberOfLines={1} style={adminStyles.muted}>
                {last.from_admin && 'Sen: '}
                {last.body}
              </Text>
            </View>
            {unread ? (
              <Text style={styles.badge}>{unread}</Text>
            ) : (
              <Text style={adminStyles.muted}>{dayText(last.created_at)}</Text>
            )}
            <Text style={styles.arrow}>
              <Ic name="chevron-forward" size={16} />
            </Text>
          </Pressable>
        )}
      </AdminList>
    </AdminPage>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderBottomColor: A.line,
  },
  pressed: {opacity: 0.6},
  badge: {
    minWidth: 24,
    overflow: 'hidden',
    paddingHorizontal: 7,
    paddingVertical: 3,
    borderRadius: 12,
    backgroundColor: A.danger,
    fontFamily: Font.black,
    fontSize: 12,
    color: '#FFFFFF',
    textAlign: 'center',
  },
  arrow: {color: A.faint},
});
