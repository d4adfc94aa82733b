import {rosterSize} from '@/matches/listingRules';
import {matchTime} from '@/matches/matchTime';
import {type BoardTicket, LIVE_WINDOW_MS, RESULT_WINDOW_MS, type TicketOutcome, type TicketStage} from './BoardTicket';
import type {BoardPost, BoardVote, Viewer} from './boardRows';
import {rosterTeams} from './rosterTeams';
import {personOf, withoutStakes, withStakes} from './ticketPlayers';

/** Why players say that a match was not played. The others may say otherwise as long as a score may come. */
export const NOT_PLAYED_REASONS = [
  'Hava koşulları',
  'Oyuncu eksikti',
  'Sakatlık',
  'Kort sorunu',
  'Maç yarıda kaldı',
  'Diğer',
];

/** A listing nobody has entered a counted score for; null when there is nothing to show of it. `votes` are its own. */
export function listingTicket(post: BoardPost, votes: BoardVote[], viewer: Viewer): BoardTicket | null {
  if (post.roster_confirmed_at) return settledTicket(post, votes, viewer);
  return post.status === 'open' ? openTicket(post, votes, viewer) : null;
}

/** What both kinds of listing say. */
function listingFacts(post: BoardPost, votes: BoardVote[], viewer: Viewer) {
  const person = (id: string) =>
    personOf(id, id === post.owner_id ? post.owner : votes.find(({voter_id}) => voter_id === id)?.voter, viewer);
  const facts = {
    key: post.id,
    postId: post.id,
    format: post.format,
    date: post.match_date,
    time: post.match_time,
    venue: post.venue,
    matchAt: matchTime(post.match_date, post.match_time),
    challenge: post.challenge_id !== null,
    friendly: post.friendly,
    ownerId: post.owner_id,
    managerId: post.host_id ?? post.owner_id,
    canObject: false,
  };
  return {facts, person, roster: rosterTeams(post, votes)};
}

function openTicket(post: BoardPost, votes: BoardVote[], viewer: Viewer): BoardTicket | null {
  const {facts, person, roster} = listingFacts(post, votes, viewer);
  if (facts.matchAt <= viewer.now) return null;
  const joiners = votes.filter(({vote}) => vote === 'join');
  const passers = votes.filter(({vote}) => vote === 'pass');
  const need = rosterSize(post.format);
  return {
    ...facts,
    stage: 'open',
    teamA: withoutStakes(roster.teamA.map(person)),
    teamB: withoutStakes(roster.teamB.map(person)),
    reservesA: roster.reservesA.map(person),
    reservesB: roster.reservesB.map(person),
    reservesAny: roster.reservesAny.map(person),
    passers: passers.map(({voter_id}) => person(voter_id)),
    openSlots: {need, joined: Math.min(need, joiners.length)},
    open: {
      place: [post.district, post.city].filter(Boolean).join('/'),
      owner: post.owner_id === viewer.me,
      courtBooked: post.court_booked,
      courtFee: post.court_fee === 'host' ? 'host' : 'split',
      pickMode: post.pick_mode === 'manual' ? 'manual' : 'first',
      confirmAt: post.confirm_at,
      full: roster.teamA.length + roster.teamB.length >= need + 1,
    },
    canScore: false,
    canAddPhoto: false,
    mine: [post.owner_id, post.host_id, ...joiners.map(({voter_id}) => voter_id)].includes(viewer.me),
  };
}

function settledTicket(post: BoardPost, votes: BoardVote[], viewer: Viewer): BoardTicket | null {
  const notPlayed = post.status === 'not_played';
  if (post.status === 'cancelled' || (notPlayed && /netici iptal/i.test(post.not_played_reason ?? ''))) return null;
  const {facts, person, roster} = listingFacts(post, votes, viewer);
  const {now, me, noShowIds} = viewer;
  const ends = facts.matchAt + LIVE_WINDOW_MS;
  // Later than usual when operators gave the match back to its players
  const deadline = Math.max(ends + RESULT_WINDOW_MS, Date.parse(post.score_until) || 0);
  const stage: TicketStage = facts.matchAt > now ? 'upcoming' : now < ends && !notPlayed ? 'playing' : 'played';
  const outcome: TicketOutcome | undefined =
    stage !== 'played'
      ? undefined
      : notPlayed
        ? 'not_played'
        : facts.friendly
          ? undefined
          : now < deadline
            ? 'awaiting'
            : 'expired';

  const teamA = roster.teamA.map(person);
  const teamB = roster.teamB.map(person);
  const plays = [post.owner_id, ...(post.selected_ids ?? [])].includes(me);
  const participates = plays || post.host_id === me;
  const contestable =
    outcome === 'not_played' && now < deadline && NOT_PLAYED_REASONS.includes(post.not_played_reason ?? '');
  return {
    ...facts,
    stage,
    outcome,
    deadline,
    note: post.not_played_reason,
    ...(facts.friendly
      ? {teamA: withoutStakes(teamA), teamB: withoutStakes(teamB)}
      : withStakes(teamA, teamB, facts.challenge)),
    random: post.random_pick,
    walkover: post.walkover_side,
    noShowMe: noShowIds.has(post.id),
    canScore: plays && !facts.friendly && (stage === 'playing' || outcome === 'awaiting' || contestable),
    canAddPhoto: participates,
    mine: participates,
  };
}
