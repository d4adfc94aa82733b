import {queryOptions} from '@tanstack/react-query';
import {queryClient} from '@/backend/queryClient';
import {loadBoard, loadNoShowIds, loadTournamentMatches} from '@/board/rows/loadBoard';
import {trainingsQuery} from '@/lessons/trainings';
import {everybodysKey, noShowsKey} from '@/matches/serverMatches';
import {tournamentsKey} from '@/tournaments/tournaments';

const staleTime = 5000;

/** What the board shows beside the member's own matches, which the whole app knows from its start. */
export const boardQueries = (me: string) => ({
  everybody: queryOptions({queryKey: everybodysKey(me), queryFn: ({signal}) => loadBoard(signal), staleTime}),
  tournaments: queryOptions({
    queryKey: [...tournamentsKey, 'board'],
    queryFn: ({signal}) => loadTournamentMatches(signal),
    staleTime,
  }),
  noShows: queryOptions({queryKey: noShowsKey(me), queryFn: ({signal}) => loadNoShowIds(me, signal), staleTime}),
});

/** Loads what the board would wait for, unless it has loaded it itself, so that it opens at once. */
export function loadBoardAhead(me: string): void {
  const {everybody, tournaments} = boardQueries(me);
  const staleTime = Number.POSITIVE_INFINITY;
  queryClient.prefetchQuery({...everybody, staleTime});
  queryClient.prefetchQuery({...tournaments, staleTime});
  queryClient.prefetchQuery({...trainingsQuery, staleTime});
}
