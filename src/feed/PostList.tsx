import {type ReactElement, useRef, useState} from 'react';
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

export function PostList({posts, renderPost, top, refreshControl, header, footer, empty}: PostListProps) {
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
      data={posts}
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
