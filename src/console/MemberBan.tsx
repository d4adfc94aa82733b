import {useState} from 'react';
import {StyleSheet, Text} from 'react-native';
import {suspensionOf} from '@/account/suspension';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {Choices} from '@/admin/Choices';
import {SectionLabel} from '@/admin/SectionLabel';
import {TextField} from '@/admin/TextField';
import {serverNow} from '@/backend/serverTime';
import {ask} from '@/kit/ask';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {showAlert} from '@/kit/showAlert';
import type {MemberSection} from './memberAdministration';

/** Null has no end. */
const BAN_DURATIONS = [
  {label: '1 gün', value: 1},
  {label: '7 gün', value: 7},
  {label: '30 gün', value: 30},
  {label: 'Süresiz', value: null},
];

/** Suspends the member, or ends the suspension that holds. */
export function MemberBan(section: MemberSection) {
  const suspension = suspensionOf(section.member, serverNow());
  return suspension ? <Suspended {...section} until={suspension.until} /> : <Suspend {...section} />;
}

function Suspended({member, act, busy, until}: MemberSection & {until: string | null}) {
  const lift = () => act('unban', backend => backend.rpc('admin_unban', {p_user: member.id}), 'Ban kaldırıldı.');
  return (
    <Card style={styles.suspended}>
      <Text style={styles.title}>
        <Ic name="ban" size={15} />
        {'  Hesap askıda'}
      </Text>
      <Text style={adminStyles.text}>{until ? `Bitiş: ${until}` : 'Süresiz'}</Text>
      {member.ban_reason && <Text style={adminStyles.text}>{`Sebep: ${member.ban_reason}`}</Text>}
      <AdminButton
        kind="ok"
        icon="lock-open-outline"
        label="Banı kaldır"
        busy={busy('unban')}
        onPress={() =>
          ask('Banı kaldır', `${member.name} kullanıcısının banı kaldırılsın mı?`, 'Kaldır', lift, 'default')
        }
      />
    </Card>
  );
}

function Suspend({member, act, busy}: MemberSection) {
  const [days, setDays] = useState<number | null>();
  const [reason, setReason] = useState('');
  function suspend() {
    if (days === undefined) return showAlert('Ban', 'Ban süresini seç.');
    const why = reason.trim();
    const length = days === null ? 'süresiz' : `${days} gün`;
    const question = `${member.name} ${length} banlanacak.${why && `\nSebep: ${why}`}`;
    ask('Banla', question, 'Banla', () =>
      act(
        'ban',
        // Without days it has no end, which the procedure's type doesn't tell.
        backend => backend.rpc('admin_ban', {p_user: member.id, days: days as number, reason: why}),
        'Kullanıcı banlandı. Uygulamayı açtığında askı ekranını görecek.',
      ),
    );
  }
  return (
    <>
      <SectionLabel>BANLA</SectionLabel>
      <Card style={styles.form}>
        <Choices options={BAN_DURATIONS} value={days} onChange={setDays} />
        <TextField
          value={reason}
          onChangeText={setReason}
          maxLength={300}
          placeholder="Ban sebebi (kullanıcıya gösterilir)"
        />
        <AdminButton kind="danger" icon="ban" label="Banla" busy={busy('ban')} onPress={suspend} />
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  suspended: {gap: 8, borderColor: A.danger},
  title: {fontFamily: Font.black, fontSize: 15, color: A.danger},
  form: {gap: 10},
});
