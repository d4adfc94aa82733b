import {useQuery} from '@tanstack/react-query';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {keepRow} from '@/backend/keepRow';
import {toggle} from '@/backend/toggle';
import {demoLikes} from '@/board/demoBoard';
import {isDemo} from '@/board/rows/BoardTicket';

const likesKey = (postId: string) => ['match likes', postId];

/** Who likes a match, and the switch for the member's own like. On the sample board it stays on this device. */
export function useMatchLikes(postId: string) {
  const me = useMemberId() ?? 'me';
  const onDevice = !supabase || isDemo(postId);
  const {data: likers = []} = useQuery({
    queryKey: likesKey(postId),
    async queryFn({signal}): Promise<string[]> {
      if (!supabase || onDevice) return demoLikes[postId] ?? [];
      const {data, error} = await supabase
        .from('match_likes')
        .select('user_id')
        .eq('post_id', postId)
        .abortSignal(signal);
      if (error) throw error;
      return data.map(({user_id}) => user_id);
    },
  });
  const liked = likers.includes(me);
  return {
    count: likers.length,
    liked,
    toggleLike: () =>
      toggle<string[], boolean>({
        thing: `match like ${postId}`,
        queryKey: likesKey(postId),
        from: liked,
        to: !liked,
        withValue: (known, value) => [...known.filter(id => id !== me), ...(value ? [me] : [])],
        write: async value =>
          onDevice ? {error: null} : keepRow('match_likes', {post_id: postId, user_id: me}, value),
      }),
  };
}
