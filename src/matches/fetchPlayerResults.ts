import {supabase} from '@/backend/client';
import {type MatchResult, playedBy, RESULT_COLUMNS} from './matchRecords';

/** A member's latest results that count. Throws when they cannot be read. */
export async function fetchPlayerResults(memberId: string, limit = 10): Promise<MatchResult[]> {
  const answer = await supabase
    ?.from('match_results')
    .select(RESULT_COLUMNS)
    .eq('status', 'confirmed')
    .or(playedBy(memberId))
    .order('confirmed_at', {ascending: false})
    .limit(limit)
    .throwOnError();
  return (answer?.data ?? []) as MatchResult[];
}
