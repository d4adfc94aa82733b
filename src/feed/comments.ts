import {useQuery} from '@tanstack/react-query';
import {useMemo} from 'react';
import {useBlocks} from '@/account/BlocksProvider';
import {supabase} from '@/backend/client';
import {keepRow} from '@/backend/keepRow';
import type {Outcome} from '@/backend/Outcome';
import {readByIds} from '@/backend/readByIds';
import {type BackendError, NOT_ALLOWED, refusal} from '@/backend/refusal';
import {addedOnce, newSendKey} from '@/backend/repeated';
import {toggle} from '@/backend/toggle';
import {cutText} from '@/kit/cutText';
import {showAlert} from '@/kit/showAlert';
import {notifyFeedChanged} from './feedSignal';

export const LONGEST_COMMENT = 500;

export interface FeedComment {
  id: string;
  post_id: string;
  author_id: string;
  body: string;
  pinned: boolean;
  created_at: string;
  author: {full_name: string | null; avatar_url: string | null} | null;
  likeCount: number;
  likedByMe: boolean;
  /** Its deletion is under way. */
  removed?: boolean;
}

interface Thread {
  /** Pinned comments first, then the oldest; null before they have been loaded. */
  comments: FeedComment[] | null;
  /** Nothing has been loaded yet, and the last attempt failed. */
  failed: boolean;
  reload(options?: {cancelRefetch?: boolean}): Promise<unknown>;
  /** Under the same `key` a comment is there once, however often an answer gets lost. */
  add(text: string, key?: string): Outcome;
  remove(comment: FeedComment): Promise<void>;
  togglePin(comment: FeedComment): Promise<void>;
  toggleLike(comment: FeedComment): void;
}

export function useComments(postId: string, me: string | null): Thread {
  const isHidden = useBlocks(state => state.isHidden);
  const queryKey = ['feed', 'comments', postId, me];
  const {
    data,
    isError,
    refetch: reload,
  } = useQuery({
    queryKey,
    enabled: me !== null,
    queryFn: ({signal}) => loadComments(postId, me as string, signal),
  });
  const comments = useMemo(() => {
    const shown = data?.filter(comment => !comment.removed && !isHidden(comment.author_id));
    return shown?.sort((a, b) => Number(b.pinned) - Number(a.pinned)) ?? null;
  }, [data, isHidden]);

  /** Switches something of one comment on or off: on the screen at once, then on the backend. */
  const change = (
    {id}: FeedComment,
    what: string,
    to: boolean,
    part: (comment: FeedComment, on: boolean) => Partial<FeedComment>,
    write: (on: boolean) => PromiseLike<{error: BackendError | null}>,
  ) =>
    toggle({
      thing: `${what} of comment ${id}`,
      queryKey,
      from: !to,
      to,
      withValue: (known: FeedComment[], on) =>
        known.map(comment => (comment.id === id ? {...comment, ...part(comment, on)} : comment)),
      write,
    });
  const removal = (_: FeedComment, removed: boolean) => ({removed});
  const pin = (_: FeedComment, pinned: boolean) => ({pinned});
  const like = ({likedByMe, likeCount}: FeedComment, liked: boolean) =>
    likedByMe === liked ? {} : {likedByMe: liked, likeCount: Math.max(0, likeCount + (liked ? 1 : -1))};

  return {
    comments,
    failed: isError && !data,
    reload,
    async add(text, key = newSendKey()) {
      const body = cutText(text.trim(), LONGEST_COMMENT);
      const backend = supabase;
      if (!backend || !me) return {error: 'Yorum yapmak için giriş yapmalısın.'};
      if (!body) return {error: null};
      const sending = {author_id: me, send_key: key};
      const {error} = await addedOnce<object>(
        () => backend.from('feed_comments').insert({post_id: postId, body, ...sending}),
        () => backend.from('feed_comments').select('id').match(sending).maybeSingle(),
      );
      if (error) return {error: refusal(error, 'Yorum gönderilemedi. Lütfen tekrar dene.')};
      await reload();
      notifyFeedChanged();
      return {error: null};
    },
    async remove(comment) {
      const error = await change(comment, 'deletion', true, removal, () => deleteComment(comment.id));
      const denied = 'Yorum artık yok ya da onu silmeye yetkin yok.';
      if (error) showAlert('Yorum silinemedi', refusal(error, 'Lütfen tekrar dene.', {denied}));
      else notifyFeedChanged();
    },
    async togglePin(comment) {
      const error = await change(comment, 'pin', !comment.pinned, pin, () => flipPin(comment.id));
      if (error) showAlert('Yorum sabitlenemedi', refusal(error, 'Lütfen tekrar dene.'));
      await reload();
      notifyFeedChanged();
    },
    toggleLike(comment) {
      if (!me) return;
      const row = {comment_id: comment.id, user_id: me};
      change(comment, 'like', !comment.likedByMe, like, liked => keepRow('comment_likes', row, liked));
    },
  };
}

async function loadComments(postId: string, me: string, signal: AbortSignal): Promise<FeedComment[]> {
  const backend = supabase;
  if (!backend) return [];
  const {data: newest} = await backend
    .rpc('newest_comments', {p_post: postId}, {get: true})
    .select(COLUMNS)
    .abortSignal(signal)
    .throwOnError();
  const likes = await readByIds(
    newest.map(({id}) => id),
    ids => backend.from('comment_likes').select('comment_id').eq('user_id', me).in('comment_id', ids).throwOnError(),
  );
  const liked = new Set(likes?.map(({comment_id}) => comment_id));
  return newest.reverse().map(({comment_likes, ...comment}) => ({
    ...comment,
    likeCount: comment_likes[0]?.count ?? 0,
    likedByMe: liked.has(comment.id),
  }));
}

const COLUMNS =
  'id, post_id, author_id, body, pinned, created_at, author:profiles!feed_comments_author_id_fkey(full_name, avatar_url), comment_likes(count)';

async function deleteComment(id: string): Promise<{error: BackendError | null}> {
  if (!supabase) return {error: null};
  const {data, error} = await supabase.from('feed_comments').delete().eq('id', id).select('id');
  return {error: error ?? (data.length ? null : NOT_ALLOWED)};
}

async function flipPin(id: string): Promise<{error: BackendError | null}> {
  return (await supabase?.rpc('toggle_comment_pin', {p_comment_id: id})) ?? {error: null};
}
