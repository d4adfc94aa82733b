import {type ReactElement, useRef} from 'react';
import {FlatList, StyleSheet, View} from 'react-native';
import {NewsButton} from './NewsButton';
import {AWAY, useFollowing} from './useFollowing';

export interface MessageListProps<Row> {
  /** Oldest first. */
  rows: Row[];
  keyOf(row: Row): string;
  isOwn(row: Row): boolean;
  renderRow(row: Row, before: Row | undefined): ReactElement;
}

/**
 * The messages of a chat. It stands at its end and follows what comes there, until the member scrolls up to read: then
 * nothing moves, and a button tells of what is new.
 */
export function MessageList<Row>({rows, keyOf, isOwn, renderRow}: MessageListProps<Row>) {
  // The list is turned upside down, so that its end is where it begins: no way down has to be measured or scrolled.
  const newestFirst = [...rows].reverse();
  const newest = newestFirst[0];
  const list = useRef<FlatList<Row>>(null);
  const toEnd = () => list.current?.scrollToOffset({offset: 0, animated: true});
  const {hasNews, onScroll} = useFollowing({
    newestKey: newest && keyOf(newest),
    isOwn: newest !== undefined && isOwn(newest),
    toEnd,
  });
  return (
    <View style={styles.frame}>
      <FlatList
        ref={list}
        inverted
        data={newestFirst}
        renderItem={({item, index}) => renderRow(item, newestFirst[index + 1])}
        keyExtractor={keyOf}
        initialNumToRender={16}
        windowSize={9}
        maintainVisibleContentPosition={FOLLOWING}
        keyboardShouldPersistTaps="handled"
        onScroll={({nativeEvent}) => onScroll(nativeEvent.contentOffset.y)}
        scrollEventThrottle={50}
        contentContainerStyle={styles.content}
      />
      {hasNews && <NewsButton onPress={toEnd} />}
    </View>
  );
}

const FOLLOWING = {minIndexForVisible: 0, autoscrollToTopThreshold: AWAY};

const styles = StyleSheet.create({
  frame: {flex: 1},
  content: {paddingVertical: 12},
});
