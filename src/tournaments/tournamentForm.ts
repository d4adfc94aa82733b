import {parseLocalDateTime, splitLocalDateTime} from './localDateTime';
import type {TournamentSettings} from './tournamentOperations';
import type {Tournament, TournamentFormat} from './tournamentRecords';

/** A tournament as it is typed. */
export interface TournamentDraft {
  title: string;
  description: string;
  prize: string;
  venue: string;
  format: TournamentFormat;
  kind: Tournament['kind'];
  capacity: string;
  paid: boolean;
  fee: string;
  feeNote: string;
  city: string;
  district: string;
  minPoints: string;
  maxPoints: string;
  minAge: string;
  maxAge: string;
  gender: Tournament['gender'];
  regDate: string;
  regTime: string;
  drawDate: string;
  drawTime: string;
  days: number;
  /** The address of the logo that the tournament has. */
  logo: string | null;
  /** A new logo as a data URI, uploaded when the form is saved. */
  photo: string | null;
}

const typed = (number: number | null | undefined) => (number ? String(number) : '');

export function draftOf(tournament?: Tournament): TournamentDraft {
  const registration = splitLocalDateTime(tournament?.reg_deadline);
  const draw = splitLocalDateTime(tournament?.draw_at);
  return {
    title: tournament?.title ?? '',
    description: tournament?.description ?? '',
    prize: tournament?.prize ?? '',
    venue: tournament?.venue ?? '',
    format: tournament?.format ?? 'knockout',
    kind: tournament?.kind ?? 'Tekler',
    capacity: String(tournament?.capacity ?? 16),
    paid: (tournament?.fee ?? 0) > 0,
    fee: typed(tournament?.fee),
    feeNote: tournament?.fee_note ?? '',
    city: tournament?.city ?? '',
    district: tournament?.district ?? '',
    minPoints: typed(tournament?.min_points),
    maxPoints: typed(tournament?.max_points),
    minAge: typed(tournament?.min_age),
    maxAge: typed(tournament?.max_age),
    gender: tournament?.gender ?? null,
    regDate: registration.date,
    regTime: registration.time || '23:59',
    drawDate: draw.date,
    drawTime: draw.time || '20:00',
    days: tournament?.round_days ?? 7,
    logo: tournament?.image_url || null,
    photo: null,
  };
}

/** The number that the text's digits make: "1.500" is 1500. Null without any. */
export function numberIn(text: string): number | null {
  const digits = text.replace(/\D/g, '');
  return digits ? Number(digits) : null;
}

/** In "150,50" and "150.5", not in "1.500". */
const HUNDREDTHS = /,\d|\.\d{1,2}(?!\d)/;

const LEAGUE_DAYS = [14, 21, 30, 45, 60, 90];
const ROUND_DAYS = [3, 5, 7, 10, 14];

/** How long a league, or a round of another tournament, can last; the length that it has is always among them. */
export const daysToChoose = (format: TournamentFormat, stored?: number): number[] =>
  [...new Set([...(format === 'league' ? LEAGUE_DAYS : ROUND_DAYS), ...(stored ? [stored] : [])])].sort(
    (a, b) => a - b,
  );

/** What else changes with the format: a league is small and lasts for weeks. */
export function withFormat({capacity, days}: TournamentDraft, format: TournamentFormat): Partial<TournamentDraft> {
  const league = format === 'league';
  return {
    format,
    capacity: league && (numberIn(capacity) ?? 0) > 16 ? '8' : capacity,
    days: daysToChoose(format).includes(days) ? days : league ? 21 : 7,
  };
}

/** Why a draft can't be saved. After the draw only its texts count. */
export function problemIn(draft: TournamentDraft, drawn: boolean): string | null {
  if (draft.title.trim().length < 3) return 'Başlık en az 3 harf olmalı.';
  if (drawn) return null;
  if (!parseLocalDateTime(draft.regDate, draft.regTime)) {
    return 'Son kayıt tarihini GG.AA.YYYY ve saati SS:DD olarak yaz.';
  }
  if (draft.drawDate.trim() && !parseLocalDateTime(draft.drawDate, draft.drawTime)) {
    return 'Kura tarihini GG.AA.YYYY olarak yaz.';
  }
  const capacity = numberIn(draft.capacity) ?? 0;
  if (draft.format === 'league' && (capacity < 3 || capacity > 16)) {
    return 'Sadece grup formatında kontenjan 3 ile 16 arasında olmalı.';
  }
  if (capacity < 2 || capacity > 64) return 'Kontenjan 2 ile 64 arasında olmalı.';
  if (draft.paid && !numberIn(draft.fee)) return 'Katılım ücretini yaz.';
  return draft.paid && HUNDREDTHS.test(draft.fee) ? 'Katılım ücretini kuruşsuz yaz.' : null;
}

/** What is saved of a draft without a problem. */
export function settingsOf(draft: TournamentDraft, logo: string | null): TournamentSettings {
  const {format, kind, gender} = draft;
  return {
    title: draft.title.trim(),
    description: draft.description.trim(),
    format,
    kind,
    capacity: numberIn(draft.capacity),
    fee: (draft.paid && numberIn(draft.fee)) || 0,
    fee_note: draft.paid ? draft.feeNote.trim() : '',
    prize: draft.prize.trim(),
    venue: draft.venue.trim(),
    city: draft.city.trim(),
    district: draft.district.trim(),
    min_points: numberIn(draft.minPoints),
    max_points: numberIn(draft.maxPoints),
    min_age: numberIn(draft.minAge),
    max_age: numberIn(draft.maxAge),
    gender,
    reg_deadline: parseLocalDateTime(draft.regDate, draft.regTime) ?? '',
    draw_at: draft.drawDate.trim() ? parseLocalDateTime(draft.drawDate, draft.drawTime) : null,
    round_days: draft.days,
    image_url: logo ?? '',
  };
}
