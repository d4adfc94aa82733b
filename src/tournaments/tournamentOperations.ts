import {supabase} from '@/backend/client';
import type {BackendError} from '@/backend/refusal';
import {reload} from '@/backend/reload';
import type {Json} from '@/backend/schema';
import type {EntryStatus, Tournament, TournamentDecision, TournamentMatch, WinnerCode} from './tournamentRecords';
import {tournamentsKey, tournamentText} from './tournaments';

type Answer<Data> = Promise<{data: Data | null; error: string | null}>;
type Backend = NonNullable<typeof supabase>;

/**
 * Everything is written by procedures, which judge the rules. When one answers, the pages have what it changed. After a refusal they
 * load what they had missed.
 */
async function call<Data>(
  sentence: string,
  procedure: (backend: Backend) => PromiseLike<{data: unknown; error: BackendError | null}>,
): Answer<Data> {
  if (!supabase) return {data: null, error: 'Turnuvalar demo modunda sadece görüntülenir.'};
  const {data, error} = await procedure(supabase);
  const reloaded = reload(tournamentsKey);
  if (error) return {data: null, error: tournamentText(error, sentence)};
  await reloaded;
  return {data: data as Data, error: null};
}

// Members

/** Answers what became of the entry. A pair's tournament needs a partner. */
export const joinTournament = (id: string, partnerId: string | null) =>
  call<EntryStatus>('Kayıt yapılamadı.', backend =>
    backend.rpc('join_tournament', {p_tournament: id, p_partner: partnerId ?? undefined}),
  );

export const leaveTournament = (id: string) =>
  call('Kayıt geri çekilemedi.', backend => backend.rpc('leave_tournament', {p_tournament: id}));

/** The score has the games of the match's first entry in front, and names the same winner. */
export const submitTournamentResult = (matchId: string, winner: WinnerCode, score: string) =>
  call('Skor kaydedilemedi.', backend =>
    backend.rpc('submit_tournament_result', {p_match: matchId, p_winner: winner, p_score: score}),
  );

export const objectTournamentResult = (matchId: string, reason: string) =>
  call('İtiraz gönderilemedi.', backend =>
    backend.rpc('object_tournament_result', {p_match: matchId, p_reason: reason}),
  );

/** Fixes when and where the member plays an opponent's entry, or changes it. */
export const scheduleTournamentMatch = (id: string, opponentEntryId: string, at: string, venue: string) =>
  call('Turnuva maçı kurulamadı.', backend =>
    backend.rpc('schedule_tournament_match', {
      p_tournament: id,
      p_opponent_entry: opponentEntryId,
      p_at: at,
      p_venue: venue,
    }),
  );

// Owners and operators

/** What players read of a tournament. It may still change after the draw. */
export type TournamentInfo = Pick<Tournament, 'title' | 'description' | 'prize' | 'venue' | 'image_url' | 'round_days'>;
/** What its owner decides. Only the draw ends that. */
export type OwnerSettings = TournamentInfo &
  Pick<Tournament, 'reg_deadline' | 'city' | 'district' | 'min_points' | 'max_points' | 'fee' | 'fee_note'> & {
    /** Null when nothing was typed: the backend says what it must be. */
    capacity: number | null;
  };
export type TournamentSettings = OwnerSettings &
  Pick<Tournament, 'format' | 'kind' | 'min_age' | 'max_age' | 'gender' | 'draw_at'>;

export const ownerSaveTournament = (id: string, settings: OwnerSettings) =>
  call('Turnuva kaydedilemedi.', backend => backend.rpc('owner_save_tournament', {p_id: id, p: settings as Json}));

/** Without an id it opens a new tournament. Answers the tournament as it stands then. */
export const adminSaveTournament = (settings: TournamentSettings, id: string | null) =>
  call<Tournament>('Turnuva kaydedilemedi.', backend =>
    backend.rpc('admin_save_tournament', {p: settings as Json, p_id: id ?? undefined}),
  );

export const adminUpdateTournamentInfo = (id: string, info: TournamentInfo) =>
  call('Bilgiler kaydedilemedi.', backend => backend.rpc('admin_update_tournament_info', {p_id: id, p: info as Json}));

export const adminSetTournamentOwner = (id: string, memberId: string) =>
  call('Sahip değiştirilemedi.', backend => backend.rpc('admin_set_tournament_owner', {p_id: id, p_owner: memberId}));

export const adminTournamentEntry = (entryId: string, action: 'paid' | 'unpaid' | 'remove') =>
  call('İşlem yapılamadı.', backend => backend.rpc('admin_tournament_entry', {p_entry: entryId, p_action: action}));

export const adminAddTournamentEntry = (id: string, playerId: string, partnerId: string | null) =>
  call('Oyuncu eklenemedi.', backend =>
    backend.rpc('admin_add_tournament_entry', {
      p_tournament: id,
      p_player: playerId,
      p_partner: partnerId ?? undefined,
    }),
  );

export const adminStartDraw = (id: string) =>
  call('Kura başlatılamadı.', backend => backend.rpc('admin_start_draw', {p_tournament: id}));

export const adminCancelTournament = (id: string, reason: string) =>
  call('Turnuva iptal edilemedi.', backend =>
    backend.rpc('admin_cancel_tournament', {p_tournament: id, p_reason: reason}),
  );

/** What an operator goes by: who plays, and how it ended. */
const DECIDED_BY = ['entry_a', 'entry_b', 'status', 'winner_entry', 'score'] as const;

/**
 * Decides a match as the operator saw it: not when it was played or decided meanwhile, or others play in it. The score has the
 * games of the match's first entry in front; a walkover and a void match have none.
 */
export const adminTournamentResult = (seen: TournamentMatch, decision: TournamentDecision, score: string | null) =>
  call('Karar kaydedilemedi.', async backend => {
    const {data: match, error} = await backend.from('tournament_matches').select('*').eq('id', seen.id).single();
    if (error) return {data: null, error};
    if (DECIDED_BY.some(column => match[column] !== seen[column])) {
      const changed = 'Bu maç bu arada değişti. Yeni hâline bakıp yeniden karar ver.';
      return {data: null, error: {code: 'P0001', message: changed}};
    }
    return backend.rpc('admin_tournament_result', {p_match: seen.id, p_action: decision, p_score: score ?? undefined});
  });

/** Ends the group stage and sets up the tree, or ends a league and names its champion. */
export const adminCloseGroups = (id: string) =>
  call('Grup aşaması kapatılamadı.', backend => backend.rpc('admin_close_groups', {p_tournament: id}));

/** A match that was played outside the app. Entry A is the side whose games stand first in the score. */
export const adminAddTournamentMatchResult = (match: {
  tournamentId: string;
  entryA: string;
  entryB: string;
  winner: WinnerCode;
  score: string;
  playedAt: string | null;
}) =>
  call('Turnuva maçı kaydedilemedi.', backend =>
    backend.rpc('admin_add_tournament_match_result', {
      p_tournament: match.tournamentId,
      p_entry_a: match.entryA,
      p_entry_b: match.entryB,
      p_winner: match.winner,
      p_score: match.score,
      p_played_at: match.playedAt ?? undefined,
    }),
  );
