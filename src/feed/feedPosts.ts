import {useQuery} from '@tanstack/react-query';
import {useCallback, useEffect, useMemo} from 'react';
import {useBlocks} from '@/account/BlocksProvider';
import {uploadPostPhoto} from '@/account/uploadPhoto';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {keepRow} from '@/backend/keepRow';
import type {Outcome} from '@/backend/Outcome';
import {queryClient} from '@/backend/queryClient';
import {type BackendError, NO_BACKEND, NOT_ALLOWED, refusal} from '@/backend/refusal';
import {reload} from '@/backend/reload';
import {addedOnce, underSendKey} from '@/backend/repeated';
import {serverStamp} from '@/backend/serverTime';
import {toggle} from '@/backend/toggle';
import {useForeground} from '@/backend/useForeground';
import {onAppRefresh} from '@/kit/appRefresh';
import {cutText} from '@/kit/cutText';
import {showAlert} from '@/kit/showAlert';
import {feedKey, notifyFeedChanged} from './feedSignal';
import {measurePhoto} from './photoShape';
import {type FeedPost, loadFeed, loadFeedPost} from './readFeed';

export const LONGEST_POST = 1000;
export const MOST_TAGS = 10;

export interface FeedState {
  /** Whether the posts come from the backend: one is configured and a member is signed in. */
  isLive: boolean;
  myId: string | null;
  /** The newest posts, without those of members whom a block hides; null before they have been loaded. */
  posts: FeedPost[] | null;
  /** Nothing has been loaded yet, and the last attempt failed. */
  failed: boolean;
  refresh(): Promise<void>;
}

export function useFeed(): FeedState {
  const myId = useMemberId();
  const isHidden = useBlocks(state => state.isHidden);
  const {data, isError} = useQuery({
    queryKey: [...feedKey, myId],
    enabled: myId !== null,
    queryFn: ({signal}) => (supabase && myId ? loadFeed(supabase, myId, signal) : []),
  });
  const refresh = useCallback(() => reload([...feedKey, myId]), [myId]);
  useForeground(refresh);
  useEffect(() => onAppRefresh(refresh), [refresh]);

  const posts = useMemo(
    () => data?.filter(post => !post.removed && !isHidden(post.author_id)) ?? null,
    [data, isHidden],
  );
  return {isLive: myId !== null, myId, posts, failed: isError && !data, refresh};
}

/** One post as this member sees it, null when it is missing. Rejects when it could not be read. */
export const fetchFeedPost = async (id: string, viewerId: string): Promise<FeedPost | null> =>
  supabase ? loadFeedPost(supabase, id, viewerId) : null;

/** What the feed already knows of the post shows at once. */
export function useFeedPost(id: string) {
  const myId = useMemberId();
  return useQuery({
    queryKey: [...feedKey, myId, id],
    enabled: myId !== null,
    queryFn: () => fetchFeedPost(id, myId as string),
    initialData: () => queryClient.getQueryData<FeedPost[]>([...feedKey, myId])?.find(post => post.id === id),
    initialDataUpdatedAt: 0, // and is read anew
  });
}

type Shown = FeedPost[] | FeedPost | null;

/** What the cache holds of the feed, with this post changed. */
function withPost(shown: Shown, id: string, change: (post: FeedPost) => FeedPost): Shown {
  if (Array.isArray(shown)) return shown.map(post => (post.id === id ? change(post) : post));
  return shown?.id === id ? change(shown) : shown;
}

/** Likes a post or takes the like back, wherever the post is shown. */
export function toggleLike({id, likedByMe}: FeedPost, me: string) {
  return toggle({
    thing: `like of post ${id}`,
    queryKey: feedKey,
    from: likedByMe,
    to: !likedByMe,
    withValue: (shown: Shown, liked) =>
      withPost(shown, id, post => {
        if (post.likedByMe === liked) return post;
        return {...post, likedByMe: liked, likeCount: Math.max(0, post.likeCount + (liked ? 1 : -1))};
      }),
    write: liked => keepRow('feed_likes', {post_id: id, user_id: me}, liked),
  });
}

/** Takes the post off the screen and deletes it. When that fails it comes back, and the member reads why. */
export async function deletePost(id: string): Promise<{deleted: boolean}> {
  const error = await toggle({
    thing: `deletion of post ${id}`,
    queryKey: feedKey,
    from: false,
    to: true,
    withValue: (shown: Shown, removed) => withPost(shown, id, post => ({...post, removed})),
    write: () => deleteRow(id),
  });
  if (error) {
    const denied = 'Gönderi artık yok ya da onu silmeye yetkin yok.';
    showAlert('Gönderi silinemedi', refusal(error, 'Lütfen tekrar dene.', {denied}));
    notifyFeedChanged();
  }
  return {deleted: !error};
}

async function deleteRow(id: string): Promise<{error: BackendError | null}> {
  if (!supabase) return {error: null};
  const {data, error} = await supabase.from('feed_posts').delete().eq('id', id).select('id');
  return {error: error ?? (data.length ? null : NOT_ALLOWED)};
}

/** Posts a text, a photo (a data URI) or both. */
export async function createFeedPost(
  authorId: string,
  text: string,
  photo: string | null,
  taggedIds: string[] = [],
): Outcome {
  if (!supabase) return {error: NO_BACKEND};
  let image_url: string | null = null;
  if (photo) {
    const [upload, shape] = await Promise.all([uploadPostPhoto(authorId, photo), measurePhoto(photo)]);
    if (upload.error !== null) return upload;
    image_url = shape ? `${upload.url}#${shape.toFixed(3)}` : upload.url;
  }
  const body = bodyOf(text);
  if (!body && !image_url) return {error: 'Bir şey yaz ya da fotoğraf ekle.'};
  const tagged_ids = tagsOf(taggedIds, authorId);
  const post = {author_id: authorId, body, image_url, ...(tagged_ids.length > 0 && {tagged_ids})};
  return share(post, {image_url: photo}); // each upload has an address of its own
}

/** Posts a match with the member's words, or with `fallback` when there are none. */
export async function shareMatchToFeed(
  authorId: string,
  matchPostId: string,
  caption: string,
  fallback: string,
): Outcome {
  const body = cutText(caption.trim() || fallback, LONGEST_POST);
  const post = {author_id: authorId, body, match_post_id: matchPostId};
  return share(post, {body: caption.trim()}); // the fallback changes with the match
}

interface NewPost {
  author_id: string;
  body: string | null;
  image_url?: string | null;
  tagged_ids?: string[];
  match_post_id?: string;
}

/** What is sent again is known by the member's own choices: `chosen` has them where the row says something else. */
async function share(post: NewPost, chosen: Partial<NewPost>): Outcome {
  const backend = supabase;
  if (!backend) return {error: NO_BACKEND};
  const {error} = await underSendKey({...post, ...chosen}, send_key =>
    addedOnce<object>(
      () => backend.from('feed_posts').insert({...post, send_key}),
      () => backend.from('feed_posts').select('id').match({author_id: post.author_id, send_key}).maybeSingle(),
    ),
  );
  if (error) return {error: refusal(error, 'Paylaşılamadı. Lütfen tekrar dene.')};
  notifyFeedChanged();
  return {error: null};
}

/** Changes the text and the tags; the photo stays as it is. */
export async function updateFeedPost(
  id: string,
  authorId: string,
  text: string,
  taggedIds: string[],
  hasPhoto: boolean,
): Outcome {
  if (!supabase) return {error: NO_BACKEND};
  const body = bodyOf(text);
  if (!body && !hasPhoto) return {error: 'Paylaşım boş olamaz.'};
  const {data, error} = await supabase
    .from('feed_posts')
    .update({body, tagged_ids: tagsOf(taggedIds, authorId), edited_at: serverStamp()})
    .eq('id', id)
    .eq('author_id', authorId)
    .select('id');
  const failure = error ?? (data.length ? null : NOT_ALLOWED);
  if (failure) return {error: refusal(failure, 'Kaydedilemedi. Lütfen tekrar dene.')};
  notifyFeedChanged();
  return {error: null};
}

const bodyOf = (text: string) => cutText(text.trim(), LONGEST_POST) || null;

/** Each member once, without the author, at most ten. */
const tagsOf = (ids: string[], authorId: string) => [...new Set(ids)].filter(id => id !== authorId).slice(0, MOST_TAGS);

const shortDate = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'short'});

/** "şimdi", "5 dk", "2 sa", "3 g", then the date: each unit rounded to the nearest. */
export function timeAgo(iso: string, now: number): string {
  const minutes = Math.round((now - Date.parse(iso)) / 60_000);
  if (minutes < 1) return 'şimdi';
  if (minutes < 60) return `${minutes} dk`;
  const hours = Math.round(minutes / 60);
  if (hours < 24) return `${hours} sa`;
  const days = Math.round(hours / 24);
  return days < 7 ? `${days} g` : shortDate.format(new Date(iso));
}
