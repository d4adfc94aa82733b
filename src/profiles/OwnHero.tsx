import {StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {glass} from '@/kit/glass';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {useMatches} from '@/matches/MatchesProvider';
import {ContactLinks, contactPill} from './ContactLinks';
import {chooseAvatar} from './chooseAvatar';
import {About, Hero, Portrait} from './Hero';
import {ProfileFigures} from './ProfileFigures';

interface Props {
  /** Whether a photo shows behind the page. */
  hasPhoto: boolean;
  /** Opens a sheet: the list of all that can be changed, or one of its entries. */
  onEdit: (sheet: 'edit' | 'age' | 'links') => void;
}

/** Who the member is, with the ways to change it. */
export function OwnHero({hasPhoto, onEdit}: Props) {
  const memberId = useMemberId();
  const {playerName, playerUsername, playerPoints, playerAge, activePlayerRegion, ...own} = useMatches();
  const about = [
    playerUsername && `@${playerUsername}`,
    playerAge ? `${playerAge} yaş` : 'Yaş ekle',
    activePlayerRegion ? `${activePlayerRegion.district}, ${activePlayerRegion.city}` : 'Semt seç',
  ];
  const addPhoto = (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={own.currentPlayerAvatarUri ? 'Profil fotoğrafını değiştir' : 'Profil fotoğrafı ekle'}
      style={({pressed}) => [styles.addPhoto, pressed && styles.pressed]}
      onPress={() => chooseAvatar(own.setCurrentPlayerAvatarUri)}
    >
      <Portrait name={playerName} />
      {/* One that is only out of reach is not missing. */}
      {!own.currentPlayerAvatarUri && (
        <Text style={styles.addText}>
          <Ic name="camera-outline" size={14} />
          {'  FOTOĞRAF EKLE'}
        </Text>
      )}
    </Pressable>
  );
  return (
    <Hero memberId={memberId} name={playerName} portrait={hasPhoto ? null : addPhoto}>
      <Pressable accessibilityRole="button" accessibilityLabel="Yaşı düzenle" hitSlop={6} onPress={() => onEdit('age')}>
        <About parts={about} />
      </Pressable>
      <ProfileFigures points={playerPoints} memberId={memberId} followsOf="me" />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Profili düzenle"
        style={({pressed}) => [styles.edit, pressed && styles.pressed]}
        onPress={() => onEdit('edit')}
      >
        <Text style={styles.editText}>
          <Ic name="create-outline" size={16} />
          {'  Profili düzenle'}
        </Text>
      </Pressable>
      <View style={styles.links}>
        <ContactLinks {...own.socialLinks} />
        {!own.socialLinks.whatsapp && !own.socialLinks.instagram && (
          <Pressable
            accessibilityRole="button"
            style={({pressed}) => [contactPill.pill, styles.addLinks, pressed && styles.pressed]}
            onPress={() => onEdit('links')}
          >
            <Text style={contactPill.text}>
              <Ic name="add" size={15} />
              {'  WhatsApp / Instagram ekle'}
            </Text>
          </Pressable>
        )}
      </View>
    </Hero>
  );
}

const styles = StyleSheet.create({
  addPhoto: {alignSelf: 'center', alignItems: 'center', marginBottom: 16},
  addText: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 0.6, color: color.accent},
  pressed: {opacity: 0.7},
  edit: {
    ...glass.normal,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 14,
    borderRadius: 23,
  },
  links: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8, marginTop: 12},
  addLinks: {borderStyle: 'dashed', backgroundColor: 'transparent', borderTopColor: 'rgba(255,255,255,0.26)'},
  editText: {fontFamily: Font.bold, fontSize: 15, color: color.text},
});
