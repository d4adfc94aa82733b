import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {type BoardTicket, isDemo} from '@/board/rows/BoardTicket';
import {DAY_MS} from '@/matches/leagueSeason';

const ratedKey = (postId: string) => ['match rated', postId];

/** A week after the match its players may no longer rate each other; the day more is for the hour of play. */
export const isRateable = ({mine, tournament, outcome, postId, matchAt}: BoardTicket, now: number): boolean =>
  mine && !tournament && outcome === 'confirmed' && !isDemo(postId) && now - matchAt < 8 * DAY_MS;

/** Whether the member has rated the opponents of this match. */
export function useRated(postId: string, rateable: boolean): boolean {
  const {data = false} = useQuery({
    queryKey: ratedKey(postId),
    enabled: rateable && supabase !== null,
    async queryFn() {
      const answer = await supabase?.rpc('my_sportsmanship_ratings', {p_source: 'match', p_ref: postId});
      return Array.isArray(answer?.data) && answer.data.length > 0;
    },
  });
  return data;
}

export const noteRated = (postId: string) => queryClient.setQueryData(ratedKey(postId), true);
