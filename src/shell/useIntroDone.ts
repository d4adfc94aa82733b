import {getLinkingURL, parse} from 'expo-linking';
import {useEffect, useState} from 'react';
import {launchedFromNotification} from '@/account/push';
import {SCREENSHOT_MODE} from '@/kit/screenshotMode';

function openedByLink(): boolean {
  const url = getLinkingURL();
  const path = url ? parse(url).path : null;
  return Boolean(path && path !== '/');
}

/** Whether the intro is over; it is skipped when a link or a notification opened the app. */
export function useIntroDone(): [done: boolean, end: () => void] {
  const [done, setDone] = useState(() => SCREENSHOT_MODE || openedByLink());
  useEffect(() => {
    launchedFromNotification().then(launched => {
      if (launched) setDone(true);
    });
  }, []);
  return [done, () => setDone(true)];
}
