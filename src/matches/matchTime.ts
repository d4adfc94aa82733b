import {twoDigits} from '@/kit/twoDigits';

// Matches carry their day and hour as members read them, in Türkiye's time, wherever the phone is. The country keeps one
// offset all year.
const OFFSET_MS = 3 * 3_600_000;

/** The moment in ms of a day DD.MM.YYYY and an hour HH:MM; not a number for a day that is none. */
export function matchTime(date: string, time: string): number {
  const [day = Number.NaN, month = Number.NaN, year = Number.NaN] = date.split('.').map(Number);
  const [hour = 0, minute = 0] = time.split(':').map(part => Number(part) || 0);
  return Date.UTC(year, month - 1, day, hour, minute) - OFFSET_MS;
}

/** The day of a moment: "05.11.2026" */
export function matchDay(moment: number): string {
  const there = new Date(moment + OFFSET_MS);
  return `${twoDigits(there.getUTCDate())}.${twoDigits(there.getUTCMonth() + 1)}.${there.getUTCFullYear()}`;
}

/** The hour of a moment: "19:00" */
export function matchClock(moment: number): string {
  const there = new Date(moment + OFFSET_MS);
  return `${twoDigits(there.getUTCHours())}:${twoDigits(there.getUTCMinutes())}`;
}
