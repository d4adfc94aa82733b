import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {dayText, shortMoment} from '@/admin/moments';
import {SectionLabel} from '@/admin/SectionLabel';
import {useRead} from '@/admin/useRead';
import {type Backend, useWrites} from '@/admin/useWrites';
import {ask} from '@/kit/ask';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {usePullRefresh} from '@/kit/usePullRefresh';

const readReports = (backend: Backend) =>
  backend
    .from('no_show_reports')
    .select(
      '*, reporter:profiles!no_show_reports_reporter_id_fkey(full_name), absent:profiles!no_show_reports_absent_id_fkey(full_name), post:match_posts(venue, match_date, match_time)',
    )
    .in('status', ['objected', 'active'])
    .order('created_at', {ascending: false})
    .limit(100);
type Report = NonNullable<Awaited<ReturnType<typeof readReports>>['data']>[number];

const nameOf = (person: {full_name: string | null} | null, nobody: string) => person?.full_name || nobody;

/** Players who are said not to have come, and pairs whose matches look made up. */
export function AdminFairplay() {
  const {data: reports, ...reading} = useRead(['no-shows'], readReports);
  const pairs = useRead(['pairs'], backend => backend.rpc('admin_suspicious_pairs', {p_days: 14}));
  const {control} = usePullRefresh({tint: A.accent});
  const objected = reports?.filter(({status}) => status === 'objected');
  const active = reports?.filter(({status}) => status === 'active') ?? [];
  return (
    <AdminPage title="Adil oyun" subtitle="Gelmedi itirazları ve şüpheli maçlar" refreshControl={control}>
      <SectionLabel>{`İTİRAZ EDİLEN GELMEDİ BİLDİRİMLERİ (${objected?.length ?? 0})`}</SectionLabel>
      <AdminList rows={objected} error={reading.error} onRetry={reading.refetch} empty="Karar bekleyen itiraz yok.">
        {report => <Objection key={report.id} report={report} onDecided={reading.refetch} />}
      </AdminList>

      <SectionLabel>ŞÜPHELİ İKİLİLER (SON 14 GÜN)</SectionLabel>
      <Text style={[adminStyles.muted, styles.help]}>
        {'Aynı iki oyuncu 3+ maç yaptıysa ya da yeni bir hesap birine 3+ kez yenildiyse burada görünür. ' +
          "Aynı rakiple ya da takım arkadaşıyla 30 günde 4'ten fazla maç zaten puana sayılmaz; " +
          'şüphe varsa üyeye ceza verebilir ya da banlayabilirsin.'}
      </Text>
      <AdminList rows={pairs.data} error={pairs.error} onRetry={pairs.refetch} empty="Şüpheli ikili yok.">
        {({player_a, player_b, name_a, name_b, a_wins, b_wins, matches, newest_account}) => (
          <Card key={`${player_a} ${player_b}`} style={styles.pair}>
            <Text style={adminStyles.strong}>{`${name_a} (${a_wins}) — ${name_b} (${b_wins})`}</Text>
            <Text style={adminStyles.muted}>{`${matches} maç · en yeni hesap ${dayText(newest_account)}`}</Text>
            <View style={adminStyles.wrapRow}>
              <PageLink id={player_a} label={name_a} />
              <PageLink id={player_b} label={name_b} />
            </View>
          </Card>
        )}
      </AdminList>

      <SectionLabel>{`SON GELMEDİ BİLDİRİMLERİ (${active.length})`}</SectionLabel>
      {active.slice(0, 20).map(({id, absent, reporter, created_at}) => (
        <Card key={id}>
          <Text style={adminStyles.text}>{`${nameOf(absent, 'Oyuncu')} · bildiren ${nameOf(reporter, '—')}`}</Text>
          <Text style={adminStyles.muted}>{`${shortMoment(created_at)} · itiraz süresi 3 gün`}</Text>
        </Card>
      ))}
    </AdminPage>
  );
}

function Objection({report, onDecided}: {report: Report; onDecided: () => unknown}) {
  const {write, busy} = useWrites();
  const {id, post, absent, reporter, reporter_id, object_reason} = report;
  const name = nameOf(absent, 'Oyuncu');
  async function decide(uphold: boolean) {
    await write('decision', {title: 'Olmadı'}, backend =>
      backend.rpc('admin_decide_no_show', {p_report: id, p_uphold: uphold}),
    );
    onDecided(); // another operator may have decided it
  }
  function askToUphold() {
    const question = `${name} gelmemiş sayılır: −20 puan ve 1 ihtar yeniden uygulanır, hükmen geri gelir.`;
    ask('İtirazı reddet', question, 'Onayla', () => decide(true));
  }
  const askToLift = () =>
    ask('İtirazı kabul et', 'Gelmedi cezası kalıcı olarak kaldırılır.', 'Onayla', () => decide(false), 'default');
  return (
    <Card style={styles.objection}>
      <Text style={adminStyles.strong}>{`${name} — gelmedi denildi`}</Text>
      <Text style={adminStyles.muted}>
        {[`Bildiren: ${nameOf(reporter, '—')}`, post && `${post.venue} · ${post.match_date} ${post.match_time}`]
          .filter(Boolean)
          .join(' · ')}
      </Text>
      <Text style={styles.reason}>{`İtiraz: ${object_reason || '—'}`}</Text>
      <AdminButton kind="danger" label="Gelmedi (cezayı uygula)" busy={busy('decision')} onPress={askToUphold} />
      <AdminButton kind="ok" label="Geldi (cezayı kaldır)" busy={busy('decision')} onPress={askToLift} />
      <View style={adminStyles.wrapRow}>
        <PageLink id={report.absent_id} label="Gelmeyen üye" />
        {reporter_id && <PageLink id={reporter_id} label="Bildiren üye" />}
      </View>
    </Card>
  );
}

const PageLink = ({id, label}: {id: string; label: string}) => (
  <Pressable accessibilityRole="link" hitSlop={8} onPress={() => router.push(`/admin/member/${id}`)}>
    <Text style={styles.link}>
      {`${label} `}
      <Ic name="chevron-forward" size={11} />
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  help: {marginBottom: 10},
  objection: {gap: 8, borderColor: A.danger},
  pair: {gap: 6},
  reason: {...adminStyles.text, color: A.accent},
  link: {paddingVertical: 6, paddingRight: 8, fontFamily: Font.bold, fontSize: 13, color: A.accent2},
});
