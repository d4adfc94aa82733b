import {type Href, router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminPage} from '@/admin/AdminPage';
import {LinkRow} from '@/admin/LinkRow';
import {SectionLabel} from '@/admin/SectionLabel';
import {useRead} from '@/admin/useRead';
import type {Backend} from '@/admin/useWrites';
import {queryClient} from '@/backend/queryClient';
import {serverStamp} from '@/backend/serverTime';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {LoadFailed} from '@/kit/LoadFailed';
import {Pressable} from '@/kit/Pressable';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {PELTO_INSTAGRAM, SHARE_REWARD_POINTS} from '@/sharing/shareRewards';

const WEEK = 7 * 24 * 60 * 60 * 1000;

/** The figures of the operators' first page; one that could not be read is as it was, at first missing. */
async function countAll(backend: Backend) {
  const rows = {count: 'exact', head: true} as const;
  const weekAgo = serverStamp(-WEEK);
  const reads = {
    members: backend.from('profiles').select('id', rows),
    weekMembers: backend.from('profiles').select('id', rows).gte('created_at', weekAgo),
    played: backend.from('match_results').select('id', rows).eq('status', 'confirmed'),
    confirmedPosts: backend.from('match_posts').select('id', rows).not('roster_confirmed_at', 'is', null),
    disputed: backend.from('match_results').select('id', rows).eq('status', 'disputed'),
    openReports: backend.from('reports').select('id', rows).eq('status', 'open'),
    banned: backend.from('profiles').select('id', rows).gt('banned_until', 'now'),
    support: backend.from('support_chat').select('id', rows).eq('from_admin', false).is('read_at', null),
    news: backend.from('news_items').select('id', rows),
    admins: backend.from('app_admins').select('user_id', rows),
  };
  type Figure = keyof typeof reads;
  const answers = await Promise.all(Object.values(reads));
  const failed = answers.find(({error}) => error)?.error;
  if (failed && answers.every(({error}) => error)) return {data: null, error: failed};
  type Figures = Partial<Record<Figure, number>>;
  const known = queryClient.getQueryData<Figures>(['console', 'home']);
  const figures: Figures = {};
  for (const [place, figure] of (Object.keys(reads) as Figure[]).entries()) {
    figures[figure] = answers[place]?.count ?? known?.[figure];
  }
  return {data: figures, error: null};
}

/** The operators' first page: what waits for them, and the way to everything that they can do. */
export function AdminHome() {
  const {data: counts = {}, isLoadingError, error, refetch} = useRead(['home'], countAll);
  const {control} = usePullRefresh({tint: A.accent});
  const waiting = (count: number | undefined, some: string, none: string) => (count ? `${count} ${some}` : none);
  return (
    <AdminPage title="Yönetici paneli" subtitle="PELTO kontrol merkezi" refreshControl={control}>
      {isLoadingError && <LoadFailed small message={error.message} onRetry={refetch} />}
      <SectionLabel>ÖZET</SectionLabel>
      <View style={styles.tiles}>
        <Tile icon="people" label="Üye" count={counts.members} to="/admin/members" />
        <Tile
          icon="person-add"
          label="Son 7 gün"
          count={counts.weekMembers}
          to="/admin/members?mode=week"
          tone={A.ok}
        />
        <Tile icon="tennisball" label="Onaylı maç" count={counts.played} to="/admin/matches?kind=played" />
        <Tile icon="calendar" label="Kadrosu kesin" count={counts.confirmedPosts} to="/admin/matches?kind=confirmed" />
        <Tile
          icon="alert-circle"
          label="İtiraz"
          count={counts.disputed}
          to="/admin/disputes"
          tone={counts.disputed ? A.danger : undefined}
        />
        <Tile
          icon="flag"
          label="Açık şikâyet"
          count={counts.openReports}
          to="/admin-reports"
          tone={counts.openReports ? A.danger : undefined}
        />
      </View>

      <SectionLabel>YÖNETİM</SectionLabel>
      <Row
        icon="people-outline"
        title="Üyeler"
        sub="Ara, ceza ver, banla, mesaj gönder, şifre sıfırla"
        to="/admin/members"
      />
      <Row
        icon="ban-outline"
        title="Banlı üyeler"
        sub={waiting(counts.banned, 'üye askıda', 'Askıda üye yok')}
        tone={A.danger}
        to="/admin/members?mode=banned"
      />
      <Row
        icon="chatbubbles-outline"
        title="PELTO SUPPORT sohbetleri"
        sub="Üyelerle destek yazışmaları"
        badge={counts.support}
        to="/admin/support"
      />
      <Row
        icon="shield-checkmark-outline"
        title="Yöneticiler"
        sub={counts.admins === undefined ? undefined : `${counts.admins} yönetici`}
        tone={A.accent}
        to="/admin/members?mode=admins"
      />

      <SectionLabel>İÇERİK VE MAÇLAR</SectionLabel>
      <Row
        icon="stats-chart-outline"
        title="PELTO İstatistikleri"
        sub="Büyüme, aktiflik, maçlar, semtler"
        tone={A.ok}
        to="/admin/stats"
      />
      <Row
        icon="megaphone-outline"
        title="Duyurular"
        sub="Açılışta tam ekran duyuru yayınla"
        tone={A.accent}
        to="/admin/announcements"
      />
      <Row
        icon="newspaper-outline"
        title="Akış haberleri"
        sub={counts.news === undefined ? 'Yeni haber oluştur' : `${counts.news} haber · yeni haber oluştur`}
        tone={A.accent}
        to="/admin/news"
      />
      <Row
        icon="trophy-outline"
        title="Turnuvalar"
        sub="Turnuva aç, kayıtlar ve ödemeler, canlı kura, maç kararları"
        tone={A.ok}
        to="/admin/tournaments"
      />
      <Row icon="school-outline" title="Koçlar" sub="Koç başvurularını onayla, KOÇ rozeti ver" to="/admin/coaches" />
      <Row
        icon="location-outline"
        title="Kort rehberi"
        sub="Kort ekle, düzenle; oyuncu önerilerini onayla"
        to="/admin/courts"
      />
      <Row icon="tennisball-outline" title="Maçlar" sub="Düzenle, iptal et, yeni maç ekle" to="/admin/matches" />
      <Row
        icon="storefront-outline"
        title="Mağaza"
        sub="PELTO ürünleri ekle / kaldır, oyuncu ilanları"
        tone={A.ok}
        to="/admin/market"
      />
      <Row
        icon="logo-instagram"
        title="Paylaşım onayları"
        sub={`@${PELTO_INSTAGRAM} etiketli Instagram paylaşımları (+${SHARE_REWARD_POINTS} puan)`}
        tone={A.accent}
        to="/admin/shares"
      />
      <Row icon="images-outline" title="Akış gönderileri" sub="Uygunsuz gönderileri kaldır" to="/admin/posts" />
      <Row
        icon="shield-half-outline"
        title="Adil oyun"
        sub="Gelmedi itirazları, şüpheli maçlar (sahte hesap)"
        tone={A.danger}
        to="/admin/fairplay"
      />
      <Row
        icon="alert-circle-outline"
        title="İtirazlı maçlar"
        sub={waiting(counts.disputed, 'maç karar bekliyor', 'Karar bekleyen maç yok')}
        tone={A.danger}
        badge={counts.disputed}
        to="/admin/disputes"
      />
      <Row
        icon="flag-outline"
        title="Şikâyetler ve sorun bildirimleri"
        sub={waiting(counts.openReports, 'açık şikâyet', 'Açık şikâyet yok')}
        tone={A.danger}
        badge={counts.openReports}
        to="/admin-reports"
      />
    </AdminPage>
  );
}

const Row = ({to, ...props}: Omit<Parameters<typeof LinkRow>[0], 'onPress'> & {to: Href}) => (
  <LinkRow {...props} onPress={() => router.push(to)} />
);

interface TileProps {
  icon: IconName;
  label: string;
  count: number | undefined;
  to: Href;
  tone?: string;
}

function Tile({icon, label, count, to, tone}: TileProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${label}: ${count ?? 0}`}
      onPress={() => router.push(to)}
      style={({pressed}) => [styles.tile, pressed && styles.pressed]}
    >
      <Text style={{color: tone ?? A.accent2}}>
        <Ic name={icon} size={18} />
      </Text>
      <Text style={[styles.figure, tone && {color: tone}]}>{count ?? '–'}</Text>
      <Text numberOfLines={2} style={styles.label}>
        {`${label}\u00a0`}
        <Ic name="chevron-forward" size={10} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tiles: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  tile: {
    flexGrow: 1,
    flexBasis: '30%',
    gap: 4,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: A.line,
    backgroundColor: A.card,
  },
  pressed: {opacity: 0.7},
  figure: {fontFamily: Font.displayBlack, fontSize: 26, lineHeight: 30, color: A.text},
  label: {fontFamily: Font.medium, fontSize: 12, color: A.muted},
});
