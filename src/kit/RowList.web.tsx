import {useDeferredValue, useRef, useState} from 'react';
import {type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, useWindowDimensions} from 'react-native';
import type {RowListProps} from './RowList';

/** So many rows stand ready over and under those in sight. */
const AHEAD = 8;
/** So many are added at a time. */
const STEP = 4;

/**
 * The list that phones use measures each row, which a browser on a slow phone can't do while it scrolls. Here the rows'
 * places are known, and space stands in for those that are not drawn.
 */
export function RowList<Row>(props: RowListProps<Row>) {
  const {rows, renderRow, rowHeight, openRow = -1, atFirst, searching, header, footer, none, onScroll, ...list} = props;
  const column = useRef<HTMLDivElement>(null);
  const top = useRef(0);
  const [firstInSight, setFirstInSight] = useState(0);
  const {height} = useWindowDimensions();
  const inSight = Math.ceil(height / rowHeight) + STEP;
  const ahead = searching ? 0 : AHEAD;
  const opened = useDeferredValue(true, false);

  function look({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) {
    const above = (nativeEvent.contentOffset.y - (column.current?.offsetTop ?? 0)) / rowHeight;
    const now = Math.max(0, Math.floor(above / STEP) * STEP);
    if (now === top.current) return;
    top.current = now;
    setFirstInSight(now);
  }

  const from = Math.max(0, Math.min(firstInSight, rows.length - inSight) - ahead);
  const to = Math.min(rows.length, opened ? firstInSight + inSight + ahead : atFirst);
  const drawn = Array.from({length: to - from}, (_, place) => from + place);
  if (openRow >= 0 && openRow < from) drawn.unshift(openRow);
  if (openRow >= to) drawn.push(openRow);
  return (
    <ScrollView
      {...list}
      scrollEventThrottle={16}
      onScroll={event => {
        onScroll?.(event);
        look(event);
      }}
    >
      {header}
      {rows.length > 0 ? (
        <div ref={column} style={{paddingBottom: (rows.length - 1 - (drawn.at(-1) ?? -1)) * rowHeight}}>
          {drawn.map((index, place) => (
            <div key={index} style={{marginTop: (index - (drawn[place - 1] ?? -1) - 1) * rowHeight}}>
              {renderRow(rows[index] as Row, index)}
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
