import type {BoardTicket} from './BoardTicket';
import type {BoardRows, BoardVote, TournamentMatch} from './boardRows';
import {listingTicket} from './listingTicket';
import {resultTicket} from './resultTicket';
import {tournamentTicket} from './tournamentTicket';

/** Who looks at the board, and when. */
export interface Viewer {
  me: string;
  /** The member's own points, newer than those in the rows. */
  points: number;
  now: number;
  /** Listings whose match the member is said to have missed, as long as they may object. */
  noShowIds: ReadonlySet<string>;
}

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
  return [
    ...posts.filter(({id}) => !counted.has(id)).map(post => listingTicket(post, votesOf.get(post.id) ?? [], viewer)),
    ...[...counted.values()].map(result => resultTicket(result, viewer)),
    ...tournamentMatches.map(match => tournamentTicket(match, viewer)),
  ].filter(ticket => ticket !== null);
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
