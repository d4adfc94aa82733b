import {useQuery} from '@tanstack/react-query';
import {usePathname} from 'expo-router';
import {useEffect, useState} from 'react';
import {useAuth} from '@/account/AuthProvider';
import {supabase} from '@/backend/client';
import {serverNow} from '@/backend/serverTime';
import {useForeground} from '@/backend/useForeground';
import {readItem, writeItem} from '@/kit/storage';
import {useMatches} from '@/matches/MatchesProvider';
import {newestMatchesTime, parseTabSeen, type TabSeen, tabSeenKey} from './tabSeen';

/** Which tabs have something new since the member's last visit; the tab on screen never has. */
export function useTabBadges(): {matches: boolean; feed: boolean} {
  const path = usePathname();
  const memberId = useAuth().session?.user.id;
  const seen = useTabSeen(path, memberId);
  const newestPost = useNewestPost(memberId);
  const newestMatch = useMatches(({server}) =>
    memberId ? newestMatchesTime(memberId, server.posts, server.results) : 0,
  );
  if (!seen || !memberId) return {matches: false, feed: false};
  return {matches: path !== '/matches' && newestMatch > seen.matches, feed: path !== '/' && newestPost > seen.feed};
}

/** The record of last visits; arriving on a tab renews it. */
function useTabSeen(path: string, memberId: string | undefined): TabSeen | null {
  const key = tabSeenKey(memberId);
  const [seen, setSeen] = useState<TabSeen | null>(null);

  useEffect(() => {
    let current = true;
    readItem(key).then(text => {
      if (!current) return;
      const now = serverNow();
      setSeen(parseTabSeen(text) ?? {matches: now, feed: now});
    });
    return () => {
      current = false;
    };
  }, [key]);

  const loaded = seen !== null;
  useEffect(() => {
    const tab = path === '/matches' ? 'matches' : path === '/' ? 'feed' : null;
    if (!loaded || !tab) return;
    setSeen(known => known && {...known, [tab]: serverNow()});
  }, [path, loaded]);

  useEffect(() => {
    if (seen) writeItem(key, JSON.stringify(seen));
  }, [key, seen]);

  return seen;
}

/** When somebody else last posted on the feed, in ms; asked every two minutes and on return to the app. */
function useNewestPost(memberId: string | undefined): number {
  const {data = 0, refetch} = useQuery({
    queryKey: ['feed', 'newest', memberId],
    enabled: Boolean(supabase && memberId),
    refetchInterval: 120_000,
    queryFn: async ({signal}) => {
      const {data: posts, error} = await (supabase as NonNullable<typeof supabase>)
        .from('feed_posts')
        .select('created_at')
        .neq('author_id', memberId as string)
        .order('created_at', {ascending: false})
        .limit(1)
        .abortSignal(signal);
      if (error) throw error;
      return posts[0] ? Date.parse(posts[0].created_at) : 0;
    },
  });
  useForeground(() => memberId && refetch());
  return data;
}
