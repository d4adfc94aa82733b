import {useSegments} from 'expo-router';
import {useEffect, useState} from 'react';
import {supabase} from '@/backend/client';
import {useAuth} from './AuthProvider';
import {PinSheet} from './PinSheet';
import {setBusy, waitForTurn} from './promptTurns';

/** Has members whose password is older than the six-digit rule choose a new one. */
export function PinGate() {
  const user = useAuth().session?.user;
  const memberId = user?.id;
  // A member who came to choose a new password is doing it already.
  const isResetting = (useSegments()[0] as string | undefined) === 'reset-password';
  const [finished, setFinished] = useState<string[]>([]);
  const [openFor, setOpenFor] = useState<string>();

  // An open sheet stays to say that the password is saved, though the account has its mark by then.
  const isOpen = memberId !== undefined && openFor === memberId && !isResetting;
  const isDue =
    supabase !== null &&
    memberId !== undefined &&
    user?.user_metadata.pin_set !== true &&
    !finished.includes(memberId) &&
    !isResetting;

  useEffect(() => {
    setBusy('pin', isDue || isOpen);
    if (isDue && !isOpen)
      return waitForTurn({after: ['whatsNew'], delay: 600, interval: 800}, () => setOpenFor(memberId));
  }, [isDue, isOpen, memberId]);

  if (!isOpen) return null;
  const finish = () => {
    setFinished(known => [...known, memberId]);
    setOpenFor(undefined);
  };
  return <PinSheet key={memberId} onDone={finish} />;
}
