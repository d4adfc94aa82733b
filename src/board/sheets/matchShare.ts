import {type BoardTicket, isDemo, type TicketPlayer} from '@/board/rows/BoardTicket';
import {matchLink} from '@/kit/matchLink';
import {timeRange} from '@/kit/timeRange';
import type {Player} from '@/matches/players';
import {playerStanding, type ShareCardData} from '@/sharing/shareCardData';

const names = (team: TicketPlayer[]) => team.map(({person}) => person.name).join(' & ') || 'Boş';

/** A match in words: who, when and where, and how it stands. */
export function shareTexts(card: BoardTicket): {head: string; line: string; state: string} {
  const {teamA, teamB, format, date, time, venue} = card;
  return {
    head: `${names(teamA)} vs ${names(teamB)}`,
    line: `${format} · ${date} ${timeRange(time)} · ${venue}`,
    state: stateOf(card),
  };
}

function stateOf({stage, outcome, draw, aWon, score, teamA, teamB}: BoardTicket): string {
  if (stage === 'playing') return 'Şu an kortta!';
  if (stage === 'open') return 'Maç ilanı açık, katıl!';
  if (stage === 'upcoming') return 'Maç onaylandı.';
  if (outcome !== 'confirmed') return 'Maç tamamlandı.';
  return `Sonuç: ${draw ? 'berabere' : `${names(aWon ? teamA : teamB)} kazandı`}${score ? ` (${score})` : ''}`;
}

/** What other apps get. */
export function messageOf(card: BoardTicket): string {
  const {head, line, state} = shareTexts(card);
  const link = matchLink(isDemo(card.postId) ? null : card.postId);
  return `PELTO Tenis · ${head}\n${line}\n${state}\n\nMaçı uygulamada aç: ${link}`;
}

/** The match as a picture to share. `myName` is the viewer's own, in full. */
export function shareCardOf(card: BoardTicket, myName: string | null, players: Player[]): ShareCardData {
  const {teamA, teamB, format, challenge, friendly, outcome, score, draw, aWon, date, time, venue} = card;
  const counts = outcome === 'confirmed';
  const pair = teamA.length > 1 || teamB.length > 1;
  const team = (side: TicketPlayer[]) =>
    side.map(({person: {id, name, avatar, me}, change, unranked}) => ({
      name: (me && myName) || name,
      avatar,
      change: counts ? (change ?? null) : null,
      unranked: counts && unranked === true,
      ...playerStanding(players, (me && players.find(({isMe}) => isMe)?.id) || id),
    }));
  return {
    label: [
      pair ? (format === 'Karma çiftler' ? 'KARMA ÇİFTLER' : 'ÇİFTLER') : 'TEKLER',
      challenge && 'MEYDAN OKUMA',
      friendly && 'DOSTLUK',
    ]
      .filter(Boolean)
      .join(' · '),
    teamA: team(teamA),
    teamB: team(teamB),
    score: counts ? (score ?? null) : null,
    winner: counts ? (draw ? 'D' : aWon ? 'A' : 'B') : null,
    date: `${date} ${time}`,
    venue,
  };
}

/** The listing for whose match the member may ask for share points. */
export const rewardPostOf = ({mine, outcome, friendly, postId}: BoardTicket): string | undefined =>
  mine && outcome === 'confirmed' && !friendly ? postId : undefined;
