import {useQuery} from '@tanstack/react-query';
import {useEffect, useMemo} from 'react';
import {supabase} from '@/backend/client';
import {serverStamp} from '@/backend/serverTime';
import {useForeground} from '@/backend/useForeground';
import {onAppRefresh} from '@/kit/appRefresh';
import type {RankingEntry} from './compareRanking';
import {DAY_MS} from './leagueSeason';
import {type RankChanges, rankChanges, type WeekAgoPoints, weekAgoPoints} from './rankMovement';
import {curveOf, MATCHES, type RatingCurve} from './ratingCurve';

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
  useForeground(() => enabled && refetch());
  return enabled ? data : NO_CHANGES;
}

async function loadWeek(signal: AbortSignal): Promise<WeekAgoPoints> {
  const answer = await supabase
    ?.from('rating_history')
    .select(COLUMNS)
    .gte('created_at', serverStamp(-7 * DAY_MS))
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

/** How a member's points came about; null while it is read, and without any match when it can't be. */
export function usePlayerRatingHistory(userId: string): RatingCurve | null {
  const {data, isError} = useQuery({
    queryKey: ['rating-history', userId],
    enabled: supabase !== null,
    queryFn: ({signal}) => loadCurve(userId, signal),
  });
  return data ?? (isError ? NO_CURVE : null);
}

const NO_CURVE: RatingCurve = {points: [], matches: 0};

async function loadCurve(userId: string, signal: AbortSignal): Promise<RatingCurve> {
  const moves = {referencedTable: 'moves', ascending: false};
  const answer = await supabase
    ?.from('profiles')
    .select('points, moves:rating_history(match_id, points_before, points_after, created_at)')
    .eq('id', userId)
    .order('created_at', moves)
    .order('id', moves) // a result that is turned moves the points twice in one moment
    .limit(3 * MATCHES, moves)
    .abortSignal(signal)
    .maybeSingle()
    .throwOnError();
  return answer?.data ? curveOf(answer.data.moves.reverse(), answer.data.points) : NO_CURVE;
}
