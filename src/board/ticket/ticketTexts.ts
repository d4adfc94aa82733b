import {type BoardTicket, HOUR_MS, playersOf, type TicketPlayer} from '@/board/rows/BoardTicket';
import {color} from '@/kit/color';
import {dateOf, MONTHS, WEEKDAYS} from '@/kit/dateText';
import {DAY_MS} from '@/matches/leagueSeason';
import type {Side} from '@/matches/matchRecords';
import {matchDay} from '@/matches/matchTime';
import {signed} from '@/matches/projectElo';
import {shortName} from '@/sharing/shareCardData';

export const LIVE = '#FF3B5C';
export const SETTLED = '#4ADE80';
export const LOSS = '#FF7A93';
export const QUIET = '#9A9DA1';
const WHITE = '#FFFFFF';

export interface Label {
  text: string;
  color: string;
}

/** What the pill of a ticket says. */
export function statusOf({stage, outcome, draw}: BoardTicket): Label {
  if (stage === 'playing') return {text: 'CANLI', color: LIVE};
  if (stage === 'open') return {text: 'AÇIK İLAN', color: color.accent};
  if (stage === 'upcoming') return {text: 'ONAYLI', color: SETTLED};
  if (outcome === 'awaiting') return {text: 'SKOR BEKLİYOR', color: color.accent};
  if (outcome === 'disputed') return {text: 'İTİRAZ', color: LOSS};
  if (outcome === 'not_played') return {text: 'OYNANMADI', color: QUIET};
  if (outcome === 'expired') return {text: 'SAYILMADI', color: QUIET};
  return {text: draw ? 'BERABERE' : 'BİTTİ', color: WHITE};
}

/** How long until a moment: "2g 2s", "23 sa", or "birazdan" in the last hour and after it. */
export function countdown(target: number, now: number): string {
  const hours = Math.max(0, Math.floor((target - now) / HOUR_MS));
  if (hours >= 24) return `${Math.floor(hours / 24)}g ${hours % 24}s`;
  return hours > 0 ? `${hours} sa` : 'birazdan';
}

/** The line under the teams: what the viewer waits for, or what the match brought them. */
export function subLineOf(card: BoardTicket, now: number): Label | null {
  const {stage, outcome, deadline, matchAt, note} = card;
  if (stage === 'upcoming') return {text: `${countdown(matchAt, now)} sonra`, color: SETTLED};
  if (outcome === 'awaiting') return deadline ? {text: `${countdown(deadline, now)} kaldı`, color: color.accent} : null;
  if (outcome === 'not_played') return {text: note || 'Sayılmadı', color: QUIET};
  const own = playersOf(card).find(({person}) => person.me);
  if (outcome !== 'confirmed' || !own) return null;
  if (own.unranked) return {text: 'Puansız', color: 'rgba(255,255,255,0.6)'};
  const change = own.change ?? 0;
  return {text: `${signed(change)} puan`, color: change < 0 ? LOSS : color.accent};
}

/** "Bugün", "Yarın", "Dün" or "5 Kas Perşembe"; a text that is no date comes back unchanged. */
export function dateLabel(date: string, now: number): string {
  const near = {[matchDay(now)]: 'Bugün', [matchDay(now + DAY_MS)]: 'Yarın', [matchDay(now - DAY_MS)]: 'Dün'}[date];
  if (near) return near;
  const day = dateOf(date);
  return Number.isNaN(day.getTime()) ? date : `${day.getDate()} ${shortMonth(day)} ${WEEKDAYS[day.getDay()]}`;
}

export const shortMonth = (day: Date) => MONTHS[day.getMonth()]?.slice(0, 3) ?? '';

/** "Sen & Onur Ç." */
export const teamNames = (team: TicketPlayer[]) =>
  team.map(({person}) => (person.me ? 'Sen' : shortName(person.name))).join(' & ') || 'Boş';

export const winnerSide = ({outcome, draw, aWon}: BoardTicket): Side | null =>
  outcome !== 'confirmed' || draw ? null : aWon ? 'A' : 'B';
