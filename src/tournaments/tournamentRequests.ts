import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import type {Outcome} from '@/backend/Outcome';
import {type BackendError, refusal} from '@/backend/refusal';
import {reload} from '@/backend/reload';
import type {Database, Json} from '@/backend/schema';
import {waitingFirst} from '@/backend/waitingFirst';
import type {TournamentPlayer} from './tournamentRecords';

/** A member's application for a tournament of their own. */
export type TournamentRequest = Database['public']['Tables']['tournament_requests']['Row'];
/** As operators see it. */
export type ReceivedRequest = TournamentRequest & {user: TournamentPlayer | null};
export type RequestFields = Pick<
  TournamentRequest,
  'title' | 'city' | 'district' | 'venue' | 'kind' | 'format' | 'capacity' | 'start_date' | 'fee' | 'prize' | 'note'
>;

export const REQUEST_FORMAT_LABEL: Record<TournamentRequest['format'], string> = {
  any: 'PELTO önersin',
  knockout: 'Eleme ağacı',
  groups: 'Grup + eleme',
  league: 'Sadece grup',
};
export const REQUEST_STATUS_LABEL: Record<TournamentRequest['status'], string> = {
  pending: 'İnceleniyor',
  approved: 'Onaylandı',
  rejected: 'Onaylanmadı',
  withdrawn: 'Geri çekildi',
};

/** "Tekler · Eleme ağacı · 16 oyuncu" */
export const requestText = ({kind, format, capacity}: TournamentRequest): string =>
  `${kind} · ${REQUEST_FORMAT_LABEL[format]} · ${capacity} ${kind === 'Çiftler' ? 'takım' : 'oyuncu'}`;

const requestsKey = ['tournament-requests'];
const text = (error: BackendError, sentence: string) =>
  refusal(error, sentence, {
    missing: 'Turnuva başvurusu henüz sunucuda kurulu değil.',
    offline: 'İnternet bağlantını kontrol edip tekrar dene.',
  });
const UNREAD = 'Başvurular yüklenemedi.';

/** The member's latest applications, the newest first. */
export const useMyRequests = (memberId: string | null) =>
  useQuery({
    queryKey: [...requestsKey, memberId],
    staleTime: 0,
    queryFn: async (): Promise<TournamentRequest[]> => {
      if (!supabase || !memberId) return [];
      const {data, error} = await supabase
        .from('tournament_requests')
        .select('*')
        .eq('user_id', memberId)
        .order('created_at', {ascending: false})
        .limit(10);
      if (error) throw new Error(text(error, UNREAD));
      return data;
    },
  });

/** Everybody's, for the operators: what waits for a decision first. */
export async function fetchAllRequests(): Promise<ReceivedRequest[]> {
  const backend = supabase;
  if (!backend) return [];
  const newest = () =>
    backend
      .from('tournament_requests')
      .select('*, user:profiles!tournament_requests_user_id_fkey(id, full_name, avatar_url, city, district, points)')
      .order('created_at', {ascending: false});
  const {data, error} = await waitingFirst(newest, 60);
  if (error) throw new Error(text(error, UNREAD));
  return data ?? [];
}

export async function requestTournament(fields: RequestFields): Outcome {
  if (!supabase) return {error: 'Başvuru için giriş yapmalısın.'};
  const {error} = await supabase.rpc('request_tournament', {p: fields as Json});
  if (error) return {error: text(error, 'Başvuru gönderilemedi.')};
  await reload(requestsKey);
  return {error: null};
}

export async function withdrawRequest(id: string): Outcome {
  if (!supabase) return {error: 'Giriş yapmalısın.'};
  const {error} = await supabase.rpc('withdraw_tournament_request', {p_id: id});
  await reload(requestsKey); // an operator may have decided it meanwhile
  return {error: error && text(error, 'Başvuru geri çekilemedi.')};
}

export async function adminDecideRequest(id: string, decision: 'approved' | 'rejected', note: string): Outcome {
  if (!supabase) return {error: 'Giriş yapmalısın.'};
  const {error} = await supabase.rpc('admin_decide_tournament_request', {
    p_id: id,
    p_decision: decision,
    p_note: note,
  });
  return {error: error && text(error, 'Karar kaydedilemedi.')};
}
