import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {pickSquarePhoto} from '@/account/photos';
import {color} from '@/kit/color';
import {EnergyButton} from '@/kit/EnergyButton';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {showAlert} from '@/kit/showAlert';
import {useMatches} from '@/matches/MatchesProvider';

/** Asks a member without a photo for one: nobody joins a match without. */
export function VerifyProfileCard() {
  const {profile} = useAuth();
  const photo = useMatches(state => state.currentPlayerAvatarUri);
  const setPhoto = useMatches(state => state.setCurrentPlayerAvatarUri);
  const uploading = useMatches(state => state.avatarUploading);
  const [busy, setBusy] = useState(false);
  if (!profile || photo) return null; // until the profile is read, nobody knows whether it has one

  async function addPhoto() {
    setBusy(true);
    try {
      const picked = await pickSquarePhoto({side: 800, quality: 0.82});
      if (picked) setPhoto(picked);
    } catch {
      showAlert('Fotoğraf seçilemedi', 'Lütfen tekrar dene ya da Profil sekmesinden ekle.');
    }
    setBusy(false);
  }
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.shield}>
          <Ic name="shield-checkmark" size={30} />
        </Text>
        <View style={styles.copy}>
          <Text role="heading" style={styles.title}>
            Profilini doğrula
          </Text>
          <Text style={styles.text}>
            Fotoğraflı hesaplar rakiplerine güven verir; bot ya da sahte hesap gibi görünmez.
          </Text>
        </View>
      </View>
      <View style={styles.divider} />
      <View style={styles.step}>
        <Text style={styles.done}>
          <Ic name="checkmark-circle" size={17} />
        </Text>
        <Text style={styles.done}>E-posta doğrulandı</Text>
      </View>
      <View style={styles.step}>
        <Text style={styles.open}>
          <Ic name="ellipse-outline" size={17} />
        </Text>
        <Text style={[styles.open, styles.rest]}>
          Profil fotoğrafı ekle <Text style={styles.note}>(ilanlara katılmak için şart)</Text>
        </Text>
      </View>
      <EnergyButton
        label="Fotoğraf ekle"
        accessibilityLabel="Profil fotoğrafı ekle"
        icon={<Ic name="camera" size={17} />}
        busy={busy || uploading}
        style={styles.button}
        onPress={addPhoto}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 10,
    marginHorizontal: 12,
    padding: 16,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.28)',
    backgroundColor: color.card,
  },
  head: {flexDirection: 'row', gap: 12},
  shield: {color: color.accent},
  copy: {flex: 1, gap: 2},
  title: {fontFamily: Font.display, fontSize: 20, lineHeight: 25, color: color.text},
  text: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.soft},
  divider: {height: StyleSheet.hairlineWidth, backgroundColor: color.line},
  step: {flexDirection: 'row', gap: 8},
  done: {fontFamily: Font.medium, fontSize: 14.5, lineHeight: 20, color: color.faint},
  open: {fontFamily: Font.semibold, fontSize: 14.5, lineHeight: 20, color: color.text},
  rest: {flex: 1},
  note: {fontFamily: Font.regular, fontSize: 12.5, color: color.faint},
  button: {height: 46, marginTop: 4},
});
