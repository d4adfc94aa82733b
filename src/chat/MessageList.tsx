import {type ReactElement, useEffect, useEffectEvent, useRef, useState} from 'react';
import {FlatList, type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

interface Props<Row> {
  /** Oldest first. */
  rows: Row[];
  keyOf(row: Row): string;
  isOwn(row: Row): boolean;
  renderRow(row: Row, before: Row | undefined): ReactElement;
}

/** Scrolled up this far, the member is reading what was written earlier. */
const AWAY = 120;

/**
 * The messages of a chat. It stands at its end and follows what comes there, until the member scrolls up to read: then
 * nothing moves, and a button tells of what is new.
 */
export function MessageList<Row>({rows, keyOf, isOwn, renderRow}: Props<Row>) {
  // The list is turned upside down, so that its end is where it begins: no way down has to be measured or scrolled.
  const newestFirst = [...rows].reverse();
  const newest = newestFirst[0];
  const newestKey = newest && keyOf(newest);
  const list = useRef<FlatList<Row>>(null);
  const offset = useRef(0);
  const [hasNews, setHasNews] = useState(false);

  const toEnd = () => list.current?.scrollToOffset({offset: 0, animated: true});
  const follow = useEffectEvent(() => {
    if (newest && isOwn(newest)) toEnd();
    else if (offset.current > AWAY) setHasNews(true);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each new message
  useEffect(() => follow(), [newestKey]);

  function onScroll({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) {
    offset.current = nativeEvent.contentOffset.y;
    if (offset.current < AWAY) setHasNews(false);
  }

  return (
    <View style={styles.frame}>
      <FlatList
        ref={list}
        inverted
        data={newestFirst}
        renderItem={({item, index}) => renderRow(item, newestFirst[index + 1])}
        keyExtractor={keyOf}
        initialNumToRender={16}
        maxToRenderPerBatch={12}
        windowSize={9}
        maintainVisibleContentPosition={FOLLOWING}
        keyboardShouldPersistTaps="handled"
        onScroll={onScroll}
        scrollEventThrottle={50}
        contentContainerStyle={styles.content}
      />
      {hasNews && (
        <Pressable accessibilityRole="button" accessibilityLabel="Yeni mesaja git" style={styles.news} onPress={toEnd}>
          <Text style={styles.newsIcon}>
            <Ic name="arrow-down" size={20} />
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const FOLLOWING = {minIndexForVisible: 0, autoscrollToTopThreshold: AWAY};

const styles = StyleSheet.create({
  frame: {flex: 1},
  content: {paddingVertical: 12}, // upside down too
  news: {
    position: 'absolute',
    right: 14,
    bottom: 12,
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.accent,
    boxShadow: '0px 4px 12px rgba(0,0,0,0.4)',
  },
  newsIcon: {color: color.onAccent},
});
