import {serverNow} from '@/backend/serverTime';

const DAY = 24 * 60 * 60 * 1000;
const date = new Intl.DateTimeFormat('tr', {day: '2-digit', month: '2-digit', year: 'numeric'});
const time = new Intl.DateTimeFormat('tr', {hour: '2-digit', minute: '2-digit'});

/** The end of something that begins now; null days have no end. */
export const endsAtFrom = (days: number | null, now = serverNow()): string | null =>
  days === null ? null : new Date(now + days * DAY).toISOString();

/** " · 30.12.2026 14:05 tarihine kadar", to stand behind another text. */
export function endsText(endsAt: string | null | undefined, fallback = '', now = serverNow()): string {
  if (!endsAt) return fallback;
  const end = Date.parse(endsAt);
  if (end <= now) return ' · Süresi doldu';
  return ` · ${date.format(end)} ${time.format(end)} tarihine kadar`;
}
