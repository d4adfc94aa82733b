import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';

export interface SportsmanshipScore {
  ratings: number;
  /** Of the stars; null until there are three ratings. */
  average: number | null;
  /** Codes, the most frequent first. */
  top_tags: string[];
}

/** How fairly a member plays, by those who played them; undefined until it has been read. */
export function useSportsmanship(userId: string | null | undefined): SportsmanshipScore | undefined {
  return (
    useQuery({
      queryKey: ['sportsmanship', userId],
      enabled: Boolean(supabase && userId),
      queryFn: ({signal}) => loadScore(userId as string, signal),
    }).data ?? undefined
  );
}

async function loadScore(userId: string, signal: AbortSignal): Promise<SportsmanshipScore | null> {
  const answer = await supabase?.rpc('sportsmanship_summary', {p_user: userId}).abortSignal(signal).throwOnError();
  const score = [answer?.data ?? []].flat()[0];
  if (!score) return null;
  const {ratings, average, top_tags} = score;
  return {ratings, average: average === null ? null : Number(average), top_tags: top_tags ?? []};
}
