import {StyleSheet, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {SectionLabel} from '@/admin/SectionLabel';
import {ask} from '@/kit/ask';
import {showAlert} from '@/kit/showAlert';
import type {MemberSection} from './memberAdministration';

/** The member's password and what they are besides a player. */
export function MemberAccount({member, act, busy}: MemberSection) {
  const {resetPassword} = useAuth();
  const {id, name, email, is_admin: operator, is_coach: coach} = member;

  function sendReset() {
    if (!email) return showAlert('Şifre', 'E-posta bulunamadı.');
    const question = `${email} adresine şifre sıfırlama bağlantısı gönderilecek.`;
    const send = () => act('password', () => resetPassword(email), 'Sıfırlama bağlantısı gönderildi.');
    ask('Şifre sıfırla', question, 'Gönder', send, 'default');
  }
  function switchOperator() {
    const change = () =>
      act(
        'operator',
        backend => backend.rpc('admin_set_admin', {p_user: id, make_admin: !operator}),
        operator ? 'Yöneticilikten çıkarıldı.' : 'Artık yönetici.',
      );
    if (operator) ask('Yöneticilikten çıkar', `${name} artık yönetici olmayacak.`, 'Çıkar', change);
    else ask('Yönetici yap', `${name} yönetici olacak ve bu panele erişebilecek.`, 'Yönetici yap', change, 'default');
  }
  function switchCoach() {
    const change = () =>
      act(
        'coach',
        backend => backend.rpc('admin_set_coach', {p_user: id, p_coach: !coach}),
        coach ? 'Koç rozeti alındı.' : 'Koç rozeti verildi.',
      );
    const promise = `${name} ders ve ücretli antrenman ilanı açabilecek (12 kişiye kadar). Ödemeler uygulama dışında.`;
    if (coach) ask('Koç rozetini al', `${name} artık ders ilanı açamayacak.`, 'Rozeti al', change);
    else ask('Koç rozeti ver', promise, 'Rozeti ver', change, 'default');
  }
  return (
    <>
      <SectionLabel>HESAP</SectionLabel>
      <View style={styles.buttons}>
        <AdminButton
          kind="blue"
          icon="key-outline"
          label="Şifre sıfırla"
          busy={busy('password')}
          style={styles.button}
          onPress={sendReset}
        />
        <AdminButton
          kind={operator ? 'danger' : 'outline'}
          icon="shield-checkmark-outline"
          label={operator ? 'Yöneticilikten çıkar' : 'Yönetici yap'}
          busy={busy('operator')}
          style={styles.button}
          onPress={switchOperator}
        />
        <AdminButton
          kind={coach ? 'danger' : 'ok'}
          icon="school-outline"
          label={coach ? 'Koç rozetini al' : 'Koç rozeti ver'}
          busy={busy('coach')}
          style={styles.button}
          onPress={switchCoach}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  buttons: {...adminStyles.wrapRow},
  button: {flexGrow: 1, flexBasis: '45%'},
});
