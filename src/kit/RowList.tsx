import {type ReactElement, useRef} from 'react';
import {FlatList, type ScrollViewProps, View} from 'react-native';
import {byPlace, longList} from './longList';
import {useListPlace} from './useListPlace';

export interface RowListProps<Row> extends ScrollViewProps {
  rows: readonly Row[];
  renderRow: (row: Row, index: number) => ReactElement | null;
  /** Without this, a row is known by its place. */
  keyOf?: (row: Row, index: number) => string;
  /** What a row takes, or about so much. */
  rowHeight: number;
  /** So many rows fill the screen when it opens. */
  atFirst: number;
  /** The rows are being searched, from the top on: those out of sight would only hold up the next letter. */
  searching?: boolean;
  header?: ReactElement;
  footer?: ReactElement;
  /** In place of rows where there are none. */
  none?: ReactElement | null;
}

/** A list of many rows, each of them memoised. Those far out of sight are not drawn. */
export function RowList<Row>(props: RowListProps<Row>) {
  const {rows, renderRow, keyOf = byPlace, rowHeight, atFirst, searching, header, footer, none, ...list} = props;
  const flatList = useRef<FlatList>(null);
  const noteTouch = useListPlace(flatList, searching);
  return (
    <FlatList
      ref={flatList}
      {...list}
      {...longList}
      data={rows}
      renderItem={({item, index}) => <View onTouchEnd={noteTouch}>{renderRow(item, index)}</View>}
      keyExtractor={keyOf}
      initialNumToRender={atFirst}
      windowSize={searching ? 2 : longList.windowSize}
      ListHeaderComponent={header}
      ListFooterComponent={footer}
      ListEmptyComponent={none}
    />
  );
}
