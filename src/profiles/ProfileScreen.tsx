import {useState} from 'react';
import {useAuth} from '@/account/AuthProvider';
import {confirmSignOut} from '@/account/confirmations';
import {SectionScreen} from '@/kit/SectionScreen';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {useMatches} from '@/matches/MatchesProvider';
import {EditMenu} from './EditMenu';
import {MainMenu} from './MainMenu';
import {OwnHero} from './OwnHero';
import {ProfileHeaderActions} from './ProfileHeaderActions';
import {SignOutButton} from './SignOutButton';

/** The sheets over the profile. One at a time is open. */
type ProfileSheet = 'edit' | 'menu' | 'age';

/** The member's own profile. */
export function ProfileScreen() {
  const {enabled, session, signOut} = useAuth();
  const {control} = usePullRefresh();
  const name = useMatches(state => state.playerName);
  const photo = useMatches(state => state.currentPlayerAvatarUri);
  const [sheet, setSheet] = useState<ProfileSheet | null>(null);
  const close = () => setSheet(null);
  const signedIn = enabled && session !== null;
  return (
    <>
      <SectionScreen
        theme="night"
        title={name}
        subtitle=""
        hideIntro
        rows={[]}
        headerActions={<ProfileHeaderActions onMenu={() => setSheet('menu')} />}
        profileBackgroundImage={photo ?? undefined}
        heroContent={<OwnHero onEdit={() => setSheet('edit')} onEditAge={() => setSheet('age')} />}
        middleContent={signedIn && <SignOutButton label="ÇIKIŞ YAP" onPress={() => confirmSignOut(signOut)} />}
        refreshControl={control}
      />
      <MainMenu visible={sheet === 'menu'} onClose={close} />
      <EditMenu visible={sheet === 'edit'} onClose={close} />
    </>
  );
}
