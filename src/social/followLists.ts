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

/** Null is not known (yet). */
export interface FollowCounts {
  followers: number | null;
  following: number | null;
}

const UNKNOWN: FollowCounts = {followers: null, following: null};
const SAMPLE_COUNTS: FollowCounts = {followers: 128, following: 86};

export function useFollowCounts(id: string | null | undefined): FollowCounts {
  const isLive = useFollows(state => state.isLive);
  const {data} = useQuery({
    queryKey: ['follows', 'counts', id],
    enabled: isLive && Boolean(id),
    queryFn: () => loadCounts(id as string),
  });
  return isLive ? (data ?? UNKNOWN) : SAMPLE_COUNTS;
}

/** Members on one side of a member's follows, the newest follow first. */
export function useFollowList(id: string | null | undefined, kind: FollowKind) {
  const isLive = useFollows(state => state.isLive);
  const {data, isFetching, isLoadingError, refetch} = useQuery({
    queryKey: ['follows', kind, id],
    enabled: isLive && Boolean(id),
    queryFn: () => loadList(id as string, kind),
  });
  /** `failed`: nothing could be read yet. */
  return {items: data ?? [], loading: isFetching, failed: isLoadingError, reload: refetch, isLive};
}

async function loadCounts(id: string): Promise<FollowCounts> {
  const count = (column: string) =>
    supabase?.from('follows').select('*', {count: 'exact', head: true}).eq(column, id).throwOnError();
  const [followers, following] = await Promise.all([count('following_id'), count('follower_id')]);
  return {followers: followers?.count ?? null, following: following?.count ?? null};
}

async function loadList(id: string, kind: FollowKind): Promise<FollowListEntry[]> {
  const [wanted, given] = kind === 'followers' ? ['follower_id', 'following_id'] : ['following_id', 'follower_id'];
  const follows = await supabase
    ?.from('follows')
    .select(wanted)
    .eq(given, id)
    .order('created_at', {ascending: false})
    .limit(500)
    .throwOnError();
  const ids = ((follows?.data ?? []) as unknown as Record<string, string>[]).map(row => row[wanted] as string);
  const profiles = await readByIds<ProfileRow>(ids, group =>
    (supabase as NonNullable<typeof supabase>)
      .from('profiles')
      .select('id, full_name, username, city, district, points, avatar_url')
      .in('id', group),
  );
  if (!profiles && ids.length) throw new Error('The profiles could not be read');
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
