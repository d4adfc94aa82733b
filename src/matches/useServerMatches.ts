import {useQuery} from '@tanstack/react-query';
import {useEffect, useMemo} from 'react';
import {useRowFeed} from '@/backend/liveChannel';
import {queryClient} from '@/backend/queryClient';
import {useForeground} from '@/backend/useForeground';
import {onAppRefresh} from '@/kit/appRefresh';
import {type MatchOperations, matchOperations} from './matchOperations';
import {PLAYERS} from './matchRecords';
import {followMatches, loadMatches, type MatchLists, matchesKey, NO_MATCHES} from './serverMatches';

export interface ServerMatches extends MatchLists, MatchOperations {
  isLive: boolean;
  loading: boolean;
  /** Whether the lists have been read: until then they are empty, which says nothing. Always true for a visitor. */
  known: boolean;
  /** They could not be read yet. */
  failed: boolean;
}

/** The member's match data and every write on it; empty for a visitor. */
export function useServerMatches(me: string | null): ServerMatches {
  const queryKey = matchesKey(me);
  const {data, isFetching, isError, dataUpdatedAt} = useQuery({
    queryKey,
    enabled: me !== null,
    queryFn: ({signal}) => loadMatches(me, signal),
    initialData: NO_MATCHES, // with data from the start, every reload begins anew and none joins an older one
    initialDataUpdatedAt: 0,
    staleTime: 5000,
    refetchInterval: ({state}) => state.status === 'error' && 10_000,
  });
  const operations = useMemo(() => matchOperations(me), [me]);

  useRowFeed(
    me && `results-${me}`,
    // Whoever types the score: the owner of the listing is its reporter.
    PLAYERS.map(column => ({table: 'match_results', event: '*', filter: `${column}=eq.${me}`})),
    () => followMatches(me),
    // The first time not when a load is under way or has only just ended
    again =>
      again ? operations.refresh() : queryClient.refetchQueries({queryKey, stale: true}, {cancelRefetch: false}),
  );
  useForeground(operations.refresh);
  useEffect(() => onAppRefresh(operations.refresh), [operations]);

  const known = me === null || dataUpdatedAt > 0;
  const failed = isError && !known;
  return useMemo(
    () => ({...data, ...operations, isLive: me !== null, loading: isFetching, known, failed}),
    [data, operations, me, isFetching, known, failed],
  );
}
