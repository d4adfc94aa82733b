import {type CSSProperties, useDeferredValue, useRef, useState} from 'react';
import {type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, useWindowDimensions} from 'react-native';
import {byPlace} from './longList';
import type {RowListProps} from './RowList';
import {useListPlace} from './useListPlace';

/** So far over and under what is in sight rows stand ready, in points. */
const AHEAD = 480;
const STEP = 240;

/**
 * The list that phones use measures each row as it comes, which a slow phone's browser can't do while it scrolls. Here a
 * row is measured when it has been drawn for long, and space stands in for those that are not drawn.
 */
export function RowList<Row>(props: RowListProps<Row>) {
  const {rows, renderRow, keyOf = byPlace, rowHeight, atFirst, searching, header, footer, none, ...list} = props;
  const scrollView = useRef<ScrollView>(null);
  const noteTouch = useListPlace(scrollView, searching);
  const column = useRef<HTMLDivElement>(null);
  const heights = useRef(new Map<string, number>());
  const [scrolled, setScrolled] = useState(0);
  const {height} = useWindowDimensions();
  const opened = useDeferredValue(true, false);

  function look({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) {
    if (!column.current) return;
    const now = Math.floor((nativeEvent.contentOffset.y - column.current.offsetTop) / STEP) * STEP;
    if (now === scrolled) return;
    for (const row of column.current.children as HTMLCollectionOf<HTMLElement>) {
      if (row.dataset.key) heights.current.set(row.dataset.key, row.offsetHeight);
    }
    setScrolled(now);
  }

  const keyAt = (index: number) => keyOf(rows[index] as Row, index);
  const heightOf = (index: number) => heights.current.get(keyAt(index)) ?? rowHeight;
  const ahead = searching ? 0 : AHEAD;
  const last = opened ? rows.length : Math.min(atFirst, rows.length);
  let from = 0;
  let above = 0;
  while (from < last - 1 && above + heightOf(from) < scrolled - ahead) above += heightOf(from++);
  let to = from;
  let below = 0;
  for (let end = above; to < last && end < scrolled + STEP + height + ahead; to++) end += heightOf(to);
  for (let index = to; index < rows.length; index++) below += heightOf(index);
  return (
    <ScrollView
      ref={scrollView}
      scrollEventThrottle={32}
      {...list}
      onScroll={event => {
        list.onScroll?.(event);
        look(event);
      }}
    >
      {header}
      {rows.length > 0 ? (
        <div ref={column} style={{paddingTop: above, paddingBottom: below}}>
          {rows.slice(from, to).map((row, place) => (
            <div key={keyAt(from + place)} data-key={keyAt(from + place)} style={ROW} onTouchEnd={noteTouch}>
              {renderRow(row, from + place)}
            </div>
          ))}
        </div>
      ) : (
        none
      )}
      {footer}
    </ScrollView>
  );
}

const ROW: CSSProperties = {display: 'flow-root'}; // so that it holds its margins
