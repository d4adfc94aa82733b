import type {Profile} from './profile';

/** From this year on an end means that there is none. */
const INDEFINITE_BAN_YEAR = 2900;

// Made only for who is suspended: every start runs this file, and the first formatter of a start is slow to make.
const moment = (time: Date) =>
  time.toLocaleString('tr-TR', {day: 'numeric', month: 'long', year: 'numeric', hour: '2-digit', minute: '2-digit'});

/** The suspension that holds now, null for none. Without an end it lasts for ever. */
export function suspensionOf(member: Pick<Profile, 'banned_until'> | null, now: number): {until: string | null} | null {
  const end = new Date(member?.banned_until ?? Number.NaN);
  if (!(end.getTime() > now)) return null;
  return {until: end.getFullYear() >= INDEFINITE_BAN_YEAR ? null : moment(end)};
}

/** What a suspended member is told, null for everyone else. */
export function suspensionText(profile: Pick<Profile, 'banned_until'> | null, now: number): string | null {
  const suspension = suspensionOf(profile, now);
  if (!suspension) return null;
  return suspension.until
    ? `Hesabın ${suspension.until} tarihine kadar askıda.`
    : 'Hesabın süresiz olarak askıya alındı.';
}
