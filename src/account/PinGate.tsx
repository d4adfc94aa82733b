import {useSegments} from 'expo-router';
import {useEffect, useState} from 'react';
import {supabase} from '@/backend/client';
import {useAuth} from './AuthProvider';
import {PinSheet} from './PinSheet';
import {setBusy, waitForTurn} from './promptTurns';

/** Who has finished is not asked again before the next start of the app. */
const finished = new Set<string>();

/** Has members whose password is older than the six-digit rule choose a new one. */
export function PinGate() {
  'use no memo'; // `finished` is no state
  const user = useAuth().session?.user;
  const memberId = user?.id;
  // A member who came to choose a new password is doing it already.
  const isResetting = (useSegments()[0] as string | undefined) === 'reset-password';
  const [opened, setOpened] = useState(false);

  // An open sheet stays to say that the password is saved, though the account has its mark by then.
  const isOpen = memberId !== undefined && opened && !isResetting;
  const isDue =
    supabase !== null &&
    memberId !== undefined &&
    user?.user_metadata.pin_set !== true &&
    !finished.has(memberId) &&
    !isResetting;

  useEffect(() => {
    setBusy('pin', isDue || isOpen);
    if (isDue && !isOpen) return waitForTurn({after: ['whatsNew'], delay: 600, interval: 800}, () => setOpened(true));
  }, [isDue, isOpen]);

  if (!isOpen) return null;
  const finish = () => {
    finished.add(memberId);
    setOpened(false);
  };
  return <PinSheet onDone={finish} />;
}
