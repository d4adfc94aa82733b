import {supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {readByIds} from '@/backend/readByIds';
import {serverNow} from '@/backend/serverTime';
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

/** Loads everything again; a load under way begins anew, so that the lists are never older than this call. */
export async function reloadMatches(me: string | null): Promise<void> {
  if (me) await queryClient.refetchQueries({queryKey: matchesKey(me), type: 'active'});
}

/**
 * Open listings, the member's own and those they are picked for, each once, with everybody's votes, and the member's
 * results. A read that fails leaves what is known of its part; when none gets through it throws.
 */
export async function loadMatches(me: string | null, signal: AbortSignal): Promise<MatchLists> {
  const backend = supabase;
  if (!backend || !me) return NO_MATCHES;
  const listings = () => backend.from('match_posts').select(POST_COLUMNS).abortSignal(signal);
  const [open, own, results, picked] = await Promise.all([
    listings()
      .eq('status', 'open')
      .gt('expires_at', new Date(serverNow()).toISOString())
      .order('expires_at', {ascending: true})
      .limit(200),
    listings().eq('owner_id', me).order('created_at', {ascending: false}).limit(50),
    backend
      .from('match_results')
      .select(RESULT_COLUMNS)
      .or(playedBy(me))
      .order('created_at', {ascending: false})
      .limit(200)
      .abortSignal(signal),
    listings().contains('selected_ids', [me]).order('expires_at', {ascending: false}).limit(50),
  ]);
  if (open.error && own.error && results.error && picked.error) throw open.error;

  const known = queryClient.getQueryData<MatchLists>(matchesKey(me)) ?? NO_MATCHES;
  const reads = [open, own, picked];
  const rows = reads.flatMap(({data}) => (data ?? []) as MatchPost[]);
  if (reads.some(({error}) => error)) rows.unshift(...known.posts);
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
