import {useQuery} from '@tanstack/react-query';
import {useFocusEffect} from 'expo-router';
import {useCallback, useMemo, useState} from 'react';
import {useAuth} from '@/account/AuthProvider';
import {useBlocks} from '@/account/BlocksProvider';
import {useRowFeed} from '@/backend/liveChannel';
import {queryClient} from '@/backend/queryClient';
import {reloadOnNews} from '@/backend/reload';
import type {BoardTicket} from '@/board/rows/BoardTicket';
import type {BoardRows, TournamentMatch} from '@/board/rows/boardRows';
import {boardTickets} from '@/board/rows/boardTickets';
import {useNow} from '@/kit/useNow';
import {refreshListings} from '@/matches/freshListings';
import {useMatches} from '@/matches/MatchesProvider';
import {followMatches, matchesKey, noShowsKey} from '@/matches/serverMatches';
import {boardQueries} from './boardQueries';

const NO_ROWS: BoardRows = {posts: [], votes: [], results: []};
const NO_MATCHES: TournamentMatch[] = [];
const NO_TICKETS: BoardTicket[] = [];
const NOBODY: string[] = [];

export interface Board {
  tickets: BoardTicket[];
  /** The first answers are still on their way. They show all at once: what came later would push the rest away. */
  loading: boolean;
  /** The board could not be loaded; what is shown may be older, or only the member's own. */
  failed: boolean;
}

/**
 * The board of a signed-in member. It follows what others do for as long as it is in sight, and the clock. The match that a
 * link names is read each time, however young the lists are.
 */
export function useBoard(me: string, linkedId?: string): Board {
  const now = useNow();
  const {posts, votes, results, known, failed} = useMatches(state => state.server);
  const points = useMatches(state => state.playerPoints);
  const queries = boardQueries(me);
  const everybody = useQuery(queries.everybody);
  const {data: tournaments = NO_MATCHES, isFetched: tournamentsRead} = useQuery(queries.tournaments);
  const {data: noShows = NOBODY} = useQuery(queries.noShows);
  useBoardFeed(me, linkedId);

  const isHidden = useBlocks(state => state.isHidden);
  const loading = !everybody.isFetched || !tournamentsRead || !(known || failed);
  const rows = everybody.data ?? NO_ROWS;
  const tickets = useMemo(() => {
    if (loading) return NO_TICKETS;
    const viewer = {me, points, now, noShowIds: new Set(noShows), isHidden};
    return boardTickets(rows, {posts, votes, results}, tournaments, viewer);
  }, [loading, rows, posts, votes, results, tournaments, noShows, me, points, now, isHidden]);
  return {tickets, loading, failed: (everybody.isFetched && !everybody.isSuccess) || failed};
}

/**
 * Loads again what the board shows, each time it comes into sight: first what it may still wait for, and then the member's
 * own matches, which the whole app knows from its start.
 */
export async function reloadBoard(me: string, onlyStale = false): Promise<void> {
  const reload = (queryKey: readonly unknown[]) =>
    queryClient.refetchQueries(
      {queryKey, exact: true, type: 'active', stale: onlyStale || undefined},
      {cancelRefetch: !onlyStale},
    );
  await Promise.all(Object.values(boardQueries(me)).map(({queryKey}) => reload(queryKey)));
  await reload(matchesKey(me));
}

function useBoardFeed(me: string, linkedId?: string) {
  const [inSight, setInSight] = useState(false);
  const {refreshProfile} = useAuth();
  useFocusEffect(
    useCallback(() => {
      setInSight(true);
      reloadBoard(me, true).then(() => refreshListings(me, linkedId ? [linkedId] : []));
      refreshProfile();
      return () => setInSight(false);
    }, [me, linkedId, refreshProfile]),
  );
  useRowFeed<{id?: string; post_id?: string | null; status?: string}>(
    inSight ? `board-${me}` : null,
    ['match_posts', 'match_votes', 'match_results'].map(table => ({table, event: '*'})),
    ({table, new: row, old}) => {
      const id = table === 'match_posts' ? (row.id ?? old.id) : (row.post_id ?? old.post_id);
      if (id) refreshListings(me, [id]);
      else followMatches(me); // a withdrawn score has only its own id left
      if (row.status === 'not_played') reloadOnNews(noShowsKey(me));
    },
    again => reloadBoard(me, !again),
  );
}
