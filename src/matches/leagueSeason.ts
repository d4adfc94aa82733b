import {serverNow} from '@/backend/serverTime';

export interface LeagueSeason {
  /** From 1. */
  number: number;
  start: Date;
  /** The next season starts here. */
  end: Date;
  msLeft: number;
  daysLeft: number;
}

const SEASON_ONE_START = new Date('2026-11-01T00:00:00+03:00');
export const SEASON_ONE_END = new Date('2027-04-01T00:00:00+03:00');
const MONTHS = 3;

export const DAY_MS = 86_400_000;

/** The season of this moment; before the first one begins, the first. */
export function getLeagueSeason(now = new Date(serverNow())): LeagueSeason {
  let number = 1;
  let start = SEASON_ONE_START;
  let end = SEASON_ONE_END;
  while (now >= end) {
    number++;
    start = end;
    end = new Date(start);
    end.setMonth(end.getMonth() + MONTHS);
  }
  const msLeft = end.getTime() - now.getTime();
  return {number, start, end, msLeft, daysLeft: Math.ceil(msLeft / DAY_MS)};
}
