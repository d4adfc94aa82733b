import {router} from 'expo-router';
import type {PropsWithChildren} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {SectionLabel} from '@/admin/SectionLabel';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Alert, Bars, Grouped, Legend, LIME, Metric, RankBars, Row, Split, Table, TEAL, Tile} from './StatsCharts';
import {type StatsReport, shareOf, weekChange} from './statsReport';

/** The operators' report on the community. */
export function StatsView({data}: {data: StatsReport}) {
  const {today, growth, activity, matches, places, community} = data;
  const listings = matches.filled + matches.expired_unfilled;
  return (
    <>
      <SectionLabel>BUGÜN</SectionLabel>
      <View style={adminStyles.wrapRow}>
        <Tile icon="person-add" label="Yeni üye" value={grouped(today.new_members)} tone={LIME} />
        <Tile icon="pulse" label="Uygulamayı açan" value={grouped(today.active)} tone={TEAL} />
        <Tile icon="megaphone" label="Açılan ilan" value={grouped(today.posts)} tone={A.accent2} />
        <Tile icon="tennisball" label="Oynanan maç" value={grouped(today.played)} tone={A.accent} />
      </View>
      <View style={styles.alerts}>
        <Alert
          icon="alert-circle"
          label="Bekleyen itiraz"
          value={today.disputes}
          onPress={() => router.push('/admin/disputes')}
        />
        <Alert icon="flag" label="Açık şikâyet" value={today.reports} onPress={() => router.push('/admin-reports')} />
        <Alert
          icon="chatbubbles"
          label="Okunmamış destek"
          value={today.support}
          onPress={() => router.push('/admin/support')}
        />
      </View>

      <SectionLabel>BÜYÜME</SectionLabel>
      <Card style={styles.card}>
        <Growth growth={growth} />
        <Title>Son 30 gün · günlük yeni üye</Title>
        <Bars days={growth.daily} tone={LIME} />
        <Row
          last
          label="Kayıt olup hiç maç yapmamış"
          value={grouped(growth.never_played)}
          hint={shareOf(growth.never_played, growth.members)}
        />
      </Card>

      <SectionLabel>AKTİFLİK</SectionLabel>
      <Card style={styles.card}>
        <View style={adminStyles.row}>
          <Metric label="Son 24 saat" value={grouped(activity.day)} sub="uygulamayı açan" />
          <Metric label="Son 7 gün" value={grouped(activity.week)} sub="uygulamayı açan" />
        </View>
        <Title>En aktif oyuncular · son 30 gün</Title>
        <Table
          head={['#', 'Oyuncu', 'Semt', 'Maç']}
          rows={activity.top_players.map(({name, district, matches: played}, index) => [
            `${index + 1}`,
            name,
            district || '—',
            grouped(played),
          ])}
          empty="Son 30 günde oynanan maç yok"
        />
      </Card>

      <SectionLabel>MAÇLAR</SectionLabel>
      <Card style={styles.card}>
        <Title>Son 14 gün</Title>
        <Grouped days={matches.daily} />
        <View style={adminStyles.wrapRow}>
          <Legend tone={A.accent2} label="Açılan ilan" />
          <Legend tone={TEAL} label="Kesinleşen kadro" />
          <Legend tone={LIME} label="Oynanan maç" />
        </View>
        <Title>Maç türü · son 30 gün</Title>
        <Split
          parts={[
            {label: 'Tekler', value: matches.singles, tone: LIME},
            {label: 'Çiftler', value: matches.doubles, tone: TEAL},
            {label: 'Dostluk', value: matches.friendly, tone: A.accent2},
          ]}
        />
        <View>
          <Row label="Kadrosu dolan ilan" value={grouped(matches.filled)} hint={shareOf(matches.filled, listings)} />
          <Row
            label="Dolmadan süresi biten ilan"
            value={grouped(matches.expired_unfilled)}
            hint={shareOf(matches.expired_unfilled, listings)}
          />
          <Row
            last
            label="Ortalama kadro dolma süresi"
            value={matches.avg_fill_hours === null ? '—' : `${`${matches.avg_fill_hours}`.replace('.', ',')} saat`}
          />
        </View>
      </Card>

      <SectionLabel>SEMTLER</SectionLabel>
      <Card style={styles.card}>
        <Title>En çok oyuncusu olan semtler</Title>
        <RankBars rows={places.by_players} tone={LIME} unit="oyuncu" />
        <Title>En çok ilan açılan semtler · son 30 gün</Title>
        <RankBars rows={places.by_matches} tone={A.accent2} unit="ilan" />
        <Title>Oyuncusu olup son 30 günde ilanı olmayan semtler</Title>
        <Table
          head={['Semt', 'Şehir', 'Oyuncu']}
          rows={places.no_posts.map(({district, city, n}) => [district, city, grouped(n)])}
          empty="Her semtte ilan açılmış"
        />
      </Card>

      <SectionLabel>TURNUVA VE TOPLULUK</SectionLabel>
      <Card>
        <Row label="Açık / süren turnuva" value={grouped(community.tournaments_open)} />
        <Row label="Bu turnuvalara kayıt" value={grouped(community.tournament_entries)} />
        <Row label="Akış gönderisi · son 7 gün" value={grouped(community.posts_week)} />
        <Row label="Yorum · son 7 gün" value={grouped(community.comments_week)} />
        <Row label="Beğeni · son 7 gün" value={grouped(community.likes_week)} />
        <Row last label="Davetle gelen üye (toplam)" value={grouped(community.invited)} />
      </Card>
    </>
  );
}

function Growth({growth}: {growth: StatsReport['growth']}) {
  const change = weekChange(growth);
  return (
    <View style={styles.growth}>
      <View>
        <Text style={styles.members}>{grouped(growth.members)}</Text>
        <Text style={adminStyles.muted}>toplam üye</Text>
      </View>
      <View style={styles.week}>
        <Text style={[styles.change, {color: change === null ? A.muted : change < 0 ? A.danger : A.ok}]}>
          {change === null ? '—' : `${change < 0 ? '' : '+'}${change}%`}
        </Text>
        <Text style={adminStyles.muted}>
          {`bu hafta ${grouped(growth.this_week)} · geçen ${grouped(growth.last_week)}`}
        </Text>
      </View>
    </View>
  );
}

const Title = ({children}: PropsWithChildren) => <Text style={styles.title}>{children}</Text>;

const styles = StyleSheet.create({
  alerts: {flexDirection: 'row', gap: 8, marginTop: 8},
  card: {gap: 12},
  title: {marginTop: 4, fontFamily: Font.bold, fontSize: 13, color: A.text},
  growth: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', alignItems: 'flex-end', gap: 8},
  members: {fontFamily: Font.displayBlack, fontSize: 40, lineHeight: 44, color: A.text},
  week: {alignItems: 'flex-end'},
  change: {fontFamily: Font.displayBlack, fontSize: 22, lineHeight: 26},
});
