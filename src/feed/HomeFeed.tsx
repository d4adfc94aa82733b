import {useState} from 'react';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {FeedCard} from './FeedCard';
import {deletePost, toggleLike, useFeed} from './feedPosts';
import {PostList, type PostListProps} from './PostList';
import type {FeedPost} from './readFeed';
import {samplePosts} from './samplePosts';

/** The newest posts; for visitors samples, whose likes change on the screen alone. */
export function HomeFeed(around: Omit<PostListProps, 'posts' | 'renderPost' | 'empty'>) {
  const {isLive, myId, posts, failed, refresh} = useFeed();
  const [samples, setSamples] = useState(samplePosts);

  function like(post: FeedPost) {
    if (myId) toggleLike(post, myId);
    else setSamples(known => known.map(sample => (sample.id === post.id ? flipped(sample) : sample)));
  }
  const empty = posts ? (
    <Notice
      icon="tennisball-outline"
      title="Henüz paylaşım yok. İlk paylaşımı sen yap; onaylanan maç sonuçları da burada görünür."
    />
  ) : failed ? (
    <LoadFailed message="Akış yüklenemedi." onRetry={refresh} />
  ) : (
    <Loading />
  );
  return (
    <PostList
      {...around}
      posts={isLive ? (posts ?? NONE) : samples}
      renderPost={post => <FeedCard post={post} myId={myId} onLike={like} onDelete={isLive ? remove : undefined} />}
      empty={empty}
    />
  );
}

const NONE: FeedPost[] = [];
const remove = (post: FeedPost) => void deletePost(post.id);

const flipped = (post: FeedPost): FeedPost => ({
  ...post,
  likedByMe: !post.likedByMe,
  likeCount: post.likeCount + (post.likedByMe ? -1 : 1),
});
