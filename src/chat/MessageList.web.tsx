import {type CSSProperties, useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import type {MessageListProps} from './MessageList';
import {NewsButton} from './NewsButton';
import {useFollowing} from './useFollowing';

const AT_FIRST = 20;
const AT_ONCE = 4;
/** So far over what is in sight there are messages already, in points. */
const AHEAD = 2500;
const STEP = 500;

/**
 * In a browser the list that phones use would catch every turn of the wheel and read backwards. A browser can stand at a
 * list's end by itself, so that all there is to do is to add earlier messages before the member comes to them.
 */
export function MessageList<Row>({rows, keyOf, isOwn, renderRow}: MessageListProps<Row>) {
  const list = useRef<HTMLDivElement>(null);
  const [count, setCount] = useState(AT_FIRST);
  const [stepsUp, setStepsUp] = useState(0);
  const isWhole = count >= rows.length;
  // biome-ignore lint/correctness/useExhaustiveDependencies: looks again after each step, its own and the member's
  useEffect(() => {
    if (isWhole) return;
    const frame = requestAnimationFrame(() => {
      const {scrollHeight, clientHeight, scrollTop} = list.current as HTMLDivElement;
      if (scrollHeight - clientHeight + scrollTop < AHEAD) setCount(count + AT_ONCE);
    });
    return () => cancelAnimationFrame(frame);
  }, [isWhole, count, stepsUp]);

  const toEnd = () => list.current?.scrollTo({top: 0, behavior: 'smooth'});
  const newest = rows.at(-1);
  const {hasNews, onScroll} = useFollowing({
    newestKey: newest && keyOf(newest),
    isOwn: newest !== undefined && isOwn(newest),
    toEnd,
  });
  const first = Math.max(0, rows.length - count);
  return (
    <View style={styles.frame}>
      <div
        ref={list}
        style={SCROLLER}
        onScroll={({currentTarget}) => {
          onScroll(-currentTarget.scrollTop);
          setStepsUp(Math.floor(-currentTarget.scrollTop / STEP));
        }}
      >
        <div style={CONTENT}>
          {rows.slice(first).map((row, place) => (
            <div key={keyOf(row)}>{renderRow(row, rows[first + place - 1])}</div>
          ))}
        </div>
      </div>
      {hasNews && <NewsButton onPress={toEnd} />}
    </View>
  );
}

/** Turned this way, it begins at its end and counts from there. */
const SCROLLER: CSSProperties = {
  position: 'absolute',
  inset: 0,
  display: 'flex',
  flexDirection: 'column-reverse',
  overflowX: 'hidden',
  overflowY: 'auto',
  overscrollBehavior: 'contain',
};
const CONTENT: CSSProperties = {padding: '12px 0'};

const styles = StyleSheet.create({frame: {flex: 1}});
