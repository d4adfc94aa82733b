import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {readByIds} from '@/backend/readByIds';
import {useFollows} from './FollowsProvider';

export type FollowKind = 'followers' | 'following';

export interface FollowListEntry {
  id: string;
  name: string;
  username: string | null;
  city: string | null;
  district: string | null;
  points: number;
  avatarUrl: string | null;
}

export interface FollowCounts {
  followers: number;
  following: number;
}

const NO_COUNTS: FollowCounts = {followers: 0, following: 0};
const SAMPLE_COUNTS: FollowCounts = {followers: 128, following: 86};

export function useFollowCounts(id: string | null | undefined): FollowCounts {
  const {isLive, version} = useFollows();
  const {data} = useQuery({
    queryKey: ['follows', 'counts', id, version],
    enabled: isLive && Boolean(id),
    placeholderData: keepOf(id),
    queryFn: () => loadCounts(id as string),
  });
  return isLive ? (data ?? NO_COUNTS) : SAMPLE_COUNTS;
}

/** Members on one side of a member's follows, the newest follow first. */
export function useFollowList(id: string | null | undefined, kind: FollowKind) {
  const {isLive, version} = useFollows();
  const {data, isFetching} = useQuery({
    queryKey: ['follows', kind, id, version],
    enabled: isLive && Boolean(id),
    placeholderData: keepOf(id, kind),
    queryFn: () => loadList(id as string, kind),
  });
  return {items: data ?? [], loading: isFetching, isLive};
}

/** While a toggle reloads a member's list, the list of before stays; another member's or side's doesn't. */
const keepOf =
  (id: unknown, kind: string = 'counts') =>
  <Data>(data: Data | undefined, earlier?: {queryKey: readonly unknown[]}) =>
    earlier?.queryKey[1] === kind && earlier.queryKey[2] === id ? data : undefined;

async function loadCounts(id: string): Promise<FollowCounts> {
  const count = (column: string) => supabase?.from('follows').select('*', {count: 'exact', head: true}).eq(column, id);
  const [followers, following] = await Promise.all([count('following_id'), count('follower_id')]);
  return {followers: followers?.count ?? 0, following: following?.count ?? 0};
}

async function loadList(id: string, kind: FollowKind): Promise<FollowListEntry[]> {
  const [wanted, given] = kind === 'followers' ? ['follower_id', 'following_id'] : ['following_id', 'follower_id'];
  const follows = await supabase
    ?.from('follows')
    .select(wanted)
    .eq(given, id)
    .order('created_at', {ascending: false})
    .limit(500);
  const ids = ((follows?.data ?? []) as unknown as Record<string, string>[]).map(row => row[wanted] as string);
  const profiles = await readByIds<ProfileRow>(ids, group =>
    (supabase as NonNullable<typeof supabase>)
      .from('profiles')
      .select('id, full_name, username, city, district, points, avatar_url')
      .in('id', group),
  );
  const byId = new Map(profiles?.map(profile => [profile.id, profile]));
  return ids.flatMap(id => {
    const profile = byId.get(id);
    if (!profile) return [];
    const {full_name, avatar_url, ...rest} = profile;
    return {...rest, name: full_name ?? 'Oyuncu', avatarUrl: avatar_url};
  });
}

interface ProfileRow {
  id: string;
  full_name: string | null;
  username: string | null;
  city: string | null;
  district: string | null;
  points: number;
  avatar_url: string | null;
}
