import {Image} from 'expo-image';
import {StyleSheet, View} from 'react-native';
import {pickSquarePhoto} from '@/account/photos';
import {SmallButton} from '@/kit/SmallButton';
import {showAlert} from '@/kit/showAlert';
import {TournamentLogo} from './TournamentLogo';
import type {TournamentDraft} from './tournamentForm';

interface Props {
  draft: Pick<TournamentDraft, 'logo' | 'photo'>;
  onChange: (change: Pick<TournamentDraft, 'photo'> & Partial<Pick<TournamentDraft, 'logo'>>) => void;
}

/** The tournament's logo. Without one the app's own stands there. */
export function LogoField({draft: {logo, photo}, onChange}: Props) {
  async function choose() {
    const picked = await pickSquarePhoto().catch(() => showAlert('Logo', 'Fotoğraf seçilemedi.'));
    if (picked) onChange({photo: picked});
  }
  const chosen = photo ?? logo;
  return (
    <View style={styles.row}>
      {photo ? <Image source={photo} style={styles.photo} /> : <TournamentLogo url={logo} size={64} />}
      <View style={styles.actions}>
        <SmallButton kind="ghost" label={chosen ? 'Logoyu değiştir' : 'Logo / fotoğraf ekle'} onPress={choose} />
        {chosen && (
          <SmallButton kind="red" label="Kaldır (PELTO logosu)" onPress={() => onChange({photo: null, logo: null})} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 14},
  photo: {width: 64, height: 64, borderRadius: 32},
  actions: {flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 8},
});
