import type {BoardTicket, TicketPlayer} from '@/board/rows/BoardTicket';
import {matchTime} from '@/matches/matchTime';
import {countdown, dateLabel, statusOf, subLineOf} from './ticketTexts';

const HOUR = 3_600_000;

test.each([
  [59 / 60, 'birazdan'],
  [23.98, '23 sa'],
  [24, '1g 0s'],
  [50, '2g 2s'],
  [-3, 'birazdan'],
])('%d hours ahead is "%s"', (hours, text) => expect(countdown(hours * HOUR, 0)).toBe(text));

test.each([
  ['05.11.2026', '5 Kas Perşembe'],
  ['04.11.2026', 'Yarın'],
  ['03.11.2026', 'Bugün'],
  ['02.11.2026', 'Dün'],
  ['', ''],
  ['yakında', 'yakında'],
])('%s on the 3rd of November is "%s"', (date, label) => {
  expect(dateLabel(date, matchTime('03.11.2026', '23:59'))).toBe(label);
});

const mine = (player: Partial<TicketPlayer>) => [{person: {me: true}, ...player}] as TicketPlayer[];
const cases: [Partial<BoardTicket>, status: string, line: string | undefined][] = [
  [{stage: 'open'}, 'AÇIK İLAN', undefined],
  [{stage: 'playing'}, 'CANLI', undefined],
  [{stage: 'upcoming', matchAt: 25 * HOUR}, 'ONAYLI', '1g 1s sonra'],
  [{outcome: 'awaiting', deadline: 3 * HOUR}, 'SKOR BEKLİYOR', '3 sa kaldı'],
  [{outcome: 'awaiting'}, 'SKOR BEKLİYOR', undefined], // of a tournament
  [{outcome: 'expired'}, 'SAYILMADI', undefined],
  [{outcome: 'not_played', note: 'Sakatlık'}, 'OYNANMADI', 'Sakatlık'],
  [{outcome: 'not_played'}, 'OYNANMADI', 'Sayılmadı'],
  [{outcome: 'disputed', teamA: mine({})}, 'İTİRAZ', undefined],
  [{outcome: 'confirmed'}, 'BİTTİ', undefined],
  [{outcome: 'confirmed', teamB: mine({change: -12})}, 'BİTTİ', '−12 puan'],
  [{outcome: 'confirmed', draw: true, teamA: mine({change: 0})}, 'BERABERE', '0 puan'],
  [{outcome: 'confirmed', teamA: mine({change: 0, unranked: true})}, 'BİTTİ', 'Puansız'],
  [{}, 'BİTTİ', undefined], // friendly
];

test.each(cases)('%j', (card, status, line) => {
  const ticket = {stage: 'played', teamA: [], teamB: [], ...card} as unknown as BoardTicket;
  expect(statusOf(ticket).text).toBe(status);
  expect(subLineOf(ticket, 0)?.text).toBe(line);
});
