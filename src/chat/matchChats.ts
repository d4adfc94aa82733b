import {useQuery} from '@tanstack/react-query';
import {useEffect} from 'react';
import {supabase} from '@/backend/client';
import {untilRead} from '@/backend/queryClient';
import {reload} from '@/backend/reload';
import {onAppRefresh} from '@/kit/appRefresh';

/** A match chat of the member that is open now. */
export interface MatchChatSummary {
  post_id: string;
  venue: string;
  match_time: string;
  format: string;
  closes_at: string;
  /** Null while nobody has written. */
  last_user: string | null;
  last_body: string | null;
  member_count: number;
  unread: boolean;
}

const NONE: MatchChatSummary[] = [];

/** The member's match chats, the next match first. They have no live feed: a minute is soon enough for the inbox. */
export function useMyMatchChats(me: string | null) {
  const queryKey = ['match-chats', me];
  const {data, isFetched} = useQuery({
    queryKey,
    enabled: supabase !== null && me !== null,
    queryFn: async ({signal}) => {
      const answer = await supabase?.rpc('my_match_chats').abortSignal(signal).throwOnError();
      return (answer?.data ?? NONE) as MatchChatSummary[];
    },
    staleTime: 0,
    refetchInterval: query => untilRead(query) || 60_000,
  });
  useEffect(
    () =>
      onAppRefresh(() => {
        reload(['match-chats', me]); // nobody waits for it
      }),
    [me],
  );
  return {chats: data ?? NONE, ready: isFetched, reload: () => reload(queryKey)};
}
