import {type ReactElement, startTransition, useEffect, useState} from 'react';
import {FlatList, Platform, type RefreshControlProps} from 'react-native';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {navScrollProps} from '@/kit/navScroll';
import {FeedCard} from './FeedCard';
import {deletePost, toggleLike, useFeed} from './feedPosts';
import type {FeedPost} from './readFeed';
import {samplePosts} from './samplePosts';

interface Props {
  /** Where the list begins, under a floating header. */
  top: number;
  refreshControl: ReactElement<RefreshControlProps>;
  /** Stands above the posts and scrolls with them. */
  header: ReactElement;
  footer: ReactElement | null;
}

/** The newest posts; for visitors samples, whose likes change on the screen alone. */
export function HomeFeed({top, refreshControl, header, footer}: Props) {
  const {isLive, myId, posts, failed, refresh} = useFeed();
  const [samples, setSamples] = useState(samplePosts);
  const rendered = useRendered();

  function like(post: FeedPost) {
    if (myId) toggleLike(post, myId);
    else setSamples(known => known.map(sample => (sample.id === post.id ? flipped(sample) : sample)));
  }
  return (
    <FlatList
      {...navScrollProps}
      data={isLive ? posts : samples}
      keyExtractor={({id}) => id}
      renderItem={({item}) => <FeedCard post={item} myId={myId} onLike={like} onDelete={isLive ? remove : undefined} />}
      refreshControl={refreshControl}
      showsVerticalScrollIndicator={false}
      // New posts come in above the one that is being read, which stays where it is.
      maintainVisibleContentPosition={{minIndexForVisible: -1}}
      initialNumToRender={rendered}
      maxToRenderPerBatch={3}
      windowSize={9}
      contentContainerStyle={{flexGrow: 1, paddingTop: top, paddingBottom: 120}}
      ListHeaderComponent={header}
      ListEmptyComponent={
        posts ? (
          <Notice
            icon="tennisball-outline"
            title="Henüz paylaşım yok. İlk paylaşımı sen yap; onaylanan maç sonuçları da burada görünür."
          />
        ) : failed ? (
          <LoadFailed message="Akış yüklenemedi." onRetry={refresh} />
        ) : (
          <Loading />
        )
      }
      ListFooterComponent={footer}
    />
  );
}

/** What the first picture shows, and how many more follow at a time. */
const STEP = 4;
const MOST = 50;

/**
 * How many posts the list holds ready at any time. A browser scrolls on to the end of what is rendered, so there it is
 * soon all of them.
 */
function useRendered(): number {
  const [rendered, setRendered] = useState(STEP);
  useEffect(() => {
    if (Platform.OS !== 'web' || rendered >= MOST) return;
    const timer = setTimeout(() => startTransition(() => setRendered(rendered + STEP)), 100);
    return () => clearTimeout(timer);
  }, [rendered]);
  return rendered;
}

const remove = (post: FeedPost) => void deletePost(post.id);

const flipped = (post: FeedPost): FeedPost => ({
  ...post,
  likedByMe: !post.likedByMe,
  likeCount: post.likeCount + (post.likedByMe ? -1 : 1),
});
