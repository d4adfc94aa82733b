import type {SupabaseClient} from '@supabase/supabase-js';
import {type BackendError, isMissing} from '@/backend/refusal';
import {type MatchPost, type MatchResult, RESULT_COLUMNS} from '@/matches/matchRecords';

export interface FeedPost {
  id: string;
  author_id: string;
  body: string | null;
  image_url: string | null;
  created_at: string;
  edited_at?: string | null;
  tagged_ids?: string[] | null;
  author: {full_name: string | null; avatar_url: string | null; district: string | null; city: string | null} | null;
  /** A confirmed result: the post's own, or the one of the listing that it shares. */
  result: MatchResult | null;
  match?: SharedMatch | null;
  likeCount: number;
  likedByMe: boolean;
  /** The newest, at most three. */
  likers: Liker[];
  commentCount: number;
  pinnedComment: {body: string; authorName: string} | null;
  /** Its deletion is under way. */
  removed?: boolean;
}

export interface Liker {
  id: string;
  name: string;
  avatar: string | null;
}

export type SharedMatch = Pick<
  MatchPost,
  'id' | 'format' | 'match_date' | 'match_time' | 'venue' | 'district' | 'city' | 'status' | 'roster_confirmed_at'
> & {owner: {full_name: string | null} | null};

type Count = {count: number}[];
type FeedRow = Omit<FeedPost, 'likeCount' | 'likedByMe' | 'likers' | 'commentCount' | 'pinnedComment'> & {
  feed_likes?: Count;
  feed_comments?: Count;
};

const FACES = 3;

const BASE = `id, author_id, body, image_url, created_at,
  author:profiles!feed_posts_author_id_fkey(full_name, avatar_url, district, city),
  result:match_results!feed_posts_result_id_fkey(${RESULT_COLUMNS}), feed_likes(count)`;
const MATCH = `match:match_posts!feed_posts_match_post_id_fkey(id, format, match_date, match_time, venue, district, city,
  status, roster_confirmed_at, owner:profiles!match_posts_owner_id_fkey(full_name))`;
/** What a backend may lack, from all of it to nothing: the first list that it knows is read. */
const LATER = [
  `tagged_ids, edited_at, feed_comments(count), ${MATCH}, `,
  'tagged_ids, edited_at, feed_comments(count), ',
  'tagged_ids, feed_comments(count), ',
  'tagged_ids, ',
  '',
];

/** The newest posts, as this member sees them. Throws when they cannot be read. */
export async function loadFeed(backend: SupabaseClient, me: string, signal?: AbortSignal): Promise<FeedPost[]> {
  const posts = await selectPosts(columns => {
    const newest = backend.rpc('newest_posts', {}, {get: true}).select(columns);
    return signal ? newest.abortSignal(signal) : newest;
  });
  return decorate(backend, posts, me);
}

/** Null when there is no such post. Throws when that cannot be told. */
export async function loadFeedPost(backend: SupabaseClient, id: string, me: string): Promise<FeedPost | null> {
  const posts = await selectPosts(columns => backend.from('feed_posts').select(columns).eq('id', id).limit(1));
  return (await decorate(backend, posts, me))[0] ?? null;
}

interface Answer {
  data: unknown;
  error: BackendError | null;
}

async function selectPosts(read: (columns: string) => PromiseLike<Answer>): Promise<FeedRow[]> {
  let failure: BackendError | null = null;
  for (const later of LATER) {
    const {data, error} = await read(later + BASE);
    if (!error) return (data ?? []) as FeedRow[];
    failure = error;
    if (!isMissing(error)) break;
  }
  if (failure?.code === '22P02') return []; // no post has an id of this form
  throw failure;
}

/** What a backend lacks counts as no rows. */
function rowsOf<Row>({data, error}: Answer): Row[] {
  if (error && !isMissing(error)) throw error;
  return (data ?? []) as Row[];
}

/** Adds the likes, the pinned comments and the results of shared matches, each read once for all posts. */
async function decorate(backend: SupabaseClient, posts: FeedRow[], me: string): Promise<FeedPost[]> {
  if (!posts.length) return [];
  const ids = posts.map(({id}) => id);
  const played = posts.flatMap(({result, match}) => (!result && match?.status === 'completed' ? match.id : []));
  const [liked, pinned, likes, results] = await Promise.all([
    backend.from('feed_likes').select('post_id').eq('user_id', me).in('post_id', ids),
    backend
      .from('feed_comments')
      .select('post_id, body, author:profiles!feed_comments_author_id_fkey(full_name)')
      .eq('pinned', true)
      .in('post_id', ids),
    backend
      .from('feed_likes')
      .select('post_id, user_id, user:profiles!feed_likes_user_id_fkey(full_name, avatar_url)')
      .in('post_id', ids)
      .order('created_at', {ascending: false})
      .limit(600),
    played.length
      ? backend.from('match_results').select(RESULT_COLUMNS).in('post_id', played).eq('status', 'confirmed')
      : {data: [], error: null},
  ]);

  const likedIds = new Set(rowsOf<{post_id: string}>(liked).map(row => row.post_id));
  const pinnedOn = new Map(rowsOf<PinnedRow>(pinned).map(row => [row.post_id, row]));
  const resultOf = new Map(rowsOf<MatchResult>(results).map(result => [result.post_id, result]));
  const likersOf = new Map<string, Liker[]>();
  for (const {post_id, user_id, user} of rowsOf<LikeRow>(likes)) {
    const likers = likersOf.get(post_id) ?? [];
    if (likers.length < FACES) {
      likers.push({id: user_id, name: user?.full_name ?? 'Oyuncu', avatar: user?.avatar_url ?? null});
    }
    likersOf.set(post_id, likers);
  }
  return posts.map(({feed_likes, feed_comments, ...post}) => {
    const comment = pinnedOn.get(post.id);
    return {
      ...post,
      result: post.result ?? resultOf.get(post.match?.id ?? '') ?? null,
      likeCount: feed_likes?.[0]?.count ?? 0,
      likedByMe: likedIds.has(post.id),
      likers: likersOf.get(post.id) ?? [],
      commentCount: feed_comments?.[0]?.count ?? 0,
      pinnedComment: comment ? {body: comment.body, authorName: comment.author?.full_name ?? 'Oyuncu'} : null,
    };
  });
}

interface PinnedRow {
  post_id: string;
  body: string;
  author: {full_name: string | null} | null;
}

interface LikeRow {
  post_id: string;
  user_id: string;
  user: {full_name: string | null; avatar_url: string | null} | null;
}
