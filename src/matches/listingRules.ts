import type {MatchFormat, MatchPost} from './matchRecords';

/** How many hours before the match the roster can be settled. */
export const CONFIRM_OPTIONS = [12, 24, 48] as const;
/** Joiners get at least this many hours before the roster is settled. */
export const MIN_VOTING_HOURS = 1;
/** The owner picks the players only in a match that is at least this many hours away. */
export const MANUAL_PICK_MIN_HOURS = 13;

type Format = MatchFormat | (string & {});

export const isPairFormat = (format: Format) => format === 'Çiftler' || format === 'Karma çiftler';

/** Places for joiners on each side, besides the owner on side A. */
export const sideSizes = (format: Format) => (format === 'Tekler' ? {A: 0, B: 1} : {A: 1, B: 2});

/** Joiners that a match needs. */
export const rosterSize = (format: Format) => (format === 'Tekler' ? 1 : 3);

export const courtFeeLabel = (fee: MatchPost['court_fee'] | null | undefined) =>
  fee === 'host' ? 'Kort ücreti benden' : 'Kort ücreti paylaşılır';

const timeZone = 'Europe/Istanbul'; // as the hours of matches
const day = new Intl.DateTimeFormat('tr-TR', {timeZone, day: 'numeric', month: 'long'});
const clock = new Intl.DateTimeFormat('tr-TR', {timeZone, hour: '2-digit', minute: '2-digit', hourCycle: 'h23'});

/** "5 Kasım 14:30" */
export function formatConfirmTime(timestamp: string): string {
  const moment = new Date(timestamp);
  return `${day.format(moment)} ${clock.format(moment)}`;
}
