import type {Side} from '@/matches/matchRecords';
import type {ShareCardData, ShareCardPlayer} from './shareCardData';

// What the cards say and how they mark it, apart from how they look.

export const hasWon = (data: ShareCardData, side: Side) => data.winner === side;
/** The other side won; after a draw or without a result nobody lost. */
export const hasLost = (data: ShareCardData, side: Side) => data.winner === (side === 'A' ? 'B' : 'A');

/** "+12", "-9", "±0" or "Puansız"; null when nothing is known. */
export function changeText({change, unranked}: ShareCardPlayer): string | null {
  if (unranked) return 'Puansız';
  if (typeof change !== 'number') return null;
  return change === 0 ? '±0' : plusSigned(change);
}

export const plusSigned = (change: number) => (change > 0 ? `+${change}` : String(change));

/** The line under a team on the photo card: "Kazandı · +10 / +8" */
export function teamStatus(data: ShareCardData, side: Side): string {
  const texts = (side === 'A' ? data.teamA : data.teamB).flatMap(player => changeText(player) ?? []);
  const change = new Set(texts).size === 1 ? texts[0] : texts.join(' / ');
  const outcome = data.winner === 'D' ? 'Berabere' : hasWon(data, side) && 'Kazandı';
  return [outcome, change].filter(Boolean).join(' · ');
}

/** What was played and when, at the foot of the photo card: "Tekler · 12 Mar 18:00" */
export function playedText({label, teamA, teamB, date}: ShareCardData): string {
  const isPair = Math.max(teamA.length, teamB.length) > 1;
  const format = label.includes('KARMA') ? 'Karma çiftler' : isPair ? 'Çiftler' : 'Tekler';
  return [format, shortDate(date)].filter(Boolean).join(' · ');
}

const MONTHS = ['Oca', 'Şub', 'Mar', 'Nis', 'May', 'Haz', 'Tem', 'Ağu', 'Eyl', 'Eki', 'Kas', 'Ara'];

function shortDate(date: string): string {
  const day = /^(\d{1,2})\.(\d{1,2})/.exec(date);
  if (!day) return '';
  const time = /\d{1,2}:\d{2}/.exec(date);
  return `${Number(day[1])} ${MONTHS[Number(day[2]) - 1] ?? ''}${time ? ` ${time[0]}` : ''}`;
}
