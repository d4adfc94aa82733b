import {supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {readByIds} from '@/backend/readByIds';
import {reloadOnNews} from '@/backend/reload';
import {
  type MatchPost,
  type MatchResult,
  type MatchVote,
  POST_COLUMNS,
  playedBy,
  RESULT_COLUMNS,
  VOTE_COLUMNS,
} from './matchRecords';

/** A member's share of the match data. */
export interface MatchLists {
  posts: MatchPost[];
  votes: MatchVote[];
  results: MatchResult[];
}

export const NO_MATCHES: MatchLists = {posts: [], votes: [], results: []};

export const matchesKey = (me: string | null) => ['matches', me];
/** The board's lists: everybody's matches, in the same form. They reload with the member's own. */
export const everybodysKey = (me: string | null) => [...matchesKey(me), 'everybody'];

/** The matches that the member is said to have missed. Not one of the lists above, which a vote changes all at once. */
export const noShowsKey = (me: string) => ['no-shows', me];

/** Loads everything again; a load under way begins anew, so that the lists are never older than this call. */
export async function reloadMatches(me: string | null): Promise<void> {
  if (!me) return;
  const reload = (queryKey: unknown[]) => queryClient.refetchQueries({queryKey, type: 'active'});
  await Promise.all([matchesKey(me), noShowsKey(me)].map(reload));
}

/** Loads everything again after what others have done. */
export const followMatches = async (me: string | null) => {
  if (me) await Promise.all([matchesKey(me), noShowsKey(me)].map(reloadOnNews));
};

/**
 * Open listings and the member's own matches, each once, with everybody's votes, and the member's results. A read that
 * fails leaves what is known of its part; when none gets through it throws.
 */
export async function loadMatches(me: string | null, signal: AbortSignal): Promise<MatchLists> {
  const backend = supabase;
  if (!backend || !me) return NO_MATCHES;
  const [open, mine, results] = await Promise.all([
    backend.rpc('open_listings', {}, {get: true}).select(POST_COLUMNS).abortSignal(signal),
    backend.rpc('my_listings', {}, {get: true}).select(POST_COLUMNS).abortSignal(signal),
    backend
      .from('match_results')
      .select(RESULT_COLUMNS)
      .or(playedBy(me))
      .order('created_at', {ascending: false})
      .limit(200)
      .abortSignal(signal),
  ]);
  if (open.error && mine.error && results.error) throw open.error;

  const known = queryClient.getQueryData<MatchLists>(matchesKey(me)) ?? NO_MATCHES;
  const rows = [open, mine].flatMap(({data}) => (data ?? []) as unknown as MatchPost[]);
  if (open.error || mine.error) rows.unshift(...known.posts);
  const posts = [...new Map(rows.map(post => [post.id, post])).values()];
  const ids = posts.map(({id}) => id);
  const votes = await readByIds(ids, group =>
    backend.from('match_votes').select(VOTE_COLUMNS).in('post_id', group).abortSignal(signal),
  );
  return {
    posts,
    votes: ids.length ? ((votes as MatchVote[] | null) ?? known.votes) : [],
    results: (results.data as MatchResult[] | null) ?? known.results,
  };
}
