import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {foundRow} from '@/backend/foundRow';
import type {Outcome} from '@/backend/Outcome';
import {type BackendError, refusal} from '@/backend/refusal';
import {reload} from '@/backend/reload';
import type {Database} from '@/backend/schema';
import {serverStamp} from '@/backend/serverTime';
import type {TournamentPlayer} from '@/tournaments/tournamentRecords';

/** One member's invitation to another to play a ranked match. */
export type Challenge = Database['public']['Tables']['challenges']['Row'] & {
  challenger: TournamentPlayer | null;
  challenged: TournamentPlayer | null;
};
export type ChallengeStatus = Challenge['status'] | 'expired';

const challengesKey = ['challenges'];
const PLAYER = 'id, full_name, avatar_url, points, district, city';
const COLUMNS =
  `*, challenger:profiles!challenges_challenger_id_fkey(${PLAYER}), challenged:profiles!challenges_challenged_id_fkey(${PLAYER})` as const;
const LISTED_MS = 30 * 86_400_000;

const text = (error: BackendError, sentence: string) =>
  refusal(error, sentence, {
    missing: 'Meydan okuma henüz sunucuda kurulu değil.',
    offline: 'İnternet bağlantını kontrol edip tekrar dene.',
  });

/** What the member sent and got in the last 30 days, the newest first. */
export const useMyChallenges = (memberId: string | null) =>
  useQuery({
    queryKey: [...challengesKey, memberId],
    enabled: memberId !== null,
    queryFn: () => fetchMyChallenges(memberId),
    staleTime: 0,
  });

async function fetchMyChallenges(memberId: string | null): Promise<Challenge[]> {
  if (!supabase || !memberId) return [];
  const {data, error} = await supabase
    .from('challenges')
    .select(COLUMNS)
    .gte('created_at', serverStamp(-LISTED_MS))
    .order('created_at', {ascending: false})
    .limit(60);
  if (error) throw new Error(text(error, 'Meydan okumalar yüklenemedi.'));
  return data;
}

/** Whom a member is about to challenge. */
export interface Opponent {
  player: TournamentPlayer;
  /** Why this player cannot be challenged now; null when nothing stands in the way. */
  problem: string | null;
  /** The places of both in the ranking of their districts. */
  myRank: number | null;
  rank: number | null;
}

export const useOpponent = (memberId: string | null, id: string) =>
  useQuery({
    queryKey: ['challenge-opponent', memberId, id],
    enabled: memberId !== null,
    queryFn: () => fetchOpponent(memberId as string, id),
    staleTime: Number.POSITIVE_INFINITY, // the form must not vanish under the member's hands
    gcTime: 0,
  });

async function fetchOpponent(memberId: string, id: string): Promise<Opponent> {
  if (!supabase) throw new Error('Meydan okuma için giriş yapmalısın.');
  const [player, problem, myRank, rank] = await Promise.all([
    supabase.from('profiles').select(PLAYER).eq('id', id).maybeSingle(),
    supabase.rpc('challenge_problem', {p_from: memberId, p_to: id}),
    supabase.rpc('district_rank', {p_user: memberId}),
    supabase.rpc('district_rank', {p_user: id}),
  ]);
  const failure = (error: BackendError) => text(error, 'Kontrol edilemedi.');
  const found = foundRow(player, 'Oyuncu bulunamadı', failure);
  if (problem.error) throw new Error(failure(problem.error));
  return {player: found, problem: problem.data, myRank: myRank.data, rank: rank.data};
}

export interface NewChallenge {
  to: string;
  /** One to three moments, as ISO texts. */
  slots: string[];
  venue: string;
  courtBooked: boolean;
  message: string;
}

async function write(
  sentence: string,
  call: (backend: NonNullable<typeof supabase>) => PromiseLike<{error: BackendError | null}>,
): Outcome {
  if (!supabase) return {error: 'Demo modunda meydan okuma kapalı.'};
  const {error} = await call(supabase);
  await reload(challengesKey); // after a refusal too: it may have been answered elsewhere
  return {error: error && text(error, sentence)};
}

export const sendChallenge = ({to, slots, venue, courtBooked, message}: NewChallenge) =>
  write('Meydan okuma gönderilemedi.', backend =>
    backend.rpc('send_challenge', {
      p_to: to,
      p_slots: slots,
      p_venue: venue,
      p_court_booked: courtBooked,
      p_message: message,
    }),
  );

/** `slot` is the place of the chosen time in the list, from 1; a refusal takes any. */
export const respondChallenge = (id: string, accept: boolean, slot = 1) =>
  write('Cevap gönderilemedi.', backend =>
    backend.rpc('respond_challenge', {p_id: id, p_accept: accept, p_slot: slot}),
  );

export const cancelChallenge = (id: string) =>
  write('Meydan okuma geri çekilemedi.', backend => backend.rpc('cancel_challenge', {p_id: id}));

/** What nobody answered in time has lapsed. */
export const effectiveStatus = ({status, expires_at}: Challenge, now: number): ChallengeStatus =>
  status === 'pending' && Date.parse(expires_at) <= now ? 'expired' : status;

const slotFormat = new Intl.DateTimeFormat('tr-TR', {
  weekday: 'short',
  day: 'numeric',
  month: 'long',
  hour: '2-digit',
  minute: '2-digit',
  hourCycle: 'h23',
});

/** "5 Mart Cum 18:30", in the device's own time. */
export const formatSlot = (moment: string): string => slotFormat.format(new Date(moment));
