import {allocateCourt} from '@/matches/allocateCourt';
import {sideSizes} from '@/matches/listingRules';
import type {BoardPost, BoardVote} from './boardRows';

/** Member ids. */
export interface RosterSplit {
  /** The owner stands first. */
  teamA: string[];
  teamB: string[];
  /** Joiners without a place, by the side they asked for, in the order in which they joined. */
  reservesA: string[];
  reservesB: string[];
  reservesAny: string[];
}

type Listing = Pick<BoardPost, 'id' | 'owner_id' | 'format' | 'pick_mode' | 'selected_ids' | 'roster_confirmed_at'>;
type Vote = Pick<BoardVote, 'post_id' | 'voter_id' | 'vote' | 'side' | 'created_at'>;

/** Who stands on which side of a listing, settled or not. `votes` may hold those of other listings too. */
export function rosterTeams(listing: Listing, votes: Vote[]): RosterSplit {
  const selected = listing.selected_ids ?? [];
  const settled = listing.roster_confirmed_at !== null;
  const own = votes.filter(({post_id, voter_id}) => post_id === listing.id && voter_id !== listing.owner_id);
  const onlyPicked = settled || listing.pick_mode === 'manual';
  const court = allocateCourt(listing, onlyPicked ? own.filter(({voter_id}) => selected.includes(voter_id)) : own);
  const teamA = [listing.owner_id, ...court.teamA];
  const {teamB} = court;
  const placed = (id: string) => teamA.includes(id) || teamB.includes(id);

  if (settled) {
    // A settled player whose vote says nothing of a side, or who has none, takes what is free.
    const room = sideSizes(listing.format);
    for (const id of selected.filter(id => !placed(id))) {
      if (teamB.length < room.B) teamB.push(id);
      else if (teamA.length < room.B) teamA.push(id);
    }
    return {teamA, teamB, reservesA: [], reservesB: [], reservesAny: []};
  }
  const waiting = own
    .filter(({vote, voter_id}) => vote === 'join' && !placed(voter_id))
    .sort((a, b) => (a.created_at < b.created_at ? -1 : 1));
  const askedFor = (side: Vote['side']) => waiting.filter(vote => vote.side === side).map(({voter_id}) => voter_id);
  return {teamA, teamB, reservesA: askedFor('A'), reservesB: askedFor('B'), reservesAny: askedFor(null)};
}
