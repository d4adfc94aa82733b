import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {longMoment} from '@/admin/moments';
import {SectionLabel} from '@/admin/SectionLabel';
import {TextField} from '@/admin/TextField';
import {ask} from '@/kit/ask';
import {Font} from '@/kit/Font';
import {showAlert} from '@/kit/showAlert';
import type {MemberSection} from './memberAdministration';

/** The member's warnings. The third suspends the account. */
export function MemberPenalties({member, act, busy}: MemberSection) {
  const [reason, setReason] = useState('');
  const count = member.penalties;
  const next = count + 1;
  const last = next >= 3;

  function penalize() {
    const why = reason.trim();
    if (!why) return showAlert('Ceza', 'Ceza sebebini yaz.');
    const warning = last ? '\nBu 3. ceza: hesap süresiz banlanacak.' : '';
    const question = `${member.name} kullanıcısına ${next}/3. ceza verilecek.${warning}\nSebep: ${why}`;
    ask('Ceza ver', question, 'Ceza ver', async () => {
      const done = await act(
        'penalty',
        async backend => {
          const {data: latest, error} = await backend.from('user_penalties').select('id').eq('user_id', member.id);
          if (error) return {error};
          if (latest.length !== count) {
            return {error: 'Üyenin ceza sayısı bu arada değişti. Yeni sayıya bakıp yeniden karar ver.'};
          }
          return backend.rpc('admin_penalize', {p_user: member.id, reason: why});
        },
        last ? 'Ceza verildi; hesap süresiz banlandı.' : `Ceza verildi (${next}/3).`,
      );
      if (done) setReason('');
    });
  }
  function clear() {
    const question = 'Bu kullanıcının bütün cezaları silinsin mi? (Ban varsa ayrıca kaldırılmalı.)';
    ask('Cezaları sıfırla', question, 'Sıfırla', () =>
      act('clear', backend => backend.rpc('admin_clear_penalties', {p_user: member.id}), 'Cezalar sıfırlandı.'),
    );
  }
  return (
    <>
      <SectionLabel>CEZA (3 HAK · 3. CEZADA SÜRESİZ BAN)</SectionLabel>
      <Card style={styles.card}>
        <View style={adminStyles.row}>
          {[1, 2, 3].map(place => (
            <View
              key={place}
              style={[
                styles.circle,
                place <= count && {backgroundColor: place === 3 ? A.danger : A.accent, borderColor: 'transparent'},
              ]}
            >
              <Text style={[styles.number, place <= count && styles.onFilled]}>{place}</Text>
            </View>
          ))}
        </View>
        <TextField
          value={reason}
          onChangeText={setReason}
          maxLength={300}
          placeholder="Ceza sebebi (ör. maça gelmedi, küfür)"
        />
        <View style={adminStyles.row}>
          <AdminButton
            kind="danger"
            icon="warning-outline"
            label={last ? 'Ceza ver (ban)' : 'Ceza ver'}
            busy={busy('penalty')}
            style={adminStyles.fill}
            onPress={penalize}
          />
          {count > 0 && (
            <AdminButton kind="outline" icon="refresh" label="Sıfırla" busy={busy('clear')} onPress={clear} />
          )}
        </View>
        {member.history.map(({id, reason: why, created_at}, index) => (
          <Text key={id} style={adminStyles.muted}>
            {`${member.history.length - index}. ceza · ${longMoment(created_at)} — ${why}`}
          </Text>
        ))}
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  card: {gap: 10},
  circle: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: A.line,
  },
  number: {fontFamily: Font.black, fontSize: 13, color: A.muted},
  onFilled: {color: A.page},
});
