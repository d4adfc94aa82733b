import {useSyncExternalStore} from 'react';
import {AppState} from 'react-native';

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

const clocks = {minute: clock(60_000), second: clock(1000)};

/** The running minute or second in ms. A large screen leaves it to the small part that shows the time. */
export function useNow(step: keyof typeof clocks = 'minute'): number {
  const {subscribe, read} = clocks[step];
  return useSyncExternalStore(subscribe, read, read);
}
