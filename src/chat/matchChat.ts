import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {isNoId, refusal} from '@/backend/refusal';
import {reload} from '@/backend/reload';
import {APP_SHARE_URL} from '@/backend/settings';
import {matchClock, matchDay, matchTime} from '@/matches/matchTime';
import type {ChatLine, LiveChat} from './liveThread';

/** The listing around which a chat goes. */
export interface ChatMatch {
  id: string;
  owner_id: string;
  selected_ids: string[] | null;
  venue: string;
  match_date: string;
  match_time: string;
  format: string;
  status: string;
  roster_confirmed_at: string | null;
}

export interface ChatPlayer {
  id: string;
  full_name: string | null;
  avatar_url: string | null;
}

/** The link above a match chat. */
export interface MatchChatPin {
  title: string;
  url: string;
  set_by: string | null;
}

type Backend = NonNullable<typeof supabase>;

const HOUR_MS = 3_600_000;
/** The viewer of the sample chat. */
export const DEMO_ME = 'demo-me';

/** Every change of the link is told by a line that begins so. */
export const tellsOfLink = ({body}: ChatLine) => body.startsWith('Sabit bağlantı');

export const closingMoment = ({match_date, match_time}: ChatMatch) => matchTime(match_date, match_time) + HOUR_MS;

export const playerIds = ({owner_id, selected_ids}: ChatMatch) => [owner_id, ...(selected_ids ?? [])];

/** Whether this member may write there now. */
export const isOpen = (match: ChatMatch, me: string | null, now: number) =>
  me !== null &&
  match.roster_confirmed_at !== null &&
  match.status !== 'cancelled' &&
  playerIds(match).includes(me) &&
  now < closingMoment(match);

/** The match and its players. Null when there is no such match. */
export function useChatMatch(id: string) {
  const queryKey = ['match-chat', id, 'match'];
  const {data, isLoadingError} = useQuery({
    queryKey,
    queryFn: ({signal}) => (supabase ? loadMatch(supabase, id, signal) : sampleChat()),
    staleTime: 0,
  });
  return {data, failed: isLoadingError, reload: () => reload(queryKey)};
}

async function loadMatch(backend: Backend, id: string, signal: AbortSignal) {
  const {data: match, error} = await backend
    .from('match_posts')
    .select('id, owner_id, selected_ids, venue, match_date, match_time, format, status, roster_confirmed_at')
    .eq('id', id)
    .abortSignal(signal)
    .maybeSingle();
  if (error && !isNoId(error)) throw error;
  if (!match) return null;
  const players = await backend
    .from('profiles')
    .select('id, full_name, avatar_url')
    .in('id', playerIds(match))
    .abortSignal(signal);
  return {match: match as ChatMatch, players: (players.data ?? []) as ChatPlayer[]};
}

const pinKey = (id: string) => ['match-chat', id, 'pin'];

export function usePin(id: string) {
  const {data} = useQuery({
    queryKey: pinKey(id),
    queryFn: async ({signal}): Promise<MatchChatPin | null> => {
      if (!supabase) return SAMPLE_PIN;
      const answer = await supabase
        .from('match_chat_pins')
        .select('title, url, set_by')
        .eq('post_id', id)
        .abortSignal(signal)
        .maybeSingle()
        .throwOnError();
      return answer.data;
    },
    staleTime: supabase ? 0 : Number.POSITIVE_INFINITY,
  });
  return {pin: data ?? null, reload: () => reload(pinKey(id))};
}

/** Sets the link above a chat, or removes it when there is no address. Resolves to null, or to a sentence for the member. */
export async function setMatchChatLink(id: string, title: string, url: string): Promise<string | null> {
  if (!supabase) {
    queryClient.setQueryData(pinKey(id), url ? {title: title || 'Bağlantı', url, set_by: DEMO_ME} : null);
    return null;
  }
  const {error} = await supabase.rpc('set_match_chat_link', {p_post: id, p_title: title, p_url: url});
  if (error) return refusal(error, 'Bağlantı kaydedilemedi. Lütfen tekrar dene.');
  await reload(pinKey(id));
  return null;
}

export const matchChat = (id: string): LiveChat => ({
  name: `match-chat-${id}`,
  table: 'match_chat',
  filter: `post_id=eq.${id}`,
  read: backend =>
    backend
      .from('match_chat')
      .select('id, user_id, body, created_at')
      .eq('post_id', id)
      .order('id', {ascending: false})
      .limit(500)
      .throwOnError(),
  send: (backend, body, key) => backend.rpc('send_match_chat', {p_post: id, p_body: body, p_key: key}),
});

const OTHER = 'd1';
const SAMPLE_PIN: MatchChatPin = {title: 'Kort rezervasyonu', url: APP_SHARE_URL, set_by: DEMO_ME};

function sampleChat() {
  const start = Math.floor((Date.now() + 3 * HOUR_MS) / HOUR_MS) * HOUR_MS;
  const match: ChatMatch = {
    id: 'demo',
    owner_id: DEMO_ME,
    selected_ids: [OTHER],
    venue: 'Moda Tenis Kulübü',
    match_date: matchDay(start),
    match_time: matchClock(start),
    format: 'Tekler',
    status: 'open',
    roster_confirmed_at: new Date().toISOString(),
  };
  const players: ChatPlayer[] = [
    {id: DEMO_ME, full_name: 'Sen', avatar_url: null},
    {id: OTHER, full_name: 'Deniz Aydın', avatar_url: null},
  ];
  return {match, players};
}

export const sampleLines = (): ChatLine[] =>
  [
    {user_id: OTHER, body: 'Selam! Kortu ayırttın mı?', seconds: 3600},
    {user_id: DEMO_ME, body: 'Evet, bir saatlik ayırttım.', seconds: 3500},
    {user_id: OTHER, body: 'Süper, yeni top benden 🎾', seconds: 3400},
  ].map(({seconds, ...line}, place) => ({
    ...line,
    id: place + 1,
    created_at: new Date(Date.now() - seconds * 1000).toISOString(),
  }));
