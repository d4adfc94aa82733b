import {router} from 'expo-router';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import {useCloseThen} from '@/kit/useCloseThen';
import {useMatches} from '@/matches/MatchesProvider';
import {chooseAvatar} from './chooseAvatar';
import {genderLabel} from './GenderSheet';
import {type MenuEntry, MenuSheet} from './MenuSheet';

export type ProfileField = 'age' | 'gender' | 'regions' | 'links';

interface Props {
  visible: boolean;
  onClose: () => void;
  /** Opens the sheet that changes this. */
  onEdit: (field: ProfileField) => void;
}

/** What of their profile the member can change. */
export function EditMenu({visible, onClose, onEdit}: Props) {
  const {profile} = useAuth();
  const {playerAge, activePlayerRegion, setCurrentPlayerAvatarUri} = useMatches();
  const {closeThen, onDismiss} = useCloseThen(onClose);
  const signedIn = useMemberId() !== null;
  const edit = (field: ProfileField) => () => closeThen(() => onEdit(field));

  const entries: (MenuEntry | false)[] = [
    {
      icon: 'camera-outline',
      title: 'Fotoğrafı değiştir',
      onPress: () => closeThen(() => chooseAvatar(setCurrentPlayerAvatarUri)),
    },
    {
      icon: 'calendar-outline',
      title: 'Yaşı düzenle',
      value: playerAge ? String(playerAge) : null,
      onPress: edit('age'),
    },
    signedIn && {
      icon: 'male-female-outline',
      title: 'Cinsiyet',
      value: genderLabel(profile?.gender),
      onPress: edit('gender'),
    },
    {
      icon: 'location-outline',
      title: 'Semt ve şehir',
      value: activePlayerRegion?.district,
      onPress: edit('regions'),
    },
    signedIn && {
      icon: 'tennisball-outline',
      title: 'Oyun tarzım',
      value: 'Seviye, tercih, zaman',
      onPress() {
        onClose();
        router.push('/play-style');
      },
    },
    {icon: 'share-social-outline', title: 'WhatsApp ve Instagram', onPress: edit('links')},
  ];
  return (
    <MenuSheet
      visible={visible}
      caption="Profili düzenle"
      groups={[{label: 'PROFİL', entries: entries.filter(entry => entry !== false)}]}
      onClose={onClose}
      onDismiss={onDismiss}
    />
  );
}
