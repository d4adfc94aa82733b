import {FlatList, StyleSheet, Text, View} from 'react-native';
import {ask} from '@/kit/ask';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {IconLabel} from '@/kit/IconLabel';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {RefreshControl} from '@/kit/RefreshControl';
import {space} from '@/kit/space';
import {useClearEnd} from '@/kit/useClearEnd';
import {useMatches} from '@/matches/MatchesProvider';
import {MatchCards} from './MatchCards';
import {NotificationRow} from './NotificationRow';
import {type Notification, useNotifications} from './NotificationsProvider';

export function NotificationsScreen() {
  const list = useClearEnd(styles.list);
  const {isLive, items, unread, loading, failed, refresh, markAllRead, removeAll} = useNotifications();
  // The cards of waiting matches stand above the list: coming later, they would push it from under the member's finger.
  const matchesAnswered = useMatches(({server}) => server.known || server.failed);
  const listed = matchesAnswered && (!loading || items.length > 0);

  const askRemoveAll = () =>
    ask('Bildirimleri sil', 'Bütün bildirimlerin silinsin mi? Bu geri alınamaz.', 'Hepsini sil', removeAll);

  return (
    <View style={styles.page}>
      <PageHeader
        title="Bildirimler"
        parent="/"
        right={
          isLive && items.length > 0 ? (
            <Pressable
              accessibilityRole="button"
              hitSlop={12}
              style={styles.action}
              onPress={unread ? markAllRead : askRemoveAll}
            >
              <Text style={[styles.actionText, !unread && styles.danger]}>
                {unread ? 'Hepsi okundu' : 'Hepsini sil'}
              </Text>
            </Pressable>
          ) : null
        }
      />
      {!isLive && <Notice icon="notifications-outline" title="Bildirimleri görmek için giriş yapmalısın." />}
      {isLive && !failed && !listed && <Loading />}
      {failed && <LoadFailed message="Bildirimlerin yüklenemedi." onRetry={refresh} />}
      {isLive && !failed && listed && (
        <FlatList
          data={items}
          renderItem={renderRow}
          keyExtractor={item => String(item.id)}
          contentContainerStyle={list}
          refreshControl={
            <RefreshControl
              refreshing={loading}
              onRefresh={refresh}
              tintColor={color.accent}
              colors={[color.card]}
              progressBackgroundColor={color.accent}
            />
          }
          ListHeaderComponent={<MatchCards />}
          ListEmptyComponent={
            <Notice
              icon="notifications-outline"
              title="Henüz bildirimin yok"
              message="Mesaj, yeni takipçi, ilanına katılım ve maç sonuçları burada görünecek."
            />
          }
          ListFooterComponent={
            items.length > 0 ? (
              <View style={styles.footer}>
                <Text style={styles.hint}>
                  <Ic name="arrow-back" size={14} />
                  {'  Silmek için bildirimi sola kaydır'}
                </Text>
                {unread > 0 && (
                  <Pressable accessibilityRole="button" style={styles.removeAll} onPress={askRemoveAll}>
                    <Text style={styles.removeAllText}>
                      <IconLabel icon={<Ic name="trash" size={15} />} label="Hepsini sil" />
                    </Text>
                  </Pressable>
                )}
              </View>
            ) : null
          }
        />
      )}
    </View>
  );
}

const renderRow = ({item}: {item: Notification}) => <NotificationRow item={item} />;

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  action: {minHeight: 40, justifyContent: 'center'},
  actionText: {fontFamily: Font.bold, fontSize: 14.5, color: color.accent},
  danger: {color: color.danger},
  list: {flexGrow: 1, paddingTop: space.md, paddingBottom: space.xxl},
  footer: {alignItems: 'center', gap: space.lg, paddingTop: space.xl, paddingHorizontal: space.lg},
  hint: {fontFamily: Font.regular, fontSize: 13.5, color: color.faint},
  removeAll: {
    height: 44,
    justifyContent: 'center',
    paddingHorizontal: space.xl,
    borderRadius: 22,
    backgroundColor: color.dangerFill,
  },
  removeAllText: {fontFamily: Font.bold, fontSize: 14.5, color: color.danger},
});
