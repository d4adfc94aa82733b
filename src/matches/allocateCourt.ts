import {sideSizes} from './listingRules';
import type {MatchPost, MatchVote} from './matchRecords';

/** Member ids in the order in which they joined. */
export interface CourtAllocation {
  teamA: string[];
  teamB: string[];
  reserves: string[];
}

type Listing = Pick<MatchPost, 'id' | 'format' | 'pick_mode' | 'selected_ids' | 'roster_confirmed_at'>;
type Vote = Pick<MatchVote, 'post_id' | 'voter_id' | 'vote' | 'side' | 'created_at'>;

/** Who has a place as the votes stand. The backend settles rosters by the same rule (`private.allocate_court`). */
export function allocateCourt(listing: Pick<Listing, 'id' | 'format'>, votes: Vote[]): CourtAllocation {
  const room = sideSizes(listing.format);
  const court: CourtAllocation = {teamA: [], teamB: [], reserves: []};
  const joined = (vote: Vote) => vote.created_at ?? '';
  const joiners = votes
    .filter(vote => vote.post_id === listing.id && vote.vote === 'join')
    .sort((a, b) => (joined(a) < joined(b) ? -1 : joined(a) > joined(b) ? 1 : 0));
  for (const {voter_id, side} of joiners) {
    if (side !== 'A' && court.teamB.length < room.B) court.teamB.push(voter_id);
    else if (side !== 'B' && court.teamA.length < room.A) court.teamA.push(voter_id);
    else court.reserves.push(voter_id);
  }
  return court;
}

/** The players of a listing besides its owner: the settled roster, else the owner's pick, else who has a place. */
export function pickedPlayerIds(listing: Listing, votes: Vote[]): string[] {
  const selected = listing.selected_ids ?? [];
  if (listing.roster_confirmed_at && selected.length) return selected;
  if (listing.pick_mode === 'manual') {
    const joins = (id: string) =>
      votes.some(vote => vote.post_id === listing.id && vote.voter_id === id && vote.vote === 'join');
    return selected.filter(joins);
  }
  const {teamA, teamB} = allocateCourt(listing, votes);
  return [...teamA, ...teamB];
}
