import {twoDigits} from './twoDigits';

/** "9:30" is "09:30–10:30"; a text that begins with no time comes back unchanged. */
export function timeRange(start: string | null | undefined, hours = 1): string {
  const time = /^(\d{1,2}):(\d{2})/.exec(start?.trim() ?? '');
  if (!time) return start ?? '';
  const clock = (hour: number) => `${twoDigits(hour)}:${time[2]}`;
  const hour = Number(time[1]);
  return `${clock(hour)}–${clock((hour + hours) % 24)}`;
}
