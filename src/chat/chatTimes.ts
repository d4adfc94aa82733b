const clock = new Intl.DateTimeFormat('tr-TR', {hour: '2-digit', minute: '2-digit'});
const day = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'short'});

const longDay = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'long'});

const MINUTE_MS = 60_000;
const HOUR = 60;
const DAY = 24 * HOUR;

/** "14:05" */
export const clockText = (moment: string) => clock.format(new Date(moment));

/** "14:05", on another day than today "3 Oca 14:05" */
export function momentText(moment: string, now: number): string {
  const date = new Date(moment);
  const isToday = date.toDateString() === new Date(now).toDateString();
  return isToday ? clock.format(date) : `${day.format(date)} ${clock.format(date)}`;
}

/** Whether two moments lie on one day of this phone's calendar. */
export const isSameDay = (a: string, b: string) => new Date(a).toDateString() === new Date(b).toDateString();

/** "Bugün", "Dün", "28 Aralık" */
export function dayText(moment: string, now: number): string {
  const today = new Date(now);
  const yesterday = new Date(today.getFullYear(), today.getMonth(), today.getDate() - 1);
  const date = new Date(moment);
  if (date.toDateString() === today.toDateString()) return 'Bugün';
  return date.toDateString() === yesterday.toDateString() ? 'Dün' : longDay.format(date);
}

/** When a chat closes and how long that is: "2 gün", "1 sa 30 dk", "59 dk" */
export function closesLabel(closesAt: string, now: number): {hour: string; left: string} {
  const minutes = Math.max(0, Math.floor((Date.parse(closesAt) - now) / MINUTE_MS));
  const hours = `${Math.floor(minutes / HOUR)} sa ${minutes % HOUR} dk`;
  const left = minutes >= DAY ? `${Math.floor(minutes / DAY)} gün` : minutes >= HOUR ? hours : `${minutes} dk`;
  return {hour: momentText(closesAt, now), left};
}

/** The age of a conversation in the inbox: "şimdi", "5dk", "3s", "2g", "4h", "1y" */
export function shortAgo(moment: string, now: number): string {
  const minutes = Math.floor((now - Date.parse(moment)) / MINUTE_MS);
  if (minutes < 1) return 'şimdi';
  if (minutes < HOUR) return `${minutes}dk`;
  if (minutes < DAY) return `${Math.floor(minutes / HOUR)}s`;
  const days = Math.floor(minutes / DAY);
  if (days < 7) return `${days}g`;
  const weeks = Math.floor(days / 7);
  return weeks < 52 ? `${weeks}h` : `${Math.floor(weeks / 52)}y`;
}
