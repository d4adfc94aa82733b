import {serverNow} from '@/backend/serverTime';
import {DAY_MS} from './leagueSeason';

export interface SeasonWindow {
  start: Date;
  end: Date;
}

const daysUntil = (end: Date, now: Date) => Math.max(0, Math.ceil((end.getTime() - now.getTime()) / DAY_MS));

/** The calendar window of this many months around a moment: 3 gives the quarter, 12 the year. */
export function getSeasonWindow(months: number, now = new Date(serverNow())): SeasonWindow {
  const month = now.getFullYear() * 12 + now.getMonth(); // counted from year 0
  const first = Math.floor(month / months) * months;
  const beginningOf = (counted: number) => new Date(Math.floor(counted / 12), counted % 12);
  return {start: beginningOf(first), end: beginningOf(first + months)};
}

export const getSeasonDaysRemaining = (months: number, now = new Date(serverNow())) =>
  daysUntil(getSeasonWindow(months, now).end, now);

const ANCHOR = new Date(2026, 10, 4);

/** Windows of this many days, one after the other from the anchor on. */
export function getRollingSeasonWindow(days: number, now = new Date(serverNow()), anchor = ANCHOR): SeasonWindow {
  const period = days * DAY_MS;
  const passed = Math.max(0, Math.floor((now.getTime() - anchor.getTime()) / period));
  const start = anchor.getTime() + passed * period;
  return {start: new Date(start), end: new Date(start + period)};
}

export const getRollingSeasonDaysRemaining = (days: number, now = new Date(serverNow()), anchor = ANCHOR) =>
  daysUntil(getRollingSeasonWindow(days, now, anchor).end, now);

/** The day of a match ("05.11.2026"), or any moment that the platform can read; null for every other text. */
export function parseMatchDate(text: string): Date | null {
  const day = /^(\d{2})\.(\d{2})\.(\d{4})$/.exec(text);
  const moment = day ? new Date(Number(day[3]), Number(day[2]) - 1, Number(day[1])) : new Date(text);
  return Number.isNaN(moment.getTime()) ? null : moment;
}
