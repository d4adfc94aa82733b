import {selectionAsync} from 'expo-haptics';
import {readItem, writeItem} from './storage';

const KEY = 'pelto-tap-feedback';
const SHORTEST_GAP = 60;

let enabled = true;
let lastTick = 0;

readItem(KEY).then(stored => {
  if (stored === '0') enabled = false;
});

/** Whether presses tick on this device; the member's "Dokunma titreşimi". */
export const tapFeedbackEnabled = () => enabled;

export function setTapFeedbackEnabled(on: boolean): void {
  enabled = on;
  writeItem(KEY, on ? '1' : '0');
}

/** The tick of a press, unless the member turned ticks off or the last one was a moment ago. */
export function tickForPress(): void {
  const now = Date.now();
  if (!enabled || now - lastTick < SHORTEST_GAP) return;
  lastTick = now;
  tick();
}

/** A tick that always plays: for something that passes its places under a finger. */
export function tick(): void {
  selectionAsync().catch(() => {});
}
