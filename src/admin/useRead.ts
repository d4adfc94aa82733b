import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {type BackendError, refusal} from '@/backend/refusal';
import {useFocusReload} from '@/kit/useFocusReload';
import type {Backend} from './useWrites';

const FAILURE = 'Yüklenemedi. Biraz sonra tekrar dene.';

/** What an operators' page shows, read again each time the operator comes to it or pulls it down. */
export function useRead<Data>(
  key: readonly (string | null)[],
  read: (backend: Backend) => PromiseLike<{data: Data | null; error: BackendError | string | null}>,
  missing?: string,
) {
  const query = useQuery({
    queryKey: ['console', ...key],
    enabled: supabase !== null,
    staleTime: 0,
    queryFn: async () => {
      const {data, error} = await read(supabase as Backend);
      if (error) throw new Error(typeof error === 'string' ? error : refusal(error, FAILURE, {missing}));
      return data as Data;
    },
  });
  useFocusReload(query.refetch);
  return query;
}
