import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {shortMoment} from '@/admin/moments';
import {SectionLabel} from '@/admin/SectionLabel';
import {useRead} from '@/admin/useRead';
import {useWrites} from '@/admin/useWrites';
import {Ic} from '@/kit/Ic';
import {openExternal, webAddress} from '@/kit/openExternal';
import {Pressable} from '@/kit/Pressable';
import {timeRange} from '@/kit/timeRange';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {
  adminDecideShareReward,
  fetchShareRewards,
  PELTO_INSTAGRAM,
  PELTO_INSTAGRAM_URL,
  SHARE_REWARD_LIMIT,
  SHARE_REWARD_POINTS,
  type ShareRequest,
} from '@/sharing/shareRewards';
import {DecisionButtons} from './DecisionButtons';
import {DecisionTag} from './DecisionTag';
import {MemberLink} from './MemberLink';

const DECISIONS = ['approved', 'rejected'] as const;

/** Members who shared a result with the app's account ask for points here. */
export function AdminShares() {
  const {data, error, refetch} = useRead(['shares'], fetchShareRewards);
  const {write, busy} = useWrites();
  const {control} = usePullRefresh({tint: A.accent});
  const pending = data?.filter(({status}) => status === 'pending');
  const decided = data?.filter(({status}) => status !== 'pending');

  async function decide(id: string, decision: 'approved' | 'rejected') {
    const send = () => adminDecideShareReward(id, decision === 'approved');
    if (await write(decision + id, {title: 'Olmadı'}, send)) await refetch();
  }
  return (
    <AdminPage
      title="Paylaşım onayları"
      subtitle={`Instagram'da @${PELTO_INSTAGRAM} etiketli maç paylaşımları`}
      refreshControl={control}
    >
      <AdminButton
        icon="logo-instagram"
        label={`Instagram'da @${PELTO_INSTAGRAM} aç`}
        onPress={() => openExternal(PELTO_INSTAGRAM_URL)}
      />
      <SectionLabel>{`BEKLEYENLER (${pending?.length ?? 0})`}</SectionLabel>
      <AdminList rows={pending} error={error} onRetry={refetch} empty="Bekleyen paylaşım yok.">
        {request => (
          <Request key={request.id} request={request}>
            <DecisionButtons
              approveLabel={`Onayla (+${SHARE_REWARD_POINTS})`}
              running={DECISIONS.find(decision => busy(decision + request.id)) ?? null}
              onDecide={decision => decide(request.id, decision)}
            />
          </Request>
        )}
      </AdminList>
      {decided && decided.length > 0 && <SectionLabel>SONUÇLANANLAR</SectionLabel>}
      {decided?.map(request => (
        <Request key={request.id} request={request} />
      ))}
      <Text style={adminStyles.muted}>
        {`Onaylanınca oyuncuya +${SHARE_REWARD_POINTS} PELTO puanı ve bildirim gider. ` +
          `Oyuncu başına ayda en fazla ${SHARE_REWARD_LIMIT} onay, her maç için bir kez.`}
      </Text>
    </AdminPage>
  );
}

function Request({request, children}: {request: ShareRequest; children?: React.ReactNode}) {
  const {link, post} = request;
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <DecisionTag status={request.status} />
        <Text style={adminStyles.muted}>{shortMoment(request.created_at)}</Text>
      </View>
      <MemberLink id={request.user_id} name={request.user?.full_name || 'Üye'} />
      {post && (
        <Text style={adminStyles.muted}>
          {`${post.format} · ${post.match_date} ${timeRange(post.match_time)} · ${post.venue}`}
        </Text>
      )}
      {link ? (
        <Pressable accessibilityRole="link" hitSlop={8} onPress={() => openExternal(webAddress(link))}>
          <Text numberOfLines={1} style={styles.link}>
            <Ic name="logo-instagram" size={13} />
            {`  ${link}`}
          </Text>
        </Pressable>
      ) : (
        <Text style={adminStyles.muted}>
          {`Link yok (hikâye olabilir): Instagram'da @${PELTO_INSTAGRAM} etiket bildirimlerine bak.`}
        </Text>
      )}
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: {gap: 8},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  link: {...adminStyles.text, color: A.accent2},
});
