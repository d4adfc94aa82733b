import {useEffect} from 'react';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {serverStamp} from '@/backend/serverTime';

/** Marks what the member was told of a chat read while they have it before them, also of each message that comes. */
export function useReadNotifications(link: string, newestId: number | undefined, watched: boolean) {
  const me = useMemberId();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new message may have brought a notification
  useEffect(() => {
    if (!me || !watched) return;
    supabase
      ?.from('notifications')
      .update({read_at: serverStamp()})
      .eq('user_id', me)
      .eq('link', link)
      .is('read_at', null)
      .then(); // a request leaves when it is awaited
  }, [me, link, newestId, watched]);
}
