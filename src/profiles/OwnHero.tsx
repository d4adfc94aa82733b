import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {glass} from '@/kit/glass';
import {Ic} from '@/kit/Ic';
import {initials} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {useMatches} from '@/matches/MatchesProvider';
import {useFollowCounts} from '@/social/followLists';
import {chooseAvatar} from './chooseAvatar';
import {Hero} from './Hero';
import {ProfileFigures} from './ProfileFigures';

interface Props {
  onEdit: () => void;
  onEditAge: () => void;
}

/** Who the member is, with the ways to change it. */
export function OwnHero({onEdit, onEditAge}: Props) {
  const memberId = useAuth().session?.user.id;
  const {playerName, playerUsername, playerPoints, playerAge, activePlayerRegion, ...own} = useMatches();
  const follows = useFollowCounts(memberId);
  const about = [
    playerUsername && `@${playerUsername}`,
    playerAge ? `${playerAge} yaş` : 'Yaş ekle',
    activePlayerRegion ? `${activePlayerRegion.district}, ${activePlayerRegion.city}` : 'Semt seç',
  ];
  const addPhoto = (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Profil fotoğrafı ekle"
      style={({pressed}) => [styles.addPhoto, pressed && styles.pressed]}
      onPress={() => chooseAvatar(own.setCurrentPlayerAvatarUri)}
    >
      <View style={styles.circle}>
        <Text style={styles.initials}>{initials(playerName)}</Text>
      </View>
      <Text style={styles.addText}>
        <Ic name="camera-outline" size={14} />
        {'  FOTOĞRAF EKLE'}
      </Text>
    </Pressable>
  );
  return (
    <Hero name={playerName} portrait={own.currentPlayerAvatarUri ? null : addPhoto}>
      <Pressable accessibilityRole="button" accessibilityLabel="Yaşı düzenle" hitSlop={6} onPress={onEditAge}>
        <Text numberOfLines={2} style={styles.about}>
          {about.filter(Boolean).join('  ·  ')}
        </Text>
      </Pressable>
      {/* The sportsmanship rating belongs here. */}
      <ProfileFigures points={playerPoints} rating={null} follows={follows} followsOf="me" />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Profili düzenle"
        style={({pressed}) => [styles.edit, pressed && styles.pressed]}
        onPress={onEdit}
      >
        <Text style={styles.editText}>
          <Ic name="create-outline" size={16} />
          {'  Profili düzenle'}
        </Text>
      </Pressable>
    </Hero>
  );
}

const styles = StyleSheet.create({
  addPhoto: {alignSelf: 'center', alignItems: 'center', gap: 10, marginBottom: 16},
  circle: {
    width: 104,
    height: 104,
    borderRadius: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: color.accent,
    backgroundColor: 'rgba(221,244,0,0.12)',
  },
  initials: {fontFamily: Font.displayBlack, fontSize: 38, color: color.accent},
  addText: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 0.6, color: color.accent},
  pressed: {opacity: 0.7},
  about: {
    fontFamily: Font.medium,
    fontSize: 14.5,
    lineHeight: 21,
    color: color.soft,
    textAlign: 'center',
    marginTop: 6,
    textShadowColor: 'rgba(0,0,0,0.6)',
    textShadowRadius: 6,
  },
  edit: {
    ...glass.normal,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 14,
    borderRadius: 23,
  },
  editText: {fontFamily: Font.bold, fontSize: 15, color: color.text},
});
