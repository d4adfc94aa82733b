import {getInitialURL, parse} from 'expo-linking';
import {useEffect, useState} from 'react';
import {launchedFromNotification} from '@/account/push';
import {SCREENSHOT_MODE} from '@/kit/screenshotMode';

/** Whether the app was opened to show something, and not just opened. */
async function openedForSomething(): Promise<boolean> {
  const url = await getInitialURL().catch(() => null);
  const path = url ? parse(url).path : null;
  return Boolean(path && path !== '/') || launchedFromNotification();
}

/** Whether the intro is over; it is skipped when a link or a notification opened the app. */
export function useIntroDone(): [done: boolean, end: () => void] {
  const [done, setDone] = useState(SCREENSHOT_MODE);
  useEffect(() => {
    let mounted = true;
    openedForSomething().then(skip => {
      if (skip && mounted) setDone(true);
    });
    return () => {
      mounted = false;
    };
  }, []);
  return [done, () => setDone(true)];
}
