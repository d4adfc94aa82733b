import {useMatches} from '@/matches/MatchesProvider';
import {chooseAvatar} from './chooseAvatar';
import {MenuSheet} from './MenuSheet';
import {useCloseThen} from './useCloseThen';

interface Props {
  visible: boolean;
  onClose: () => void;
}

/** What of their profile the member can change. */
export function EditMenu({visible, onClose}: Props) {
  const setPhoto = useMatches(state => state.setCurrentPlayerAvatarUri);
  const {closeThen, onDismiss} = useCloseThen(onClose);
  const entries = [
    {
      icon: 'camera-outline' as const,
      title: 'Fotoğrafı değiştir',
      onPress: () => closeThen(() => chooseAvatar(setPhoto)),
    },
  ];
  return (
    <MenuSheet
      visible={visible}
      caption="Profili düzenle"
      groups={[{label: 'PROFİL', entries}]}
      onClose={onClose}
      onDismiss={onDismiss}
    />
  );
}
