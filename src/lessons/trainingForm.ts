import {type ComingMoment, momentOf} from '@/kit/comingMoment';
import type {NewTraining, Training} from './lessonRecords';

/** How wide the member draws the band around their own points. */
export type BandMode = 'all' | '100' | '200' | 'custom';

export interface TrainingForm extends ComingMoment {
  kind: Training['kind'];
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

/** Others need this long to see it and come. */
export const HOURS_AHEAD = 1;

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
  const start = momentOf(form, opened);
  const venue = form.venue.trim();
  const band = bandOf(form, points);
  if (start.getTime() < now + HOURS_AHEAD * 3_600_000) return {problem: 'Antrenman en az 1 saat sonra olmalı.'};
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
