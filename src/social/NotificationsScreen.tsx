import {router} from 'expo-router';
import {FlatList, StyleSheet, Text, View} from 'react-native';
import {useBlocks} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {IconLabel} from '@/kit/IconLabel';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {RefreshControl} from '@/kit/RefreshControl';
import {showAlert} from '@/kit/showAlert';
import {space} from '@/kit/space';
import {useMatches} from '@/matches/MatchesProvider';
import {usePendingResults} from './badges';
import {NotificationRow} from './NotificationRow';
import {type Notification, useNotifications} from './NotificationsProvider';

export function NotificationsScreen() {
  const {isLive, items, unread, loading, refresh, markAllRead, removeAll} = useNotifications();

  const askRemoveAll = () =>
    showAlert('Bildirimleri sil', 'Bütün bildirimlerin silinsin mi? Bu geri alınamaz.', [
      {text: 'Vazgeç', style: 'cancel'},
      {text: 'Hepsini sil', style: 'destructive', onPress: removeAll},
    ]);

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
      {isLive && loading && !items.length && <Loading />}
      {isLive && (!loading || items.length > 0) && (
        <FlatList
          data={items}
          renderItem={renderRow}
          keyExtractor={item => String(item.id)}
          contentContainerStyle={styles.list}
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

/** What waits for the member on the matches tab. */
function MatchCards() {
  const pending = usePendingResults();
  const nearby = useOpenListingsNearby();
  const district = useMatches(state => state.activePlayerRegion)?.district ?? 'Bölgen';
  if (!pending && !nearby) return null;
  return (
    <View style={styles.cards}>
      {pending > 0 && (
        <MatchCard
          icon="time"
          title={`${pending} maç sonucu onayını bekliyor`}
          text="Onaylayınca puanlar güncellenir"
        />
      )}
      {nearby > 0 && (
        <MatchCard
          icon="tennisball"
          title={`${district}'de ${nearby} açık ilan`}
          text="Katıl, rakibinle maçını ayarla"
        />
      )}
    </View>
  );
}

function useOpenListingsNearby(): number {
  const me = useMemberId();
  const {isHidden} = useBlocks();
  const region = useMatches(state => state.activePlayerRegion);
  const posts = useMatches(state => state.server.posts);
  const now = Date.now();
  return posts.filter(
    post =>
      me &&
      post.owner_id !== me &&
      post.status === 'open' &&
      Date.parse(post.expires_at) > now &&
      !isHidden(post.owner_id) &&
      (!region || (post.city === region.city && post.district === region.district)),
  ).length;
}

function MatchCard({icon, title, text}: {icon: IconName; title: string; text: string}) {
  return (
    <Pressable accessibilityRole="button" style={styles.card} onPress={() => router.push('/matches')}>
      <View style={styles.disc}>
        <Text style={styles.discIcon}>
          <Ic name={icon} size={20} />
        </Text>
      </View>
      <View style={styles.copy}>
        <Text style={styles.cardTitle}>{title}</Text>
        <Text style={styles.cardText}>{text}</Text>
      </View>
      <Text style={styles.forward}>
        <Ic name="chevron-forward" size={18} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  action: {minHeight: 40, justifyContent: 'center'},
  actionText: {fontFamily: Font.bold, fontSize: 14.5, color: color.accent},
  danger: {color: color.danger},
  list: {flexGrow: 1, paddingTop: space.md, paddingBottom: space.xxl},
  cards: {gap: space.sm, paddingHorizontal: space.lg, paddingBottom: space.md},
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.md,
    borderRadius: 20,
    backgroundColor: color.card,
  },
  disc: {
    width: 42,
    height: 42,
    borderRadius: 21,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.accent,
  },
  discIcon: {color: color.onAccent},
  copy: {flex: 1, minWidth: 0},
  cardTitle: {fontFamily: Font.bold, fontSize: 15.5, lineHeight: 20, color: color.text},
  cardText: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 18, color: color.soft},
  forward: {color: color.faint},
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
