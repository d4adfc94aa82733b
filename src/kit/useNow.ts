import {useSyncExternalStore} from 'react';
import {AppState} from 'react-native';
import {onServerTime, serverNow} from '@/backend/serverTime';

const MINUTE_MS = 60_000;

function clock(step: number) {
  const untilNext = () => step - (serverNow() % step);
  return {
    subscribe(changed: () => void) {
      let timer = setTimeout(tick, untilNext());
      function tick() {
        clearTimeout(timer);
        timer = setTimeout(tick, untilNext());
        changed();
      }
      const wake = AppState.addEventListener('change', tick); // the timers of a sleeping phone stand still
      const forgetCorrections = onServerTime(tick);
      return () => {
        clearTimeout(timer);
        wake.remove();
        forgetCorrections();
      };
    },
  };
}

const clocks: Record<number, ReturnType<typeof clock>> = {};

const clockOf = (step: number) => {
  clocks[step] ??= clock(step);
  return clocks[step];
};

/** The backend's time in ms, moving on in these steps, by the minute if nothing is said. What shows seconds is a part of its own. */
export const useNow = (everyMs = MINUTE_MS): number => useAsOf(now => now - (now % everyMs), everyMs);

/** What follows from the time but changes rarely, looked at in these steps. Only when it changes is the caller drawn again. */
export function useAsOf<Value extends string | number | boolean>(
  valueAt: (now: number) => Value,
  everyMs = MINUTE_MS,
): Value {
  const current = () => valueAt(serverNow());
  return useSyncExternalStore(clockOf(everyMs).subscribe, current, current);
}

/** The midnight with which this day began on this phone; the caller is drawn again when the next one begins. */
export const useToday = (): number => useAsOf(now => new Date(now).setHours(0, 0, 0, 0));
