import {twoDigits} from './twoDigits';

/** A half hour on one of the coming days, as a form keeps it. */
export interface ComingMoment {
  /** Counted from the day on which the form was opened. */
  day: number;
  time: string;
}

/** Every half hour from 07:00 to 22:30. */
export const COURT_TIMES: readonly string[] = Array.from(
  {length: 32},
  (_, slot) => `${twoDigits(7 + Math.floor(slot / 2))}:${slot % 2 ? '30' : '00'}`,
);

/** By the calendar, so that clock changes come out right. */
export function momentOf({day, time}: ComingMoment, opened: Date): Date {
  const [hour, minute] = time.split(':').map(Number);
  return new Date(opened.getFullYear(), opened.getMonth(), opened.getDate() + day, hour, minute);
}
