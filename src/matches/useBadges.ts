import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';

/** When a member earned each of their badges, by its code. */
export type HeldBadges = Record<string, string>;

export const useBadges = (userId: string | null | undefined) =>
  useQuery({
    queryKey: ['badges', userId],
    enabled: Boolean(supabase && userId),
    queryFn: ({signal}) => loadBadges(userId as string, signal),
  });

async function loadBadges(userId: string, signal: AbortSignal): Promise<HeldBadges> {
  const answer = await supabase
    ?.from('user_badges')
    .select('badge, earned_at')
    .eq('user_id', userId)
    .abortSignal(signal)
    .throwOnError();
  return Object.fromEntries((answer?.data ?? []).map(({badge, earned_at}) => [badge, earned_at]));
}
