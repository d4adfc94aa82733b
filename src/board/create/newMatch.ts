import {regionKey} from '@/data/regionKey';
import {tennisRegions} from '@/data/regions';
import {facilitiesIn} from '@/data/tennisFacilities';
import {dateOf, dateText} from '@/kit/dateText';
import {CONFIRM_OPTIONS, MANUAL_PICK_MIN_HOURS, MIN_VOTING_HOURS} from '@/matches/listingRules';
import type {ListingDraft} from '@/matches/matchItems';
import {matchDay, matchTime} from '@/matches/matchTime';
import type {PlayerRegion} from '@/matches/playerRegions';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

/** What the member has filled in so far. */
export interface NewMatch
  extends Required<
    Pick<ListingDraft, 'friendly' | 'format' | 'venue' | 'courtBooked' | 'courtFee' | 'pickMode' | 'date' | 'time'>
  > {
  /** The venue is typed and not chosen from the list. */
  ownVenue: boolean;
  court: 'Açık' | 'Kapalı' | null;
  confirmHours: number;
}

/** What a link can bring along. */
export interface Opening {
  pollId?: string;
  date?: string;
  time?: string;
  venue?: string;
  /** Where a court of the directory lies. */
  city?: string;
  district?: string;
  format?: string;
  friendly?: string;
}

/** A poll has settled the day and the hour. */
export const hasFixedSlot = ({pollId, date, time}: Opening) =>
  Boolean(pollId) && date !== undefined && time !== undefined;

/** Operators type a court's district freely: one that no member can choose counts as none. */
export function courtRegion({city, district}: Opening): PlayerRegion | null {
  const offered = tennisRegions.find(region => region.city === city)?.districts ?? [];
  return city && district && offered.includes(district) ? {city, district} : null;
}

export function startingMatch(opening: Opening, now: number): NewMatch {
  const slot = hasFixedSlot(opening) ? opening : {};
  const date = slot.date ?? matchDay(now + 72 * HOUR);
  const time = slot.time ?? '18:30';
  const leads = leadsAt(matchTime(date, time), now);
  return {
    friendly: opening.friendly === '1',
    format: opening.format === 'Çiftler' ? 'Çiftler' : 'Tekler',
    venue: opening.venue ?? '',
    ownVenue: false,
    court: null,
    courtBooked: false,
    courtFee: 'split',
    pickMode: 'first',
    date,
    time,
    confirmHours: leads.includes(12) && !leads.includes(24) ? 12 : 24,
  };
}

/** How many hours before the match its roster can be settled. */
const leadsAt = (start: number, now: number) =>
  CONFIRM_OPTIONS.filter(hours => start - hours * HOUR >= now + MIN_VOTING_HOURS * HOUR - 5 * MINUTE);

/** Which choices the time until the match leaves. */
export function choicesAt(match: NewMatch, now: number) {
  const start = matchTime(match.date, match.time);
  const canPick = start - now >= MANUAL_PICK_MIN_HOURS * HOUR;
  return {canPick, leads: leadsAt(start, now), pickMode: canPick ? match.pickMode : 'first'} as const;
}

const COURTS: Record<string, NewMatch['court']> = {'Açık kort': 'Açık', 'Kapalı kort': 'Kapalı'};
/** Whether a facility's courts lie in the open; null when it has both or doesn't say. */
export const courtOf = (courts = '') => COURTS[courts] ?? null;

const facilityOf = (match: NewMatch, region: PlayerRegion | null) =>
  facilitiesIn(region).find(({name}) => name === match.venue);

/** The venue doesn't tell which kind of court it will be. */
export const mustChooseCourt = (match: NewMatch, region: PlayerRegion | null) =>
  match.ownVenue || facilityOf(match, region)?.court === 'Açık + kapalı kort';

const isRealDate = (text: string) => /^\d\d\.\d\d\.\d{4}$/.test(text) && dateText(dateOf(text)) === text;

/** Why the listing cannot be opened yet, or null. */
export function problemOf(match: NewMatch, region: PlayerRegion | null, now: number): string | null {
  const {pickMode, leads} = choicesAt(match, now);
  const withoutCourt = mustChooseCourt(match, region) && !match.court;
  if (withoutCourt) return 'Açık veya kapalı kort seç.';
  if (!match.venue.trim()) return 'Kort bilgilerini doldur.';
  if (!region) return 'Profilinden bir aktif semt seç.';
  if (!isRealDate(match.date)) return 'Tarihi GG.AA.YYYY biçiminde gir.';
  if (!/^([01]\d|2[0-3]):[0-5]\d$/.test(match.time)) return 'Saati 24 saat biçiminde gir (örn. 18:30).';
  if (matchTime(match.date, match.time) <= now + 30 * MINUTE) return 'Maç saati en az 30 dakika sonra olmalı.';
  if (match.pickMode !== pickMode) {
    return `Maça ${MANUAL_PICK_MIN_HOURS} saatten az kaldığı için sadece "İlk katılanlar" seçilebilir.`;
  }
  if (leads.length && !isLead(match, now)) {
    return `Kadro, ilan açıldıktan en az ${MIN_VOTING_HOURS} saat sonra kesinleşmeli. Daha kısa bir süre seç ya da maç tarihini ileri al.`;
  }
  return null;
}

const isLead = (match: NewMatch, now: number) =>
  choicesAt(match, now).leads.some(hours => hours === match.confirmHours);

/** The listing as it is opened. */
export function listingOf(match: NewMatch, region: PlayerRegion, now: number, pollId?: string): ListingDraft {
  const start = matchTime(match.date, match.time);
  const court = match.court ?? courtOf(facilityOf(match, region)?.court);
  const {friendly, format, date, time, courtBooked, courtFee, confirmHours} = match;
  return {
    opponent: '',
    venue: court ? `${match.venue.trim()} (${court} kort)` : match.venue.trim(),
    format,
    region: regionKey(region),
    date,
    time,
    courtBooked,
    courtFee,
    pickMode: choicesAt(match, now).pickMode,
    // Without a moment of its own the roster is settled as soon as it is full.
    ...(isLead(match, now) && {confirmHours, confirmAt: new Date(start - confirmHours * HOUR).toISOString()}),
    activeDays: 1,
    expiresAt: new Date(start).toISOString(),
    friendly,
    ...(pollId && {pollId}),
  };
}
