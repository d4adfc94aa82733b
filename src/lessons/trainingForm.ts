import {twoDigits} from '@/kit/twoDigits';
import type {NewTraining, Training} from './trainings';

/** Every half hour from 07:00 to 22:30. */
export const TRAINING_TIMES = Array.from(
  {length: 32},
  (_, slot) => `${twoDigits(7 + Math.floor(slot / 2))}:${slot % 2 ? '30' : '00'}`,
);

/** How wide the member draws the band around their own points. */
export type BandMode = 'all' | '100' | '200' | 'custom';

export interface TrainingForm {
  kind: Training['kind'];
  /** Counted from the day on which the form was opened. */
  day: number;
  time: string;
  duration_min: number;
  capacity: number;
  band: BandMode;
  lowest: string;
  highest: string;
  venue: string;
  court_booked: boolean;
  fee: string;
  description: string;
}

export const newForm: TrainingForm = {
  kind: 'ralli',
  day: 1,
  time: '19:00',
  duration_min: 90,
  capacity: 1,
  band: '200',
  lowest: '',
  highest: '',
  venue: '',
  court_booked: false,
  fee: '',
  description: '',
};

export function startOf({day, time}: Pick<TrainingForm, 'day' | 'time'>, opened: Date): Date {
  const [hour, minute] = time.split(':').map(Number);
  return new Date(opened.getFullYear(), opened.getMonth(), opened.getDate() + day, hour, minute);
}

/** Others need an hour to see it and come. */
export const isTooSoon = (start: Date, now: number) => start.getTime() < now + 3_600_000;

export function bandOf(form: Pick<TrainingForm, 'band' | 'lowest' | 'highest'>, points: number) {
  const typed = (text: string) => (text ? Number(text) : null);
  if (form.band === 'all') return {min_points: null, max_points: null};
  if (form.band === 'custom') return {min_points: typed(form.lowest), max_points: typed(form.highest)};
  return {min_points: points - Number(form.band), max_points: points + Number(form.band)};
}

/** What is sent, or what the member has to put right first. */
export function trainingOf(
  form: TrainingForm,
  {opened, points, isCoach, now}: {opened: Date; points: number; isCoach: boolean; now: number},
): {training: NewTraining} | {problem: string} {
  const start = startOf(form, opened);
  const venue = form.venue.trim();
  const band = bandOf(form, points);
  if (isTooSoon(start, now)) return {problem: 'Antrenman en az 1 saat sonra olmalı.'};
  if (venue.length < 2) return {problem: 'Kortu yaz.'};
  if (band.min_points !== null && band.max_points !== null && band.min_points > band.max_points) {
    return {problem: 'Puan aralığını kontrol et.'};
  }
  const {kind, duration_min, capacity, court_booked} = form;
  return {
    training: {
      kind,
      starts_at: start.toISOString(),
      duration_min,
      capacity,
      ...band,
      venue,
      court_booked,
      description: form.description.trim(),
      fee: isCoach ? Number(form.fee) : 0,
    },
  };
}
