import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {FormScroll} from '@/kit/FormScroll';
import {goBack} from '@/kit/goBack';
import {PageHeader} from '@/kit/PageHeader';
import {showAlert} from '@/kit/showAlert';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {CourtForm} from './CourtForm';
import {type CourtFormValues, suggestCourt} from './courts';

/** Where a member adds a court to the directory, for the operators to look at. */
export function SuggestCourtScreen() {
  const {profile} = useAuth();
  const onceInFront = useOnceInFront();
  const [busy, setBusy] = useState(false);

  async function send(values: CourtFormValues) {
    setBusy(true);
    const {error} = await suggestCourt(values);
    setBusy(false);
    if (error) return showAlert('Gönderilemedi', error);
    onceInFront(() =>
      showAlert('Teşekkürler!', 'Önerin yöneticiye gitti. Onaylanınca kort rehberine eklenir ve bildirim alırsın.', [
        {text: 'Tamam', onPress: () => goBack('/courts')},
      ]),
    );
  }

  return (
    <View style={styles.page}>
      <PageHeader title="Kort öner" parent="/courts" />
      <FormScroll style={styles.column}>
        <Text style={styles.intro}>
          Bildiğin bir kortu ekle; bilmediğin alanları boş bırakabilirsin. Yönetici kontrol edip onaylar.
        </Text>
        <CourtForm defaults={profile} busy={busy} submitLabel="Öneriyi gönder" onSubmit={send} />
      </FormScroll>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  column: {padding: 16, paddingBottom: 56},
  intro: {marginBottom: 6, fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.soft},
});
