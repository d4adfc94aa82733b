import {keepPreviousData, useQuery} from '@tanstack/react-query';
import {useMemo} from 'react';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {serverStamp} from '@/backend/serverTime';
import {tennisRegions} from '@/data/regions';
import {lower} from '@/kit/lower';
import type {MemberRow} from '@/matches/matchRecords';
import {usePlayers} from '@/matches/PlayersProvider';
import type {Player} from '@/matches/players';

/** Members by the name of their province and of their district, and all of them under "Türkiye". */
export type MemberCounts = Record<string, number>;

export type NewMember = Pick<MemberRow, 'id' | 'full_name' | 'district' | 'city' | 'avatar_url' | 'created_at'>;

export interface CommunityFeed {
  /** Whether the figures come from the backend. */
  isLive: boolean;
  /** Until the newest members are known, or can't be read. */
  loading: boolean;
  memberCounts: MemberCounts;
  /** The newest members, the latest first. */
  joins: NewMember[];
  weekJoins: number;
}

const WEEK_MS = 604_800_000;
const NOBODY: NewMember[] = [];

export function useCommunityFeed(): CommunityFeed {
  const me = useMemberId();
  const players = usePlayers(state => state.players);
  const {data, isPending} = useQuery({
    queryKey: ['new members', me, players.length], // somebody came or went
    enabled: me !== null,
    placeholderData: keepPreviousData,
    queryFn: ({signal}) => loadNewMembers(signal),
  });
  const memberCounts = useMemo(() => countMembers(players), [players]);
  return {
    isLive: me !== null,
    loading: me !== null && isPending,
    memberCounts,
    joins: data?.joins ?? NOBODY,
    weekJoins: data?.weekJoins ?? 0,
  };
}

async function loadNewMembers(signal: AbortSignal) {
  if (!supabase) return {joins: NOBODY, weekJoins: 0};
  const [newest, week] = await Promise.all([
    supabase
      .from('profiles')
      .select('id, full_name, district, city, avatar_url, created_at')
      .order('created_at', {ascending: false})
      .limit(15)
      .abortSignal(signal)
      .throwOnError(),
    supabase
      .from('profiles')
      .select('id', {count: 'exact', head: true})
      .gte('created_at', serverStamp(-WEEK_MS))
      .abortSignal(signal)
      .throwOnError(),
  ]);
  return {joins: newest.data, weekJoins: week.count ?? 0};
}

function countMembers(players: Player[]): MemberCounts {
  const counts: MemberCounts = {Türkiye: players.length};
  for (const {city, district} of players) {
    for (const place of [city, district]) if (place) counts[place] = (counts[place] ?? 0) + 1;
  }
  return counts;
}

const DEMO_MEMBERS = 1248;

/** A made-up community for where there is no backend: the same figures each time, also for the districts of `city`. */
export function makeDemoMemberCounts(city?: string | null, regions = tennisRegions): MemberCounts {
  const counts: MemberCounts = {Türkiye: DEMO_MEMBERS};
  spread(
    DEMO_MEMBERS,
    regions.map(region => region.city),
    counts,
  );
  if (city) {
    const districts = regions.find(region => plain(region.city) === plain(city))?.districts ?? [];
    spread(counts[city] ?? 0, districts, counts);
  }
  return counts;
}

const plain = (name: string) => lower(name).replaceAll('â', 'a').replaceAll('ı', 'i');

/** Deals the members out by weights that follow from the places' names; what is left over goes to the first places. */
function spread(members: number, places: string[], counts: MemberCounts) {
  const weights = places.map(weightOf);
  const sum = weights.reduce((total, weight) => total + weight, 0);
  const shares = weights.map(weight => Math.floor((members * weight) / sum));
  const left = members - shares.reduce((total, share) => total + share, 0);
  for (const [index, place] of places.entries()) counts[place] = (shares[index] ?? 0) + (index < left ? 1 : 0);
}

/** From 1 to 100. */
function weightOf(name: string): number {
  let hash = 7;
  for (const letter of name) hash = (hash * 31 + letter.charCodeAt(0)) % 2 ** 32;
  return 1 + (hash % 100);
}
