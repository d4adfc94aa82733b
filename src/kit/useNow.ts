import {useSyncExternalStore} from 'react';
import {AppState} from 'react-native';

const MINUTE_MS = 60_000;

function clock(step: number) {
  const untilNext = () => step - (Date.now() % step);
  return {
    read: () => Date.now() - (Date.now() % step),
    subscribe(changed: () => void) {
      let timer = setTimeout(tick, untilNext());
      function tick() {
        changed();
        timer = setTimeout(tick, untilNext());
      }
      const wake = AppState.addEventListener('change', changed); // the timers of a sleeping phone stand still
      return () => {
        clearTimeout(timer);
        wake.remove();
      };
    },
  };
}

const clocks: Record<number, ReturnType<typeof clock>> = {};

/** The time in ms, moving on in these steps, by the minute if nothing is said. What shows seconds is a part of its own. */
export function useNow(everyMs = MINUTE_MS): number {
  clocks[everyMs] ??= clock(everyMs);
  const {subscribe, read} = clocks[everyMs];
  return useSyncExternalStore(subscribe, read, read);
}
