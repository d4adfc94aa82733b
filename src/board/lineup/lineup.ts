import type {Database} from '@/backend/schema';
import type {MatchPost, MatchVote, Side} from '@/matches/matchRecords';
import type {Player} from '@/matches/players';
import {type EloProjection, projectElo} from '@/matches/projectElo';

/** A place that the owner fills: its letter is the team. "A0" is the owner's own, free when the owner doesn't play. */
export type LineupSlot = 'A0' | 'A1' | 'B1' | 'B2';

/** A member who wants to play. */
export interface LineupJoiner {
  id: string;
  name: string;
  avatar: string | null;
  points: number;
  /** The team that they asked for. */
  want: Side | null;
  /** Their place in the listing's district. */
  rank: number | null;
}

export interface Lineup {
  ownerPlays: boolean;
  /** Chance chose exactly this lineup. */
  random: boolean;
  /** Member ids. */
  placed: Partial<Record<LineupSlot, string>>;
}

export const EMPTY_LINEUP: Lineup = {ownerPlays: true, random: false, placed: {}};

const SINGLES: LineupSlot[] = ['A0', 'B1'];
const DOUBLES: LineupSlot[] = ['A0', 'A1', 'B1', 'B2'];

/** The places to fill, in the order in which they are drawn and sent. */
export const slotsOf = (doubles: boolean, ownerPlays: boolean): LineupSlot[] =>
  (doubles ? DOUBLES : SINGLES).filter(slot => slot !== 'A0' || !ownerPlays);

export const teamOf = (slot: LineupSlot) => slot[0] as Side;

// What the owner does with the pieces. A lineup that was touched by hand is no longer chance's.

export function place(lineup: Lineup, id: string, slot: LineupSlot): Lineup {
  const others = Object.entries(lineup.placed).filter(([, player]) => player !== id);
  return {...lineup, random: false, placed: {...Object.fromEntries(others), [slot]: id}};
}

export const clearSlot = (lineup: Lineup, slot: LineupSlot): Lineup => ({
  ...lineup,
  random: false,
  placed: {...lineup.placed, [slot]: undefined},
});

export function swap(lineup: Lineup, from: LineupSlot, to: LineupSlot): Lineup {
  const {placed} = lineup;
  return {...lineup, random: false, placed: {...placed, [from]: placed[to], [to]: placed[from]}};
}

/** The owner steps out, or back in; then whoever stood on the owner's place goes back to the bench. */
export const letOwnerPlay = (lineup: Lineup, ownerPlays: boolean): Lineup => ({
  ...clearSlot(lineup, 'A0'),
  ownerPlays,
});

// Who is who

type Listing = Pick<MatchPost, 'id' | 'owner_id' | 'city' | 'district'>;
type Neighbour = Pick<Player, 'id' | 'city' | 'district' | 'points'>;

/** A member's place among the players of the listing's district; null for who isn't one of them. */
export function districtRank(players: Neighbour[], listing: Listing, id: string, points: number): number | null {
  const neighbours = players.filter(({city, district}) => city === listing.city && district === listing.district);
  if (!neighbours.some(player => player.id === id)) return null;
  return 1 + neighbours.filter(player => player.points > points).length;
}

/** Who wants to play, in the order in which they joined. */
export function joinersOf(listing: Listing, votes: MatchVote[], players: Neighbour[]): LineupJoiner[] {
  const joined = (vote: MatchVote) => vote.created_at ?? '';
  return votes
    .filter(({post_id, vote, voter_id}) => post_id === listing.id && vote === 'join' && voter_id !== listing.owner_id)
    .sort((a, b) => (joined(a) < joined(b) ? -1 : joined(a) > joined(b) ? 1 : 0))
    .map(({voter_id: id, voter, side}) => {
      const points = voter?.points ?? 1000;
      return {
        id,
        name: voter?.full_name || 'Oyuncu',
        avatar: voter?.avatar_url ?? null,
        points,
        want: side,
        rank: districtRank(players, listing, id, points),
      };
    });
}

export interface TeamMember {
  id: string;
  points: number;
}
export type Teams = Record<Side, TeamMember[]>;

/** Both teams as they stand, the owner first while playing. */
export function teamsOf(lineup: Lineup, slots: LineupSlot[], joiners: LineupJoiner[], owner: TeamMember): Teams {
  const teams: Teams = {A: lineup.ownerPlays ? [owner] : [], B: []};
  for (const slot of slots) {
    const joiner = joiners.find(({id}) => id === lineup.placed[slot]);
    if (joiner) teams[teamOf(slot)].push(joiner);
  }
  return teams;
}

// Who has met whom too often

/** Ranked matches of two members in the last 30 days: against each other and side by side. */
export type PairLimit = Database['public']['Functions']['post_pair_limits']['Returns'][number];

/** With this many, the next match of the two brings no points. */
const MOST_MEETINGS = 4;

/** Why a match between these members would bring no points, or null. */
export function pairWarning(
  teams: Record<Side, Pick<TeamMember, 'id'>[]>,
  limits: PairLimit[],
  nameOf: (id: string) => string,
): string | null {
  const [a, b] = [teams.A.map(({id}) => id), teams.B.map(({id}) => id)];
  const limited = (one: string, other: string, as: 'rakip' | 'takim') =>
    limits.some(
      pair =>
        pair[as] >= MOST_MEETINGS && ((pair.a === one && pair.b === other) || (pair.a === other && pair.b === one)),
    );
  for (const one of a) {
    const rival = b.find(other => limited(one, other, 'rakip'));
    if (rival) return `${nameOf(one)} ile ${nameOf(rival)} son 30 günde 4 puanlı maçta rakip oldu.`;
  }
  for (const [one, mate, more] of [a, b]) {
    if (one && mate && !more && limited(one, mate, 'takim')) {
      return `${nameOf(one)} ile ${nameOf(mate)} son 30 günde 4 puanlı maçta aynı takımda oynadı.`;
    }
  }
  return null;
}

const WITHOUT_POINTS: EloProjection = {win: 0, loss: 0, draw: 0, chance: 0.5};

/**
 * What a match would bring a member on this side, who stands there already or may come. Where nobody stands on the other
 * side, it is against members as strong as this one.
 */
export function stakesOf(
  {id, points}: TeamMember,
  side: Side,
  teams: Teams,
  doubles: boolean,
  ranked: boolean,
): EloProjection {
  if (!ranked) return WITHOUT_POINTS;
  const mates = teams[side].filter(mate => mate.id !== id).slice(0, doubles ? 1 : 0);
  const rivals = teams[side === 'A' ? 'B' : 'A'].map(rival => rival.points);
  const [first = points, second = first] = rivals;
  const stakes = projectElo(
    points,
    mates.map(mate => mate.points),
    doubles ? [first, second] : [first],
  );
  return stakes ?? WITHOUT_POINTS;
}
