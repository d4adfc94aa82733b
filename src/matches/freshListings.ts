import {supabase} from '@/backend/client';
import {changeKnown, queryClient} from '@/backend/queryClient';
import {loadsEnd} from '@/backend/reload';
import {
  type MatchPost,
  type MatchResult,
  type MatchVote,
  PLAYERS,
  POST_COLUMNS,
  RESULT_COLUMNS,
  VOTE_COLUMNS,
} from './matchRecords';
import {everybodysKey, type MatchLists, matchesKey} from './serverMatches';

type Joined = MatchPost & {votes: MatchVote[]; results: MatchResult[]};

const LISTINGS = `${POST_COLUMNS}, votes:match_votes(${VOTE_COLUMNS}), results:match_results!match_results_post_id_fkey(${RESULT_COLUMNS})`;

/** Listings that have changed, and the member whose lists show them. */
const changed = new Map<string, string>();
let reading: Promise<void> | null = null;

/**
 * Brings a few listings up to date wherever they are shown: one small read in place of all lists. What changes while it
 * runs is read after it, so that no older answer comes last. Without an answer everything stays as it is.
 */
export function refreshListings(me: string, ids: string[]): Promise<void> {
  for (const id of ids) changed.set(id, me);
  reading ??= readChanged().finally(() => {
    reading = null;
  });
  return reading;
}

async function readChanged() {
  while (changed.size) {
    const ids = [...changed.keys()].slice(0, 50);
    const me = changed.get(ids[0] as string) as string;
    for (const id of ids) changed.delete(id);
    const answer = await supabase?.from('match_posts').select(LISTINGS).in('id', ids);
    if (!answer?.data) continue;
    const found = answer.data as unknown as Joined[];
    const results = found.flatMap(listing => listing.results);
    const fresh = {posts: found.map(withoutJoined), votes: found.flatMap(listing => listing.votes), results};
    const mine = results.filter(result => PLAYERS.some(column => result[column] === me));
    const put = (queryKey: unknown[], lists: MatchLists) =>
      changeKnown<MatchLists>({queryKey, exact: true}, known => withFresh(known, ids, lists));
    put(matchesKey(me), {...fresh, results: mine});
    put(everybodysKey(me), fresh);
    // A whole load that is under way may still bring what was before: after it these are read once more.
    if (queryClient.isFetching({queryKey: matchesKey(me)})) {
      loadsEnd(matchesKey(me)).then(() => refreshListings(me, ids));
    }
  }
}

function withoutJoined({votes, results, ...post}: Joined): MatchPost {
  return post;
}

/** The lists with these listings as `fresh` has them. One that is new here joins them as long as it may still be played. */
export function withFresh(lists: MatchLists, ids: string[], fresh: MatchLists): MatchLists {
  const known = new Set(lists.posts.map(({id}) => id));
  const wanted = new Set(fresh.posts.filter(({id, status}) => known.has(id) || status === 'open').map(({id}) => id));
  const ofThese = new Set<string | null>(ids);
  return {
    posts: renewed(
      lists.posts,
      fresh.posts.filter(({id}) => wanted.has(id)),
      ({id}) => id,
      ({id}) => ofThese.has(id),
    ),
    votes: [
      ...lists.votes.filter(({post_id}) => !ofThese.has(post_id)),
      ...fresh.votes.filter(({post_id}) => wanted.has(post_id)),
    ],
    results: renewed(
      lists.results,
      fresh.results,
      ({id}) => id,
      ({post_id}) => ofThese.has(post_id),
    ),
  };
}

/** New rows come first, known ones keep their place, and those that `fresh` should have and hasn't are gone. */
function renewed<Row>(rows: Row[], fresh: Row[], idOf: (row: Row) => string, isOld: (row: Row) => boolean): Row[] {
  const byId = new Map(fresh.map(row => [idOf(row), row]));
  const kept = rows.flatMap(row => {
    const now = byId.get(idOf(row));
    byId.delete(idOf(row));
    return now ?? (isOld(row) ? [] : [row]);
  });
  return [...byId.values(), ...kept];
}
