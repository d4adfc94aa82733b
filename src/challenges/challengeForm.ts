import {type ComingMoment, momentOf} from '@/kit/comingMoment';
import type {NewChallenge} from './challenges';

/** The other one needs this long to see the challenge and come. */
export const HOURS_AHEAD = 6;
export const MOST_SLOTS = 3;
const LAST_DAY = 13;

export interface ChallengeForm {
  slots: ComingMoment[];
  venue: string;
  courtBooked: boolean;
  message: string;
}

export const newForm: ChallengeForm = {slots: [{day: 1, time: '19:00'}], venue: '', courtBooked: false, message: ''};

/** One more time to offer: a day after the last one. */
export function withNextSlot(slots: ComingMoment[]): ComingMoment[] {
  const last = slots.at(-1) ?? {day: 0, time: '19:00'};
  return [...slots, {day: Math.min(last.day + 1, LAST_DAY), time: last.time}];
}

/** What is sent, or what the member has to put right first. */
export function challengeOf(
  form: ChallengeForm,
  {opened, now}: {opened: Date; now: number},
): {challenge: Omit<NewChallenge, 'to'>} | {problem: string} {
  const moments = form.slots.map(slot => momentOf(slot, opened).getTime());
  const venue = form.venue.trim();
  if (moments.length === 0) return {problem: 'En az bir gün ve saat seç.'};
  if (new Set(moments).size < moments.length) return {problem: 'Aynı zamanı iki kez seçtin.'};
  if (moments.some(moment => moment < now + HOURS_AHEAD * 3_600_000)) {
    return {problem: 'Önerdiğin zamanlar en az 6 saat sonra olmalı.'};
  }
  if (venue.length < 2) return {problem: 'Kortu yaz.'};
  return {
    challenge: {
      slots: moments.map(moment => new Date(moment).toISOString()),
      venue,
      courtBooked: form.courtBooked,
      message: form.message.trim(),
    },
  };
}
