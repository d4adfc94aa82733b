/** How far the backend's clock is ahead of this device's, in ms. */
let ahead = 0;
const listeners = new Set<() => void>();

/** The backend's time in ms. What all members see at the same moment follows it, whatever this device's clock says. */
export const serverNow = () => Date.now() + ahead;

/**
 * A moment so many ms from now, as the backend writes it. In a filter, 'now' is this moment by the backend's own clock, which
 * the first reads after the start don't know yet.
 */
export const serverStamp = (fromNow = 0) => new Date(serverNow() + fromNow).toISOString();

/** A moment of this device's clock as the backend's: when a list was loaded. */
export const inServerTime = (deviceMs: number) => deviceMs + ahead;

/** Hears when the backend's time turns out to be another one than assumed; returns the function that ends it. */
export function onServerTime(corrected: () => void) {
  listeners.add(corrected);
  return () => {
    listeners.delete(corrected);
  };
}

/**
 * Learns from the `Date` of an answer, which names a whole second between the sending and the arrival. The time moves no
 * further than that proves: it stays as it is on a device whose clock is right, and gets more exact with each answer.
 */
export function learnServerTime(date: string | null, sentAt: number, arrivedAt: number) {
  const second = date ? Date.parse(date) : Number.NaN;
  if (Number.isNaN(second)) return;
  const proven = Math.min(Math.max(ahead, second - arrivedAt), second + 999 - sentAt);
  if (proven === ahead) return;
  ahead = proven;
  for (const corrected of listeners) corrected();
}
