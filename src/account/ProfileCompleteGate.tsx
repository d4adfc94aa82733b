import {router} from 'expo-router';
import {useEffect} from 'react';
import {isSupabaseConfigured} from '@/backend/client';
import {SCREENSHOT_MODE} from '@/kit/screenshotMode';
import {readItem, writeItem} from '@/kit/storage';
import {useAuth} from './AuthProvider';
import {fetchPlayStyle, isEmptyStyle} from './playStyle';
import {waitForTurn} from './promptTurns';
import {useMemberId} from './useMemberId';

/** At most once in each run of the app, whoever signs in. */
let opened = false;

/** Sends members who never said how they play to the questions about it, once, when no other prompt is left. */
export function ProfileCompleteGate() {
  const memberId = useMemberId();
  const hasProfile = useAuth().profile !== null;

  useEffect(() => {
    if (!memberId || !hasProfile || opened || !isSupabaseConfigured || SCREENSHOT_MODE) return;
    let current = true;
    let stopWaiting = () => {};
    async function check(id: string) {
      if (await readItem(doneKey(id))) return;
      const style = await fetchPlayStyle(id);
      if (!current || !style || !isEmptyStyle(style)) return;
      stopWaiting = waitForTurn(
        {after: ['whatsNew', 'pin', 'welcome', 'announcement', 'visit'], delay: 2500, interval: 1000},
        () => {
          if (opened) return;
          opened = true;
          markProfileCompleteDismissed(id);
          router.push('/profile-complete');
        },
      );
    }
    check(memberId);
    return () => {
      current = false;
      stopWaiting();
    };
  }, [memberId, hasProfile]);

  return null;
}

/** The member closed the questions or answered them: this device asks no more. */
export const markProfileCompleteDismissed = (memberId: string) => writeItem(doneKey(memberId), 'done');

const doneKey = (memberId: string) => `pelto-profile-complete:${memberId}`;
