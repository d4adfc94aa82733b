const day = new Intl.DateTimeFormat('tr-TR', {day: '2-digit', month: '2-digit', year: 'numeric'});
const long = new Intl.DateTimeFormat('tr-TR', {
  day: 'numeric',
  month: 'long',
  year: 'numeric',
  hour: '2-digit',
  minute: '2-digit',
});
const short = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit'});

/** "30.12.2026" */
export const dayText = (at: string): string => day.format(new Date(at));
/** "30 Aralık 2026 14:05"; a dash for what never was. */
export const longMoment = (at: string | null): string => (at ? long.format(new Date(at)) : '—');
/** "30 Ara 14:05" */
export const shortMoment = (at: string): string => short.format(new Date(at));
