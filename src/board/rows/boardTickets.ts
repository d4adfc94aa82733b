import {type BoardTicket, playersOf} from './BoardTicket';
import type {BoardPost, BoardRows, BoardVote, TournamentMatch, Viewer} from './boardRows';
import {listingTicket} from './listingTicket';
import {resultTicket} from './resultTicket';
import {tournamentTicket} from './tournamentTicket';

/**
 * The tickets of everybody's matches and of the member's own, which may be older or further away. Where both hold a
 * listing, the member's copy counts, with its votes alone: a vote that was withdrawn is only missing there.
 */
export function boardTickets(
  board: BoardRows,
  own: BoardRows,
  tournamentMatches: TournamentMatch[],
  viewer: Viewer,
): BoardTicket[] {
  const posts = merged(board.posts, own.posts);
  const counted = new Map(
    merged(board.results, own.results)
      .filter(({status}) => status === 'confirmed' || status === 'disputed')
      .map(result => [result.post_id ?? result.id, result]),
  );
  const ownIds = new Set(own.posts.map(({id}) => id));
  const votesOf = byListing([...board.votes.filter(({post_id}) => !ownIds.has(post_id)), ...own.votes]);
  const {me, points, now, noShowIds} = viewer;
  const listing = (post: BoardPost) => {
    const votes = votesOf.get(post.id) ?? [];
    const inputs = [me, points, now, noShowIds.has(post.id), ...votes];
    return remembered(post, inputs, () => listingTicket(post, votes, viewer));
  };
  return [
    ...posts.filter(({id}) => !counted.has(id)).map(listing),
    ...[...counted.values()].map(result => remembered(result, [me, now], () => resultTicket(result, viewer))),
    ...tournamentMatches.map(match => remembered(match, [me, points, now], () => tournamentTicket(match, viewer))),
  ]
    .filter(ticket => ticket !== null)
    .filter(ticket => !isOfHidden(ticket, viewer));
}

/** What the viewer has settled with somebody hidden, or manages, stays. */
function isOfHidden(ticket: BoardTicket, {me, isHidden}: Viewer): boolean {
  const managers = [ticket.ownerId, ticket.managerId];
  if (managers.includes(me) || (ticket.mine && !ticket.open)) return false;
  const ids = ticket.open ? managers : playersOf(ticket).map(({person}) => person.id);
  return ids.some(id => id !== undefined && isHidden(id));
}

const built = new WeakMap<object, {inputs: unknown[]; ticket: BoardTicket | null}>();

/** The ticket as it was built last, unless something has changed since: one new vote among hundreds of matches renews one ticket. */
function remembered(row: object, inputs: unknown[], build: () => BoardTicket | null): BoardTicket | null {
  const last = built.get(row);
  if (last?.inputs.length === inputs.length && last.inputs.every((input, index) => input === inputs[index])) {
    return last.ticket;
  }
  const ticket = build();
  built.set(row, {inputs, ticket});
  return ticket;
}

/** Each row once, at the place of its first copy and as its last one says. */
function merged<Row extends {id: string}>(first: Row[], second: Row[]): Row[] {
  return [...new Map([...first, ...second].map(row => [row.id, row])).values()];
}

function byListing(votes: BoardVote[]): Map<string, BoardVote[]> {
  const groups = new Map<string, BoardVote[]>();
  for (const vote of votes) {
    const group = groups.get(vote.post_id);
    if (group) group.push(vote);
    else groups.set(vote.post_id, [vote]);
  }
  return groups;
}
