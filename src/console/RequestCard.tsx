import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {Tag} from '@/admin/Tag';
import {TextField} from '@/admin/TextField';
import {useWrites} from '@/admin/useWrites';
import {ask} from '@/kit/ask';
import {grouped} from '@/kit/grouped';
import {upper} from '@/kit/upper';
import {formatDateTime} from '@/tournaments/localDateTime';
import {
  adminDecideRequest,
  REQUEST_STATUS_LABEL,
  type ReceivedRequest,
  requestText,
} from '@/tournaments/tournamentRequests';
import {DecisionButtons} from './DecisionButtons';
import {MemberLink} from './MemberLink';

const TONES = {pending: A.accent, approved: A.ok, rejected: A.danger, withdrawn: '#8A94A8'};

interface Props {
  request: ReceivedRequest;
  onDecided: () => unknown;
}

/** A member who wants a tournament of their own. The answer goes out in the support thread. */
export function RequestCard({request, onDecided}: Props) {
  const {write, busy} = useWrites();
  const running = busy('approved') ? 'approved' : busy('rejected') ? 'rejected' : null;
  const [note, setNote] = useState('');
  const {id, user, status, start_date, fee, prize} = request;
  const waits = status === 'pending';

  function decide(decision: 'approved' | 'rejected') {
    const approved = decision === 'approved';
    const remark = note.trim();
    const message = `${user?.full_name || 'Oyuncu'} kişisine PELTO SUPPORT'tan ${approved ? 'onay' : 'ret'} mesajı gider.`;
    const send = async () => {
      if (await write(decision, {title: 'Hata'}, () => adminDecideRequest(id, decision, remark))) await onDecided();
    };
    ask(
      approved ? 'Başvuruyu onayla' : 'Başvuruyu reddet',
      message + (remark && `\nNot: ${remark}`),
      approved ? 'Onayla' : 'Reddet',
      send,
      approved ? 'default' : undefined,
    );
  }
  const facts = [
    requestText(request),
    [request.venue, request.district, request.city].filter(Boolean).join(', '),
    start_date && `Başlangıç: ${start_date}`,
    `Ücret: ${fee > 0 ? `${grouped(fee)} TL` : 'Ücretsiz'}`,
    prize && `Ödül: ${prize}`,
  ];
  return (
    <Card style={[styles.card, waits && styles.waiting]}>
      <View style={styles.head}>
        <Tag label={upper(REQUEST_STATUS_LABEL[status])} tone={TONES[status]} />
        <Text style={adminStyles.muted}>{formatDateTime(request.created_at)}</Text>
      </View>
      <Text style={adminStyles.strong}>{request.title}</Text>
      {user && (
        <MemberLink
          id={request.user_id}
          name={user.full_name || 'Üye'}
          note={[`${grouped(user.points)} puan`, [user.district, user.city].filter(Boolean).join(', ')].join(' · ')}
        />
      )}
      {facts.filter(Boolean).map(fact => (
        <Text key={fact} style={adminStyles.muted}>
          {fact}
        </Text>
      ))}
      {request.note !== '' && <Text style={adminStyles.text}>{request.note}</Text>}
      {request.admin_note && <Text style={adminStyles.muted}>{`Yönetici notu: ${request.admin_note}`}</Text>}
      {waits && (
        <>
          <TextField value={note} onChangeText={setNote} maxLength={1000} placeholder="Oyuncuya not (isteğe bağlı)" />
          <DecisionButtons running={running} onDecide={decide} />
        </>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: {gap: 6},
  waiting: {borderColor: A.accent},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
});
