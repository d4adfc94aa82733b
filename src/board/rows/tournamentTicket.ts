import {matchClock, matchDay} from '@/matches/matchTime';
import {type BoardTicket, LIVE_WINDOW_MS, type TicketPlayer, type TicketStage} from './BoardTicket';
import type {TournamentEntry, TournamentMatch, Viewer} from './boardRows';
import {personOf, withStakes} from './ticketPlayers';

/** A match of a tournament; null while its players or its hour are unknown. */
export function tournamentTicket(match: TournamentMatch, viewer: Viewer): BoardTicket | null {
  const pending = match.status === 'pending';
  const anchor = pending ? match.scheduled_at : match.played_at;
  const people = (entry: TournamentEntry | null) =>
    [entry?.player, entry?.partner].flatMap(row => (row ? [personOf(row.id, row, viewer)] : []));
  const a = people(match.a);
  const b = people(match.b);
  if (!anchor || !a.length || !b.length) return null;

  const matchAt = Date.parse(match.scheduled_at ?? anchor);
  const title = match.tournament?.title ?? 'Turnuva';
  const mine = [...a, ...b].some(({me}) => me);
  const facts = {
    key: `t-${match.id}`,
    postId: `t-${match.id}`,
    format: a.length > 1 || b.length > 1 ? ('Çiftler' as const) : ('Tekler' as const),
    date: matchDay(matchAt),
    time: matchClock(matchAt),
    matchAt,
    mine,
    canObject: false,
    canAddPhoto: false,
    tournament: {id: match.tournament_id, title},
  };
  if (pending) {
    const {now} = viewer;
    const stage: TicketStage = matchAt > now ? 'upcoming' : now < matchAt + LIVE_WINDOW_MS ? 'playing' : 'played';
    return {
      ...facts,
      ...withStakes(a, b),
      stage,
      outcome: stage === 'played' ? 'awaiting' : undefined,
      venue: match.venue || title,
      canScore: mine && stage !== 'upcoming',
    };
  }

  const disputed = match.status === 'disputed';
  const walkover = match.status === 'walkover';
  const draw = match.status === 'played' && match.winner_entry === null;
  const aWon = !draw && match.winner_entry === match.entry_a;
  const team = (side: typeof a): TicketPlayer[] =>
    side.map(person => ({person, change: disputed ? undefined : (match.changes?.[person.id] ?? 0)}));
  return {
    ...facts,
    stage: 'played',
    outcome: disputed ? 'disputed' : 'confirmed',
    note: walkover ? 'Hükmen' : null,
    teamA: team(a),
    teamB: team(b),
    venue: title,
    won: mine && !draw && !disputed ? aWon === a.some(({me}) => me) : null,
    aWon,
    draw,
    score: walkover ? null : match.score,
    canScore: false,
  };
}
