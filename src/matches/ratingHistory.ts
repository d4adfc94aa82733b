import {useQuery} from '@tanstack/react-query';
import {useEffect, useMemo} from 'react';
import {supabase} from '@/backend/client';
import type {Database} from '@/backend/schema';
import {serverNow} from '@/backend/serverTime';
import {onAppRefresh} from '@/kit/appRefresh';
import type {RankingEntry} from './compareRanking';
import {DAY_MS} from './leagueSeason';
import {type RankChanges, rankChanges, type WeekAgoPoints, weekAgoPoints} from './rankMovement';

/** One change of a member's points. */
export type RatingHistoryEntry = Pick<
  Database['public']['Tables']['rating_history']['Row'],
  'user_id' | 'points_before' | 'points_after' | 'created_at'
>;

export interface RatingPoint {
  points: number;
  at: string;
}

const COLUMNS = 'user_id, points_before, points_after, created_at';
const NO_CHANGES: WeekAgoPoints = new Map();

/** What each member had a week ago, only those whose points have moved since; null until it is read. */
export function useWeekAgoPoints(live: boolean): WeekAgoPoints | null {
  const enabled = live && supabase !== null;
  const {data = null, refetch} = useQuery({
    queryKey: ['rating-history', 'week'],
    enabled,
    queryFn: ({signal}) => loadWeek(signal),
    structuralSharing: false, // the answer is a map
  });
  useEffect(() => (enabled ? onAppRefresh(refetch) : undefined), [enabled, refetch]);
  return enabled ? data : NO_CHANGES;
}

async function loadWeek(signal: AbortSignal): Promise<WeekAgoPoints> {
  const answer = await supabase
    ?.from('rating_history')
    .select(COLUMNS)
    .gte('created_at', new Date(serverNow() - 7 * DAY_MS).toISOString())
    .order('created_at', {ascending: true})
    .order('id', {ascending: true})
    .limit(5000)
    .abortSignal(signal)
    .throwOnError();
  return weekAgoPoints(answer?.data ?? []);
}

/** The places that members of this list have gained or lost in it within a week. */
export const useRankChanges = (players: RankingEntry[], weekAgo: WeekAgoPoints | null): RankChanges =>
  useMemo(() => rankChanges(players, weekAgo ?? NO_CHANGES), [players, weekAgo]);

/** A member's points over their last 30 changes, oldest first; null until they are read, none when they can't be. */
export function usePlayerRatingHistory(userId: string | null | undefined): RatingPoint[] | null {
  const enabled = Boolean(supabase && userId);
  const {data = null, isError} = useQuery({
    queryKey: ['rating-history', userId],
    enabled,
    queryFn: ({signal}) => loadCurve(userId as string, signal),
  });
  return enabled ? (data ?? (isError ? [] : null)) : null;
}

async function loadCurve(userId: string, signal: AbortSignal): Promise<RatingPoint[]> {
  const answer = await supabase
    ?.from('rating_history')
    .select(COLUMNS)
    .eq('user_id', userId)
    .order('created_at', {ascending: false})
    .order('id', {ascending: false}) // a result that is turned moves the points twice in one moment
    .limit(30)
    .abortSignal(signal)
    .throwOnError();
  const rows = (answer?.data ?? []).reverse();
  const [oldest] = rows;
  if (!oldest) return [];
  return [
    {points: oldest.points_before, at: oldest.created_at},
    ...rows.map(({points_after, created_at}) => ({points: points_after, at: created_at})),
  ];
}
