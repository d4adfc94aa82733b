import {router} from 'expo-router';
import {useEffect, useState} from 'react';
import {serverNow} from '@/backend/serverTime';
import {Modal} from '@/kit/Modal';
import {SCREENSHOT_MODE} from '@/kit/screenshotMode';
import {readItem, writeItem} from '@/kit/storage';
import {useAuth} from './AuthProvider';
import {setBusy} from './promptTurns';
import {WelcomeSlides} from './WelcomeSlides';

const WEEK = 7 * 24 * 60 * 60 * 1000;

/** Greets new members once, and sends them on to their first match. */
export function WelcomeGuide() {
  const user = useAuth().session?.user;
  const [memberId, createdAt] = [user?.id, user?.created_at];
  const [open, setOpen] = useState(false);

  useEffect(() => {
    const isNew = createdAt !== undefined && serverNow() - Date.parse(createdAt) < WEEK;
    const isDue = memberId !== undefined && isNew && !SCREENSHOT_MODE;
    setBusy('welcome', isDue);
    if (!isDue) return;
    let current = true;
    readItem(doneKey(memberId)).then(done => {
      if (!current) return;
      if (done) setBusy('welcome', false);
      else setOpen(true);
    });
    return () => {
      current = false;
    };
  }, [memberId, createdAt]);

  if (!memberId || !open) return null;
  const finish = (route?: string) => {
    writeItem(doneKey(memberId), '1');
    setOpen(false);
    setBusy('welcome', false);
    if (!route) return;
    setBusy('visit', true);
    setTimeout(() => router.push(route), 250); // once the guide has faded
  };
  return (
    <Modal transparent animationType="fade" statusBarTranslucent onRequestClose={() => finish()}>
      <WelcomeSlides onSkip={() => finish()} onFindMatch={() => finish('/map-selection?mode=match')} />
    </Modal>
  );
}

const doneKey = (memberId: string) => `pelto-welcome:${memberId}`;
