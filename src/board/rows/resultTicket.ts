import {matchTime} from '@/matches/matchTime';
import {type BoardTicket, RESULT_WINDOW_MS, type TicketPlayer} from './BoardTicket';
import type {BoardResult, PersonRow, Viewer} from './boardRows';
import {personOf} from './ticketPlayers';

/** A counted result, in force or under objection. */
export function resultTicket(result: BoardResult, {me, now}: Viewer): BoardTicket {
  const disputed = result.status === 'disputed';
  function team(sideChange: number | null, ...players: [id: string | null, row: PersonRow | null][]): TicketPlayer[] {
    return players.flatMap(([id, row]) => {
      if (!id) return [];
      const person = {...personOf(id, row), me: id === me};
      if (disputed) return [{person}];
      if (result.unranked_ids?.includes(id)) return [{person, change: 0, unranked: true}];
      return [{person, change: result.changes?.[id] ?? sideChange ?? undefined}];
    });
  }
  const teamA = team(
    result.reporter_change,
    [result.reporter_id, result.reporter],
    [result.partner_id, result.partner],
  );
  const teamB = team(
    result.opponent_change,
    [result.opponent_id, result.opponent],
    [result.opponent2_id, result.opponent2],
  );
  const plays = (players: TicketPlayer[]) => players.some(({person}) => person.me);
  const mine = plays(teamA) || plays(teamB);
  const draw = result.winner_id === null;
  const aWon = result.winner_id === result.reporter_id;
  const {match_date: date = '', match_time: time = '', venue = ''} = result.post ?? {};
  const deadline = Date.parse(result.confirmed_at ?? result.created_at) + RESULT_WINDOW_MS;
  return {
    key: `r-${result.id}`,
    postId: result.post_id ?? '',
    stage: 'played',
    outcome: disputed ? 'disputed' : 'confirmed',
    note: result.dispute_reason,
    deadline,
    format: result.format,
    date,
    time,
    venue,
    matchAt: matchTime(date, time),
    teamA,
    teamB,
    won: mine && !draw ? aWon === plays(teamA) : null,
    aWon,
    draw,
    score: result.score,
    resultId: result.id,
    canScore: false,
    canObject: mine && !disputed && result.dispute_reason === null && now < deadline, // what an operator decided stays so
    canAddPhoto: mine,
    mine,
  };
}
