import {samplePlayers, screenshotPlayers} from '@/data/samplePlayers';
import {SCREENSHOT_MODE} from '@/kit/screenshotMode';
import {compareRanking} from './compareRanking';
import type {MemberRow} from './matchRecords';
import type {PlayerRegion} from './playerRegions';

/** A member in lists, pickers and rankings. */
export interface Player {
  id: string;
  name: string | null;
  /** Sample players have none. */
  username: string | null;
  points: number;
  wins: number;
  city: string;
  district: string;
  avatarUrl: string | null;
  isMe: boolean;
  /** The place in the whole country, from 1. Members whom a block hides leave a gap. */
  rank: number;
}

export type PlayerRow = Pick<
  MemberRow,
  'id' | 'full_name' | 'username' | 'points' | 'wins' | 'city' | 'district' | 'avatar_url'
>;

export type Unranked = Omit<Player, 'rank'>;

/** A member's row; `chosenPhoto` is the one that the member may have chosen a moment ago. */
export function playerOf(row: PlayerRow, me: string | null, chosenPhoto: string | null): Unranked {
  const isMe = row.id === me;
  return {
    id: row.id,
    name: row.full_name,
    username: row.username,
    points: row.points,
    wins: row.wins ?? 0,
    city: row.city ?? '',
    district: row.district ?? '',
    avatarUrl: (isMe && chosenPhoto) || row.avatar_url,
    isMe,
  };
}

/** Whom the app shows without a backend, besides the member. */
export const sampleMembers: Unranked[] = [...samplePlayers, ...(SCREENSHOT_MODE ? screenshotPlayers : [])].map(
  player => ({...player, username: null, avatarUrl: null, isMe: false}),
);

/** In ranking order, each with a place of their own, without those whom a block hides. */
export const rankPlayers = (players: Unranked[], hiddenIds: ReadonlySet<string>): Player[] =>
  [...players]
    .sort(compareRanking)
    .map((player, index) => ({...player, rank: index + 1}))
    .filter(({id, isMe}) => isMe || !hiddenIds.has(id));

export type RankingScope = 'country' | 'city' | 'district';

/** Who plays in the scope around this region; without a region only the member. */
export function filterByScope(players: Player[], scope: RankingScope, region?: PlayerRegion | null): Player[] {
  if (scope === 'country') return players;
  if (!region) return players.filter(({isMe}) => isMe);
  return players.filter(
    ({city, district}) => city === region.city && (scope === 'city' || district === region.district),
  );
}
