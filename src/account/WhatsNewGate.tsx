import {useEffect, useState} from 'react';
import {WHATS_NEW} from '@/data/whatsNew';
import {Modal} from '@/kit/Modal';
import {readItem, writeItem} from '@/kit/storage';
import {useAuth} from './AuthProvider';
import {setBusy} from './promptTurns';
import {WhatsNewView} from './WhatsNewView';

/** Shows each member once what their new version of the app brought. */
export function WhatsNewGate() {
  const user = useAuth().session?.user;
  const [memberId, createdAt] = [user?.id, user?.created_at];
  const [open, setOpen] = useState(false);

  useEffect(() => {
    setBusy('whatsNew', memberId !== undefined);
    if (!memberId) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let current = true;
    readItem(seenKey(memberId)).then(seen => {
      if (!current) return;
      const isNewcomer = createdAt !== undefined && Date.parse(createdAt) >= Date.parse(WHATS_NEW.since);
      if (seen !== WHATS_NEW.id && !isNewcomer) {
        timer = setTimeout(() => setOpen(true), 900);
        return;
      }
      if (isNewcomer) writeItem(seenKey(memberId), WHATS_NEW.id);
      setBusy('whatsNew', false);
    });
    return () => {
      current = false;
      clearTimeout(timer);
    };
  }, [memberId, createdAt]);

  if (!memberId || !open) return null;
  const close = () => {
    writeItem(seenKey(memberId), WHATS_NEW.id);
    setOpen(false);
    setBusy('whatsNew', false);
  };
  return (
    <Modal transparent animationType="fade" statusBarTranslucent onRequestClose={close}>
      <WhatsNewView onClose={close} />
    </Modal>
  );
}

const seenKey = (memberId: string) => `pelto-whats-new:${memberId}`;
