import {router, useLocalSearchParams} from 'expo-router';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {suspensionOf} from '@/account/suspension';
import {A} from '@/admin/A';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {longMoment} from '@/admin/moments';
import {Tag} from '@/admin/Tag';
import {serverNow} from '@/backend/serverTime';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {LoadFailed} from '@/kit/LoadFailed';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Notice} from '@/kit/Notice';
import {Pressable} from '@/kit/Pressable';
import {AdminAchievements} from './AdminAchievements';
import {AdminPoints} from './AdminPoints';
import {MemberAccount} from './MemberAccount';
import {MemberBan} from './MemberBan';
import {MemberPenalties} from './MemberPenalties';
import {MemberSupport} from './MemberSupport';
import {type AdministeredMember, useAdministeredMember} from './memberAdministration';
import {PenaltyTag} from './PenaltyTag';

/** One member, as operators see them: who it is, and everything that they can do about them. */
export function AdminMember() {
  const {id} = useLocalSearchParams<{id: string}>();
  const {data: member, error, refetch, act, busy} = useAdministeredMember(id);
  if (!member) {
    return (
      <AdminPage title="Üye" subtitle="Üye yönetimi">
        {error && <LoadFailed message={error.message} onRetry={refetch} />}
        {member === null && <Notice icon="person-outline" title="Böyle bir üye yok." />}
        {member === undefined && !error && <ActivityIndicator color={A.accent} style={adminStyles.loading} />}
      </AdminPage>
    );
  }
  const section = {member, act, busy};
  return (
    <AdminPage title={member.name} subtitle={member.username ? `@${member.username}` : 'Üye yönetimi'}>
      {error && <LoadFailed small message="Yenilenemedi; gördüklerin eski olabilir." onRetry={refetch} />}
      <Identity member={member} />
      <MemberPenalties {...section} />
      <MemberBan key={member.banned_until} {...section} />
      <MemberAccount {...section} />
      <AdminPoints userId={member.id} current={member.points} onChanged={refetch} />
      <AdminAchievements userId={member.id} />
      <MemberSupport {...section} />
    </AdminPage>
  );
}

function Identity({member}: {member: AdministeredMember}) {
  return (
    <Card style={styles.identity}>
      <View style={styles.person}>
        <MemberPhoto name={member.name} url={member.avatar_url} size={62} />
        <View style={adminStyles.fill}>
          <Text style={styles.name}>{member.name}</Text>
          <Text selectable style={adminStyles.muted}>
            {member.email || 'e-posta yok'}
          </Text>
          <View style={[adminStyles.wrapRow, styles.tags]}>
            {member.is_admin && <Tag label="YÖNETİCİ" tone={A.accent} />}
            {suspensionOf(member, serverNow()) ? (
              <Tag label="BANLI" tone={A.danger} />
            ) : (
              <Tag label="AKTİF" tone={A.ok} />
            )}
            <PenaltyTag count={member.penalties} />
          </View>
        </View>
      </View>
      <View style={adminStyles.row}>
        <Fact label="Puan" value={grouped(member.points)} />
        <Fact label="Galibiyet" value={`${member.wins}`} />
        <Fact label="Semt" value={member.district || '—'} />
      </View>
      <Text style={adminStyles.muted}>{`Katıldı: ${longMoment(member.joined_at)}`}</Text>
      <Text style={adminStyles.muted}>{`Son giriş: ${longMoment(member.last_sign_in_at)}`}</Text>
      <Pressable accessibilityRole="link" hitSlop={10} onPress={() => router.push(`/player/${member.id}`)}>
        <Text style={styles.link}>
          {'Uygulamadaki profilini aç  '}
          <Ic name="open-outline" size={13} />
        </Text>
      </Pressable>
    </Card>
  );
}

function Fact({label, value}: {label: string; value: string}) {
  return (
    <View style={styles.fact}>
      <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.7} style={styles.value}>
        {value}
      </Text>
      <Text style={adminStyles.muted}>{label}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  identity: {gap: 10},
  person: {flexDirection: 'row', alignItems: 'center', gap: 14},
  name: {fontFamily: Font.black, fontSize: 18, lineHeight: 23, color: A.text},
  tags: {marginTop: 6, gap: 6},
  fact: {flexGrow: 1, flexShrink: 1, minWidth: 0, padding: 10, borderRadius: 12, backgroundColor: A.card2},
  value: {fontFamily: Font.black, fontSize: 17, color: A.text},
  link: {paddingVertical: 4, fontFamily: Font.bold, fontSize: 13, color: A.accent2},
});
