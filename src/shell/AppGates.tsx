import {AnnouncementGate} from '@/account/AnnouncementGate';
import {BanGate} from '@/account/BanGate';
import {PinGate} from '@/account/PinGate';
import {ProfileCompleteGate} from '@/account/ProfileCompleteGate';
import {WelcomeGuide} from '@/account/WelcomeGuide';
import {WhatsNewGate} from '@/account/WhatsNewGate';
import {FriendOnlineToast} from '@/social/FriendOnlineToast';
import {UpdateGate} from './UpdateGate';

/** What may step in front of the app once it has opened. Each decides for itself when to show. */
export function AppGates() {
  return (
    <>
      <WhatsNewGate />
      <WelcomeGuide />
      <AnnouncementGate />
      <PinGate />
      <ProfileCompleteGate />
      <UpdateGate />
      <FriendOnlineToast />
      <BanGate />
    </>
  );
}
