import {keepPreviousData, useQuery} from '@tanstack/react-query';
import {useEffect} from 'react';
import {storedSession, supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {onAppRefresh} from '@/kit/appRefresh';
import type {Side} from '@/matches/matchRecords';

/** How many expect which side to win, and what the member expects. */
export interface Forecast {
  a: number;
  b: number;
  mine: Side | null;
}
/** By the listing's id; none while nobody predicted. */
type Forecasts = Record<string, Forecast>;

const KEY = ['predictions'];
const NONE: Forecasts = {};

export function useForecasts(postIds: string[], memberId: string | null): Forecasts {
  const {data = NONE, refetch} = useQuery({
    queryKey: [...KEY, memberId, postIds.join()],
    enabled: memberId !== null && postIds.length > 0,
    queryFn: ({signal}) => fetchForecasts(postIds, signal),
    placeholderData: keepPreviousData,
  });
  useEffect(() => onAppRefresh(() => void refetch()), [refetch]);
  return data;
}

async function fetchForecasts(postIds: string[], signal: AbortSignal): Promise<Forecasts> {
  if (!supabase) return NONE;
  const {data, error} = await supabase.rpc('prediction_counts', {p_posts: postIds}).abortSignal(signal);
  if (error) throw error;
  return Object.fromEntries(data.map(({post_id, a, b, mine}) => [post_id, {a, b, mine: mine as Side | null}]));
}

/** The same counts after the member has changed their mind; null takes the prediction back. */
export function withPick({a, b, mine}: Forecast, side: Side | null): Forecast {
  const step = (counted: Side) => Number(side === counted) - Number(mine === counted);
  return {a: a + step('A'), b: b + step('B'), mine: side};
}

/** What a prediction brought: whether it earned the point, and how many of the month's points the member has. */
export interface Reward {
  awarded: boolean;
  used: number;
  limit: number;
}

/** Taps on the same match are sent one after the other, so that the last one holds. */
let sending: Promise<unknown> = Promise.resolve();

/** Shows the prediction at once, then sends it, unless its member has left. A failure leaves it on the screen until the next load. */
export async function predictMatch(memberId: string | null, postId: string, before: Forecast, side: Side | null) {
  queryClient.setQueriesData<Forecasts>({queryKey: KEY}, known => ({...known, [postId]: withPick(before, side)}));
  const answer = sending.then(async () => {
    const isStillHere = (await storedSession())?.user.id === memberId;
    return isStillHere ? supabase?.rpc('predict_match', {p_post: postId, p_side: side ?? undefined}) : null;
  });
  sending = answer;
  const {data, error} = (await answer) ?? {data: null, error: null};
  // A load that was under way has brought the counts from before, or still will.
  if (!error && sending === answer) queryClient.invalidateQueries({queryKey: KEY});
  return {reward: data as Reward | null, failed: error !== null};
}
