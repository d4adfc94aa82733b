import {useSegments} from 'expo-router';
import {AnnouncementGate} from '@/account/AnnouncementGate';
import {BanGate} from '@/account/BanGate';
import {PinGate} from '@/account/PinGate';
import {ProfileCompleteGate} from '@/account/ProfileCompleteGate';
import {WelcomeGuide} from '@/account/WelcomeGuide';
import {WhatsNewGate} from '@/account/WhatsNewGate';
import {useLater} from '@/kit/useLater';
import {SeasonEndGate} from '@/matches/SeasonEndGate';
import {MatchAlertGate} from '@/sharing/MatchAlertGate';
import {FriendOnlineToast} from '@/social/FriendOnlineToast';
import {UpdateGate} from './UpdateGate';

/** What may step in front of the app once it has opened. Each decides for itself when to show. */
export function AppGates() {
  // Whoever came through the mail to choose a new password does that first.
  const isResetting = (useSegments()[0] as string | undefined) === 'reset-password';
  const opened = useLater(100); // the first screen comes before them
  if (!opened) return null;
  return (
    <>
      {!isResetting && (
        <>
          <MatchAlertGate />
          <SeasonEndGate />
          <WhatsNewGate />
          <WelcomeGuide />
          <AnnouncementGate />
          <ProfileCompleteGate />
        </>
      )}
      <PinGate />
      <UpdateGate />
      <FriendOnlineToast />
      <BanGate />
    </>
  );
}
