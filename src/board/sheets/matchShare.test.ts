import type {BoardTicket, TicketPlayer} from '@/board/rows/BoardTicket';
import type {Player} from '@/matches/players';
import {messageOf, shareCardOf, shareTexts} from './matchShare';

const player = (id: string, more: Partial<TicketPlayer> = {}) =>
  ({person: {id, name: `Üye ${id}`, avatar: null, me: id === 'me'}, ...more}) as TicketPlayer;
const match = (more: Partial<BoardTicket>) =>
  ({
    postId: 'listing',
    stage: 'played',
    outcome: 'confirmed',
    format: 'Tekler',
    date: '05.11.2026',
    time: '19:00',
    venue: 'Moda',
    teamA: [player('me', {change: 12})],
    teamB: [player('x', {change: -12, unranked: true})],
    score: '6-4 2-1 (yarıda)',
    aWon: true,
    ...more,
  }) as BoardTicket;

test.each([
  [{stage: 'playing' as const}, 'Şu an kortta!'],
  [{stage: 'open' as const}, 'Maç ilanı açık, katıl!'],
  [{stage: 'upcoming' as const}, 'Maç onaylandı.'],
  [{outcome: 'disputed' as const}, 'Maç tamamlandı.'],
  [{}, 'Sonuç: Üye me kazandı (6-4 2-1 (yarıda))'],
  [{aWon: false, score: null}, 'Sonuç: Üye x kazandı'],
  [{draw: true, score: '6-4 4-6'}, 'Sonuç: berabere (6-4 4-6)'],
])('%j is told as "%s"', (more, state) => expect(shareTexts(match(more)).state).toBe(state));

test('the message names both sides, an empty one too, and leads to the listing', () => {
  const [head, line, , gap, link] = messageOf(match({teamB: []})).split('\n');
  expect([head, line, gap]).toEqual(['PELTO Tenis · Üye me vs Boş', 'Tekler · 05.11.2026 19:00–20:00 · Moda', '']);
  expect(link).toMatch(/^Maçı uygulamada aç: .*\/ilan\/\?id=listing$/);
  expect(messageOf(match({postId: 'demo-r1'}))).not.toContain('ilan');
});

test('the card shows points only of a result that stands', () => {
  const players = [{id: 'me', isMe: true, points: 1100, district: 'Kadıköy'}] as Player[];
  expect(shareCardOf(match({challenge: true}), 'Elif Yıldız', players)).toMatchObject({
    label: 'TEKLER · MEYDAN OKUMA',
    winner: 'A',
    teamA: [{name: 'Elif Yıldız', change: 12, points: 1100, rank: 'Kadıköy #1'}],
    teamB: [{name: 'Üye x', unranked: true, points: null, rank: null}],
  });
  expect(shareCardOf(match({outcome: 'disputed'}), null, players)).toMatchObject({
    score: null,
    winner: null,
    teamA: [{name: 'Üye me', change: null}],
    teamB: [{unranked: false}],
  });
});
