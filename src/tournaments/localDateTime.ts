const dayAndTime = new Intl.DateTimeFormat('tr-TR', {
  day: 'numeric',
  month: 'long',
  hour: '2-digit',
  minute: '2-digit',
  hourCycle: 'h23',
});
const dayAlone = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'long'});

/** "5 Mart 18:30", in the device's own time. */
export const formatDateTime = (moment: string | null | undefined): string =>
  moment ? dayAndTime.format(new Date(moment)) : '–';

/** "5 Mart" */
export const formatDay = (moment: string | null | undefined): string =>
  moment ? dayAlone.format(new Date(moment)) : '–';

/** The moment of a typed day ("05.03.2027") and time ("18:30", empty for midnight); null when they can't be read. */
export function parseLocalDateTime(date: string, time: string): string | null {
  const day = /^(\d{1,2})[./-](\d{1,2})[./-](\d{4})$/.exec(date.trim());
  const hour = /^(\d{1,2})[:.](\d{2})$/.exec(time.trim() || '00:00');
  if (!day || !hour) return null;
  const moment = new Date(Number(day[3]), Number(day[2]) - 1, Number(day[1]), Number(hour[1]), Number(hour[2]));
  return moment.toISOString();
}

/** The day and time to type for a moment, as `parseLocalDateTime` reads them; both empty without one. */
export function splitLocalDateTime(moment: string | null | undefined): {date: string; time: string} {
  if (!moment) return {date: '', time: ''};
  const local = new Date(moment);
  const two = (number: number) => String(number).padStart(2, '0');
  return {
    date: `${two(local.getDate())}.${two(local.getMonth() + 1)}.${local.getFullYear()}`,
    time: `${two(local.getHours())}:${two(local.getMinutes())}`,
  };
}
