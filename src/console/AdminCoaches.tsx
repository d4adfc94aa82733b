import {type ReactNode, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {SectionLabel} from '@/admin/SectionLabel';
import {TextField} from '@/admin/TextField';
import {useRead} from '@/admin/useRead';
import {useWrites} from '@/admin/useWrites';
import {ask} from '@/kit/ask';
import {grouped} from '@/kit/grouped';
import {usePullRefresh} from '@/kit/usePullRefresh';
import type {ReceivedApplication} from '@/lessons/lessonRecords';
import {adminDecideCoach, fetchCoachApplications} from '@/lessons/lessons';
import {DecisionButtons} from './DecisionButtons';
import {DecisionTag} from './DecisionTag';
import {MemberLink} from './MemberLink';

const day = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'short'});

/** Members who want to teach. Whoever is approved may offer lessons. */
export function AdminCoaches() {
  const {data, error, refetch} = useRead(['coaches'], async () => ({
    data: await fetchCoachApplications(),
    error: null,
  }));
  const {control} = usePullRefresh({tint: A.accent});
  const pending = data?.filter(({status}) => status === 'pending');
  const decided = data?.filter(({status}) => status !== 'pending');
  return (
    <AdminPage title="Koçlar" subtitle="Koç başvuruları ve KOÇ rozeti" refreshControl={control}>
      <SectionLabel>{`BEKLEYEN BAŞVURULAR (${pending?.length ?? 0})`}</SectionLabel>
      <AdminList rows={pending} error={error} onRetry={refetch} empty="Bekleyen başvuru yok.">
        {application => (
          <Application key={application.id} application={application}>
            <Decision application={application} onDecided={refetch} />
          </Application>
        )}
      </AdminList>
      {decided && decided.length > 0 && <SectionLabel>SONUÇLANANLAR</SectionLabel>}
      {decided?.map(application => (
        <Application key={application.id} application={application} />
      ))}
      <Text style={adminStyles.muted}>
        {'Bir üyenin koçluğunu kaldırmak için: Üyeler > üye > Koç rozeti. ' +
          'Koçluğu kaldırılanın ders ilanları kendiliğinden gizlenir.'}
      </Text>
    </AdminPage>
  );
}

function Application({application, children}: {application: ReceivedApplication; children?: ReactNode}) {
  const {status, district, city, experience_years, certificate, bio, admin_note, user, created_at} = application;
  const place = [district, city].filter(Boolean).join(', ');
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <DecisionTag status={status} />
        <Text style={adminStyles.muted}>{day.format(new Date(created_at))}</Text>
      </View>
      <MemberLink id={application.user_id} name={user?.full_name || 'Üye'} />
      <Text style={adminStyles.muted}>
        {[place, `${experience_years}+ yıl deneyim`, user && `${grouped(user.points)} puan`]
          .filter(Boolean)
          .join(' · ')}
      </Text>
      {certificate && <Text style={adminStyles.text}>{`Belge: ${certificate}`}</Text>}
      <Text style={adminStyles.text}>{bio}</Text>
      {admin_note && <Text style={adminStyles.muted}>{`Not: ${admin_note}`}</Text>}
      {children}
    </Card>
  );
}

function Decision({application, onDecided}: {application: ReceivedApplication; onDecided: () => unknown}) {
  const {write, busy} = useWrites();
  const running = busy('approved') ? 'approved' : busy('rejected') ? 'rejected' : null;
  const [note, setNote] = useState('');
  const name = application.user?.full_name || 'Üye';
  async function decide(decision: 'approved' | 'rejected') {
    const {id} = application;
    if (await write(decision, {title: 'Olmadı'}, () => adminDecideCoach(id, decision, note))) await onDecided();
  }
  function approve() {
    const promise = `${name} KOÇ rozeti alacak ve ders ilanı verebilecek. PELTO SUPPORT'tan bilgi mesajı gider.`;
    ask('Koç olarak onayla', promise, 'Onayla', () => decide('approved'), 'default');
  }
  function reject() {
    const question = `${name} başvurusu reddedilecek; not PELTO SUPPORT mesajıyla iletilir.`;
    ask('Başvuruyu reddet', question, 'Reddet', () => decide('rejected'));
  }
  return (
    <>
      <TextField value={note} onChangeText={setNote} maxLength={500} placeholder="Üyeye not (isteğe bağlı)" />
      <DecisionButtons running={running} onDecide={decision => (decision === 'approved' ? approve() : reject())} />
    </>
  );
}

const styles = StyleSheet.create({
  card: {gap: 8},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
});
