import {startTransition, useEffect, useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {navScrollProps} from '@/kit/navScroll';
import type {PostListProps} from './PostList';
import {usePostListContent} from './usePostListContent';

/** The posts of the first picture, and how many more follow at a time: so few that a finger notices nothing. */
const FIRST = 4;
const STEP = 2;
/** By then the last ones know their size, also those that measure themselves. */
const SETTLED_MS = 1000;

/**
 * A browser scrolls faster than rows could be made on the way, keeps the reader's place by itself and skips what is out of
 * sight: so all posts stand there, the later ones a moment after the first.
 */
export function PostList({posts, renderPost, top, refreshControl, header, footer, empty}: PostListProps) {
  const content = usePostListContent(top);
  const [shown, setShown] = useState(FIRST);
  const complete = shown >= posts.length;
  useEffect(() => {
    if (complete) return;
    const timer = setTimeout(() => startTransition(() => setShown(shown + STEP)), 100);
    return () => clearTimeout(timer);
  }, [shown, complete]);
  const [settled, setSettled] = useState(false);
  useEffect(() => {
    if (!complete || !posts.length) return;
    const timer = setTimeout(() => setSettled(true), SETTLED_MS);
    return () => clearTimeout(timer);
  }, [complete, posts.length]);
  return (
    <ScrollView
      {...navScrollProps}
      refreshControl={refreshControl}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={content}
    >
      {header}
      {posts.length === 0 && empty}
      {posts.slice(0, shown).map(post => (
        <View key={post.id} style={[styles.post, settled && styles.outOfSight]}>
          {renderPost(post)}
        </View>
      ))}
      {complete && footer}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  post: {containIntrinsicSize: 'auto 620px'} as object, // remembers the post's height from the start
  outOfSight: {contentVisibility: 'auto'} as object, // costs nothing there, and keeps its height
});
