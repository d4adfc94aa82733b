import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {queryClient, untilRead} from '@/backend/queryClient';
import {type BackendError, refusal} from '@/backend/refusal';
import {useFocusReload} from '@/kit/useFocusReload';
import {useWatched} from '@/kit/useWatched';
import type {Backend} from './useWrites';

const FAILURE = 'Yüklenemedi. Biraz sonra tekrar dene.';

const AGAIN_MS = 15_000;

interface Options {
  /** In place of a technical failure when the backend lacks what is read. */
  missing?: string;
  /** False for what is heavy to read and decides nothing. */
  again?: boolean;
}

/**
 * What an operators' page shows, read again each time the operator comes to it or pulls it down, and every 15 seconds while
 * they look at it: nobody decides on what has changed since.
 */
export function useRead<Data>(
  key: readonly (string | null)[],
  read: (backend: Backend) => PromiseLike<{data: Data | null; error: BackendError | string | null}>,
  {missing, again = true}: Options = {},
) {
  const watched = useWatched();
  const queryKey = ['console', ...key];
  const query = useQuery({
    queryKey,
    enabled: supabase !== null,
    staleTime: 0,
    refetchInterval: again ? watched && AGAIN_MS : untilRead,
    // The line that tells of a failure moves what stands below it, so one lost answer is not worth it.
    retry: failures => failures < 3 && queryClient.getQueryData(queryKey) !== undefined,
    queryFn: async () => {
      const {data, error} = await read(supabase as Backend);
      if (error) throw new Error(typeof error === 'string' ? error : refusal(error, FAILURE, {missing}));
      return data as Data;
    },
  });
  useFocusReload(query.refetch);
  return query;
}
