import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {foundRow, GoneError} from '@/backend/foundRow';
import {untilRead} from '@/backend/queryClient';
import {type BackendError, isMissing, refusal} from '@/backend/refusal';
import {DEMO_TOURNAMENTS} from './sampleTournaments';
import type {
  EntryStatus,
  Tournament,
  TournamentBundle,
  TournamentListItem,
  TournamentOpponentRow,
} from './tournamentRecords';

/** Everything that is read of tournaments stands under this key. */
export const tournamentsKey = ['tournaments'];

/** What the member reads when a call about tournaments fails. */
export const tournamentText = (error: BackendError, sentence: string): string =>
  refusal(error, sentence, {
    missing: 'Turnuvalar henüz sunucuda kurulu değil.',
    offline: 'İnternet bağlantını kontrol edip tekrar dene.',
  });

/** The tournaments that are open, running or over, the latest registration first. */
export const useTournaments = () =>
  useQuery({queryKey: [...tournamentsKey, 'list'], queryFn: fetchTournaments, staleTime: 0});

const AGAIN_MS = 30_000;
const isOver = ({status}: Tournament) => status === 'finished' || status === 'cancelled';

/**
 * One tournament with everything on its page. Until it is over it is read again and again for whoever looks at it. The error's
 * message is what the member reads.
 */
export const useTournament = (id: string | undefined, {watched = false} = {}) =>
  useQuery({
    queryKey: [...tournamentsKey, id],
    enabled: Boolean(id),
    queryFn: () => fetchTournament(id as string),
    staleTime: 0,
    refetchInterval: query => {
      const {data} = query.state;
      return data ? watched && !isOver(data.tournament) && AGAIN_MS : untilRead(query);
    },
  });

/** The member's matches that are still to be played. */
export const useTournamentOpponents = (memberId: string | null) =>
  useQuery({
    queryKey: [...tournamentsKey, 'opponents', memberId],
    queryFn: () => (memberId ? myTournamentOpponents() : []),
    staleTime: 0,
  });

export async function myTournamentOpponents(): Promise<TournamentOpponentRow[]> {
  if (!supabase) return [];
  const {data, error} = await supabase.rpc('my_tournament_opponents');
  if (error) throw new Error('Turnuva maçların yüklenemedi.');
  return data as TournamentOpponentRow[];
}

export async function fetchTournaments(): Promise<TournamentListItem[]> {
  if (!supabase) return DEMO_TOURNAMENTS.map(({tournament, entries}) => withTaken(tournament, entries));
  const {data, error} = await supabase
    .from('tournaments')
    .select('*, tournament_entries(status)')
    .neq('status', 'cancelled')
    .order('reg_deadline', {ascending: false})
    .limit(60);
  if (error) throw new Error(tournamentText(error, 'Turnuvalar yüklenemedi.'));
  return data.map(({tournament_entries, ...tournament}) =>
    withTaken(tournament as unknown as Tournament, tournament_entries),
  );
}

/** Who awaits payment holds a place; who waits or has left holds none. */
export const withTaken = (tournament: Tournament, entries: {status: EntryStatus}[]): TournamentListItem => ({
  ...tournament,
  taken: entries.filter(({status}) => status === 'confirmed' || status === 'pending_payment').length,
});

const PLAYER = 'id, full_name, avatar_url, points, city, district';
const ENTRY_COLUMNS =
  `*, player:profiles!tournament_entries_player_id_fkey(${PLAYER}), partner:profiles!tournament_entries_partner_id_fkey(${PLAYER})` as const;

const NOT_FOUND = 'Turnuva bulunamadı.';
const FAILED = 'Turnuva yüklenemedi.';

export async function fetchTournament(id: string): Promise<TournamentBundle> {
  if (!supabase) {
    const sample = DEMO_TOURNAMENTS.find(({tournament}) => tournament.id === id);
    if (!sample) throw new GoneError(NOT_FOUND);
    return sample;
  }
  const [tournament, entries, matches, standings] = await Promise.all([
    supabase.from('tournaments').select('*').eq('id', id).maybeSingle(),
    supabase.from('tournament_entries').select(ENTRY_COLUMNS).eq('tournament_id', id).order('created_at'),
    supabase
      .from('tournament_matches')
      .select('*')
      .eq('tournament_id', id)
      .order('stage', {ascending: false}) // the knockout first: its groups are over by then
      .order('round')
      .order('slot'),
    supabase.rpc('tournament_standings', {p_tournament: id}),
  ]);
  const row = foundRow(tournament, NOT_FOUND, error => tournamentText(error, FAILED));
  // Without its entries the page would offer a member to enter again.
  const failed = entries.error ?? matches.error ?? (standings.error && !isMissing(standings.error) && standings.error);
  if (failed) throw new Error(tournamentText(failed, FAILED));
  return {
    tournament: row,
    entries: entries.data,
    matches: matches.data,
    standings: standings.data ?? [],
  } as unknown as TournamentBundle;
}

/** The tournament alone, for whoever waits for its draw; null when it cannot be read now. */
export async function fetchTournamentRow(id: string): Promise<Tournament | null> {
  if (!supabase) return DEMO_TOURNAMENTS.find(({tournament}) => tournament.id === id)?.tournament ?? null;
  const {data} = await supabase.from('tournaments').select('*').eq('id', id).maybeSingle();
  return data as unknown as Tournament | null;
}
