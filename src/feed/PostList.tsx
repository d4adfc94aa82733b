import {useIsFocused} from 'expo-router';
import {type ReactElement, useEffect, useEffectEvent, useRef, useState} from 'react';
import {FlatList, type RefreshControlProps, View} from 'react-native';
import {navScrollProps, onNavScroll} from '@/kit/navScroll';
import type {FeedPost} from './readFeed';
import {usePostListContent} from './usePostListContent';

export interface PostListProps {
  posts: FeedPost[];
  renderPost: (post: FeedPost) => ReactElement;
  /** Where the list begins, under a floating header. */
  top: number;
  refreshControl: ReactElement<RefreshControlProps>;
  /** Stands above the posts and scrolls with them. */
  header: ReactElement;
  footer: ReactElement | null;
  /** In place of the posts while there are none. */
  empty: ReactElement;
}

/** By then a list that was covered holds its place again. */
const UNCOVERED_MS = 100;

/** Android holds the reader's place only while no page covers the list: a covered one keeps the posts that it shows. */
function useHeldPosts(posts: FeedPost[]): FeedPost[] {
  const isFocused = useIsFocused();
  const [held, setHeld] = useState<FeedPost[] | null>(null);
  const hold = useEffectEvent(() => setHeld(posts));
  useEffect(() => {
    if (!isFocused) return hold();
    const timer = setTimeout(() => setHeld(null), UNCOVERED_MS);
    return () => clearTimeout(timer);
  }, [isFocused]);
  return held?.length ? held : posts;
}

export function PostList({posts, renderPost, top, refreshControl, header, footer, empty}: PostListProps) {
  const shown = useHeldPosts(posts);
  const content = usePostListContent(top);
  const headerHeight = useRef(0);
  const [reading, setReading] = useState(false); // has scrolled on to the posts
  return (
    <FlatList
      {...navScrollProps}
      onScroll={event => {
        onNavScroll(event);
        setReading(event.nativeEvent.contentOffset.y > headerHeight.current);
      }}
      // New posts come in above the one that is being read, which stays where it is.
      maintainVisibleContentPosition={reading ? {minIndexForVisible: 0} : undefined}
      // What is taken out would not count, and another post than the first in sight would stay.
      removeClippedSubviews={false}
      data={shown}
      keyExtractor={({id}) => id}
      renderItem={({item}) => renderPost(item)}
      refreshControl={refreshControl}
      showsVerticalScrollIndicator={false}
      initialNumToRender={3}
      maxToRenderPerBatch={3}
      windowSize={9}
      contentContainerStyle={content}
      ListHeaderComponent={
        <View
          onLayout={({nativeEvent}) => {
            headerHeight.current = nativeEvent.layout.height;
          }}
        >
          {header}
        </View>
      }
      ListEmptyComponent={empty}
      ListFooterComponent={footer}
    />
  );
}
