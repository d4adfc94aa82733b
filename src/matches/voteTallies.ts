import type {Person} from './matchItems';
import type {MatchVote} from './matchRecords';

export type Voter = Pick<Person, 'name' | 'avatarUri'>;

export interface VoteTally {
  joinVoters: Voter[];
  passVoters: Voter[];
  myVote: 'join' | 'pass' | null;
}

/** By the listing's id. */
export type VoteTallies = Record<string, VoteTally>;

export function talliesOf(votes: MatchVote[], me: string | null): VoteTallies {
  const tallies: VoteTallies = {};
  for (const {post_id, voter_id, vote, voter} of votes) {
    tallies[post_id] ??= {joinVoters: [], passVoters: [], myVote: null};
    const tally = tallies[post_id];
    const voters = vote === 'join' ? tally.joinVoters : tally.passVoters;
    voters.push({name: voter?.full_name ?? 'Oyuncu', avatarUri: voter?.avatar_url ?? null});
    if (voter_id === me) tally.myVote = vote;
  }
  return tallies;
}

/** A vote on this device, where nobody else votes: the same one again takes it back. */
export function withOwnVote(tallies: VoteTallies, listingId: string, vote: 'join' | 'pass', me: Voter): VoteTallies {
  const {joinVoters = [], passVoters = [], myVote = null} = tallies[listingId] ?? {};
  const next = myVote === vote ? null : vote;
  const voters = (list: Voter[], mine: boolean) => [
    ...list.filter(({name}) => name !== me.name),
    ...(mine ? [{name: me.name, avatarUri: me.avatarUri}] : []),
  ];
  return {
    ...tallies,
    [listingId]: {
      joinVoters: voters(joinVoters, next === 'join'),
      passVoters: voters(passVoters, next === 'pass'),
      myVote: next,
    },
  };
}
