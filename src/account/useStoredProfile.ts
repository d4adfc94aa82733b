import {useEffect} from 'react';
import {queryClient} from '@/backend/queryClient';
import {readItem, writeItem} from '@/kit/storage';
import {type Profile, profileKey} from './profile';

const storedKey = (memberId: string) => `pelto-profile:${memberId}`;

/** Keeps the member's profile on this device for as long as they are signed in: a start shows it until the backend has answered. */
export function useStoredProfile(memberId: string, profile: Profile | null | undefined) {
  useEffect(() => {
    if (!memberId) return;
    const queryKey = profileKey(memberId);
    readItem(storedKey(memberId)).then(text => {
      if (!text || queryClient.getQueryData(queryKey)) return;
      queryClient.setQueryData<Profile>(queryKey, JSON.parse(text), {updatedAt: 1}); // old, so that it is loaded again
    });
    return () => writeItem(storedKey(memberId), null);
  }, [memberId]);

  useEffect(() => {
    if (profile?.id === memberId) writeItem(storedKey(memberId), JSON.stringify(profile));
  }, [memberId, profile]);
}
