import {useEffect, useState} from 'react';
import {supabase} from '@/backend/client';
import {Modal} from '@/kit/Modal';
import {openPage} from '@/kit/openPage';
import {type Announcement, AnnouncementView} from './AnnouncementView';
import {setBusy, waitForTurn} from './promptTurns';
import {useMemberId} from './useMemberId';

/** Shows a member the operators' next announcement, one for each sign-in and each start. */
export function AnnouncementGate() {
  const memberId = useMemberId();
  const [item, setItem] = useState<Announcement>();

  useEffect(() => {
    const backend = supabase;
    if (!backend || !memberId) return;
    let current = true;
    const turn = {after: ['whatsNew', 'pin', 'welcome'] as const, delay: 1800, interval: 1000};
    const stopWaiting = waitForTurn(turn, async () => {
      const {data} = await backend.rpc('next_announcement');
      if (!current) return;
      const next: Announcement | null | undefined = Array.isArray(data) ? data[0] : data;
      if (next?.id) setItem(next);
      else setBusy('announcement', false);
    });
    return () => {
      current = false;
      stopWaiting();
    };
  }, [memberId]);

  if (!item) return null;
  const close = (route?: string | null) => {
    setItem(undefined);
    setBusy('announcement', false);
    supabase?.rpc('mark_announcement_seen', {p_id: item.id}).then();
    if (!route) return;
    setBusy('visit', true);
    setTimeout(() => openPage(route), 300); // once the card has faded
  };
  return (
    <Modal transparent animationType="fade" statusBarTranslucent onRequestClose={() => close()}>
      <AnnouncementView item={item} onClose={() => close()} onAction={() => close(item.action_route)} />
    </Modal>
  );
}
