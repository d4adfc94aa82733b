import {APP_SHARE_URL} from '@/backend/settings';
import {cutText} from '@/kit/cutText';
import {grouped} from '@/kit/grouped';
import {timeAgo} from './feedPosts';
import type {FeedPost, Liker} from './readFeed';

export const authorName = (post: FeedPost): string => post.author?.full_name ?? 'Oyuncu';

/** Who likes a post, the viewer first. `me` is the viewer when they like it, whatever the loaded likers say. */
export function likersLine(
  {likeCount, likers}: Pick<FeedPost, 'likeCount' | 'likers'>,
  me: Liker | null,
  myId: string | null,
): {faces: Liker[]; text: string} | null {
  if (!likeCount) return null;
  const others = likers.filter(({id}) => id !== myId);
  const faces = (me ? [me, ...others] : others).slice(0, 3);
  const first = me ? 'Sen' : others[0]?.name;
  const rest = likeCount - 1;
  if (!first) return {faces, text: `${grouped(likeCount)} beğeni`};
  if (rest > 0) return {faces, text: `${first} ve ${grouped(rest)} kişi daha beğendi`};
  return {faces, text: me ? 'Beğendin' : `${first} beğendi`};
}

const QUOTED = 180;

/** What a member sends to friends or other apps about a post. */
export function shareTextOf(post: FeedPost): string {
  return `${news(post)}\nPELTO Tenis: ${APP_SHARE_URL}`;
}

function news(post: FeedPost): string {
  const {result, body} = post;
  const name = authorName(post);
  if (result) return `${name} PELTO'da maç sonucunu paylaştı.`;
  if (!body) return `${name} PELTO'da bir fotoğraf paylaştı.`;
  return `${name} PELTO'da paylaştı: "${cutText(body, QUOTED)}${body.length > QUOTED ? '…' : ''}"`;
}

/** "5 dk önce", "12 Kas · düzenlendi" */
export function ageLine({created_at, edited_at}: FeedPost, now: number): string {
  const age = timeAgo(created_at, now);
  const ago = /^\d+ (dk|sa|g)$/.test(age) ? `${age} önce` : age;
  return edited_at ? `${ago} · düzenlendi` : ago;
}

const LONG = 110;
const MOST_LINES = 4;

/** Whether a caption is folded to two lines until the member opens it. */
export const isLong = (body: string): boolean => body.length > LONG || body.split('\n').length > MOST_LINES;
