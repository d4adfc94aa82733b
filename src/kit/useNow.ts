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

const clockOf = (step: number) => {
  clocks[step] ??= clock(step);
  return clocks[step];
};

/** The time in ms, moving on in these steps, by the minute if nothing is said. What shows seconds is a part of its own. */
export const useNow = (everyMs = MINUTE_MS): number => useAsOf(now => now, everyMs);

/** What follows from the time, looked at in these steps. Only when it changes is the caller drawn again. */
export function useAsOf<Value extends string | number | boolean>(
  valueAt: (now: number) => Value,
  everyMs: number,
): Value {
  const {subscribe, read} = clockOf(everyMs);
  const current = () => valueAt(read());
  return useSyncExternalStore(subscribe, current, current);
}
