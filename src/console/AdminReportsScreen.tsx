/*
 * Gives operators two inboxes under one page: reports about members or their content, and messages
 * about the app. The screen reads the reports itself and hands them to ReportCard, which either
 * marks a report as reviewed or deletes the reported content and then marks it. SupportInbox reads
 * and closes its messages on its own. Cards hold no copy of a status; after a write the list is
 * read again, and the new status decides which buttons remain.
 */
import {Image} from 'expo-image';
import {router} from 'expo-router';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {REPORT_REASONS} from '@/account/BlocksProvider';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {Choices} from '@/admin/Choices';
import {shortMoment} from '@/admin/moments';
import {Tag} from '@/admin/Tag';
import {useRead} from '@/admin/useRead';
import {type Backend, useWrites} from '@/admin/useWrites';
import {notifyFeedChanged} from '@/feed/feedSignal';
import {upper} from '@/kit/upper';
import {usePullRefresh} from '@/kit/usePullRefresh';

/**
 * as const keeps the values as literals, so that Choices can hand them to setTab, which takes just
 * these two.
 */
const TABS = [
  {value: 'reports', label: 'Şikâyetler'},
  {value: 'issues', label: 'Sorun bildirimleri'},
] as const;

/**
 * profiles is joined twice, for the reporter and the reported, so the embeds must name their
 * foreign keys or PostgREST couldn't tell which link is meant. Sorted as text, 'open' comes before
 * 'reviewed', so open reports lead and the limit cuts off reviewed ones first.
 */
const readReports = (backend: Backend) =>
  backend
    .from('reports')
    .select(
      'id, reason, details, status, created_at, reported_user_id, reporter:profiles!reports_reporter_id_fkey(full_name), reported:profiles!reports_reported_user_id_fkey(full_name, username), post_id, listing_id, post:feed_posts!reports_post_id_fkey(body, image_url), listing:market_listings!reports_listing_id_fkey(title)',
    )
    .order('status')
    .order('created_at', {ascending: false})
    .limit(200);
/**
 * Derived from the query, so a change to the selected columns shows up as a type error where a
 * card uses them.
 */
type Report = NonNullable<Awaited<ReturnType<typeof readReports>>['data']>[number];

/** What members report about each other, and what they write about the app. */
export function AdminReportsScreen() {
  // Read here and not inside the tab, as the subtitle counts open reports whichever tab is chosen.
  const {data, error, refetch} = useRead(['reports'], readReports);
  const [tab, setTab] = useState<'reports' | 'issues'>('reports');
  const {control} = usePullRefresh({tint: A.accent});
  // Counted among the loaded rows, so it can't exceed 200. It is 0 while loading, but the subtitle
  // waits for data and doesn't claim that there are none.
  const open = data?.filter(({status}) => status === 'open').length ?? 0;
  // SupportInbox is mounted when its tab is chosen, so its messages aren't requested before that.
  return (
    <AdminPage
      title="Yönetim"
      subtitle={data && (open ? `${open} açık şikâyet · 24 saat içinde incele` : 'Açık şikâyet yok')}
      refreshControl={control}
      backTo="/profile"
      refusal="Bu ekran sadece yöneticiler içindir."
    >
      <View style={styles.tabs}>
        <Choices options={TABS} value={tab} onChange={setTab} />
      </View>
      {tab === 'issues' && <SupportInbox />}
      {tab === 'reports' && (
        <AdminList rows={data} error={error} onRetry={refetch} empty="Henüz şikâyet yok.">
          {report => <ReportCard key={report.id} report={report} onChanged={refetch} />}
        </AdminList>
      )}
    </AdminPage>
  );
}

interface Person {
  full_name: string | null;
  username?: string | null;
}
const personText = (person: Person | null) =>
  person ? `${person.full_name || 'Üye'}${person.username ? ` (@${person.username})` : ''}` : 'Silinmiş hesap';

function ReportCard({report, onChanged}: {report: Report; onChanged: () => unknown}) {
  const {write, busy} = useWrites();
  const {id, reported, reported_user_id, reporter, reason, details, post, post_id, listing, listing_id} = report;
  const open = report.status === 'open';

  // Takes the backend as a parameter, so it can serve as the whole write in review and as the last
  // step of the one in remove.
  const close = (backend: Backend) => backend.from('reports').update({status: 'reviewed'}).eq('id', id);
  async function review() {
    await write('review', {title: 'Şikâyet'}, close);
    // Not tied to success: after a failure too, the list is read again and shows the status that
    // is really stored.
    onChanged();
  }
  async function remove() {
    const told = {title: 'Kaldırılamadı', failure: 'Kaldırılamadı. Biraz sonra tekrar dene.'};
    await write('remove', told, async backend => {
      // The entries are functions, so a deletion is sent when the loop reaches it and not while
      // the array is built. Without an id the entry is falsy, and the loop treats it as done
      // without an error.
      const gone = [
        post_id && (() => backend.from('feed_posts').delete().eq('id', post_id)),
        listing_id && (() => backend.from('market_listings').delete().eq('id', listing_id)),
      ];
      // One after the other, ending at the first error. If the post can't be deleted, the listing
      // isn't tried either.
      for (const removal of gone) {
        const {error} = removal ? await removal() : {error: null};
        if (error) return {error}; // the report stays open
      }
      // Closing comes last. If it came first, a failed deletion would leave the content up under a
      // report that counts as reviewed.
      return close(backend);
    });
    // Runs after a failure too, since the post may be gone although a later step failed.
    notifyFeedChanged();
    onChanged();
  }
  // While one of the two writes runs, the other button is disabled, so a report isn't reviewed and
  // removed at the same time. The removal button needs the joined post or listing and not just its
  // id, so it is absent once the content is gone. If a report has both, the label names the post,
  // but remove deletes both. A reason missing from REPORT_REASONS is shown as stored.
  return (
    <Card style={[styles.card, open && styles.open]}>
      <View style={styles.head}>
        <Tag label={open ? 'AÇIK' : 'İNCELENDİ'} tone={open ? A.danger : A.ok} />
        <Text style={adminStyles.muted}>{shortMoment(report.created_at)}</Text>
      </View>
      <Text style={adminStyles.text}>{`Şikâyet edilen: ${personText(reported)}`}</Text>
      <Text style={adminStyles.muted}>{`Şikâyet eden: ${reporter?.full_name || 'Silinmiş hesap'}`}</Text>
      <Text style={adminStyles.strong}>{REPORT_REASONS.find(({value}) => value === reason)?.label ?? reason}</Text>
      {details && <Text style={adminStyles.text}>{`“${details}”`}</Text>}
      {post && (
        <View style={styles.content}>
          <Text style={adminStyles.label}>ŞİKÂYET EDİLEN PAYLAŞIM</Text>
          {post.body && (
            <Text numberOfLines={4} style={adminStyles.text}>
              {post.body}
            </Text>
          )}
          {post.image_url && <Image source={post.image_url} style={styles.photo} contentFit="cover" />}
        </View>
      )}
      {listing && (
        <View style={styles.content}>
          <Text style={adminStyles.label}>ŞİKÂYET EDİLEN İLAN</Text>
          <Text style={adminStyles.text}>{listing.title}</Text>
        </View>
      )}
      {open && (post || listing) && (
        <AdminButton
          kind="danger"
          label={post ? 'PAYLAŞIMI KALDIR' : 'İLANI KALDIR'}
          busy={busy('remove')}
          disabled={busy('review')}
          onPress={remove}
        />
      )}
      <View style={adminStyles.row}>
        {reported_user_id && (
          <AdminButton
            kind="outline"
            label="PROFİLİ AÇ"
            style={adminStyles.fill}
            onPress={() => router.push(`/player/${reported_user_id}`)}
          />
        )}
        {open && (
          <AdminButton
            kind="ok"
            label="İNCELENDİ"
            busy={busy('review')}
            disabled={busy('remove')}
            style={adminStyles.fill}
            onPress={review}
          />
        )}
      </View>
    </Card>
  );
}

/**
 * The keys are categories as stored. One that isn't listed here is shown as it is, in capitals.
 */
const ISSUES: Record<string, string> = {hata: 'Hata', oneri: 'Öneri', hesap: 'Hesap', diger: 'Diğer'};

/** Faults and ideas that members send by form. */
function SupportInbox() {
  // Descending, unlike in readReports: as text, 'open' sorts after 'closed', so this order puts
  // the open messages first.
  const {data, error, refetch} = useRead(['issues'], backend =>
    backend
      .from('support_messages')
      .select(
        'id, user_id, category, body, device, status, created_at, user:profiles!support_messages_user_id_fkey(full_name, username)',
      )
      .order('status', {ascending: false})
      .order('created_at', {ascending: false})
      .limit(200),
  );
  const {write, busy} = useWrites();
  async function close(id: number) {
    // The numeric id becomes a text for use as the key. busy below must build the same text, or
    // the button wouldn't show its running write.
    await write(`${id}`, {title: 'Sorun bildirimi'}, backend =>
      backend.from('support_messages').update({status: 'closed'}).eq('id', id),
    );
    refetch();
  }
  // A closed message shows 'KAPANDI' in place of its category and loses the close button, but it
  // can still be answered. Without a user_id there is nobody to write to, so the reply button is
  // left out.
  return (
    <AdminList rows={data} error={error} onRetry={refetch} empty="Henüz sorun bildirimi yok.">
      {({id, user_id, user, category, body, device, status, created_at}) => {
        const open = status === 'open';
        return (
          <Card key={id} style={[styles.card, open && styles.open]}>
            <View style={styles.head}>
              <Tag label={open ? upper(ISSUES[category] ?? category) : 'KAPANDI'} tone={open ? A.accent : A.ok} />
              <Text style={adminStyles.muted}>{shortMoment(created_at)}</Text>
            </View>
            <Text style={adminStyles.strong}>{personText(user)}</Text>
            <Text selectable style={adminStyles.text}>
              {body}
            </Text>
            {device && <Text style={adminStyles.muted}>{`Cihaz: ${device}`}</Text>}
            <View style={adminStyles.row}>
              {user_id && (
                <AdminButton
                  kind="blue"
                  label="YANIT YAZ"
                  style={adminStyles.fill}
                  onPress={() => router.push(`/messages/${user_id}`)}
                />
              )}
              {open && (
                <AdminButton
                  kind="ok"
                  label="KAPAT"
                  busy={busy(`${id}`)}
                  style={adminStyles.fill}
                  onPress={() => close(id)}
                />
              )}
            </View>
          </Card>
        );
      }}
    </AdminList>
  );
}

/**
 * photo has a fixed square size, and contentFit cover crops the picture to fill it without
 * distortion.
 */
const styles = StyleSheet.create({
  tabs: {marginBottom: 12},
  card: {gap: 8},
  open: {borderColor: 'rgba(255,107,107,0.6)'},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  content: {gap: 6, padding: 10, borderRadius: 12, backgroundColor: A.card2},
  photo: {width: 120, height: 120, borderRadius: 10},
});
