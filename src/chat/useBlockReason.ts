import {useQuery} from '@tanstack/react-query';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';

/** Why the member may not write to another one now, in the backend's words; null when nothing is in the way. */
export function useBlockReason(otherId: string | null): string | null {
  const me = useMemberId();
  const {data} = useQuery({
    queryKey: ['message-block', me, otherId],
    enabled: supabase !== null && otherId !== null,
    queryFn: async ({signal}) => {
      const answer = await supabase
        ?.rpc('message_block_reason', {p_target: otherId as string})
        .abortSignal(signal)
        .throwOnError();
      return answer?.data || null;
    },
    staleTime: 0,
  });
  return data ?? null;
}
