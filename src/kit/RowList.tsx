import type {ReactElement} from 'react';
import {FlatList, type ScrollViewProps} from 'react-native';
import {longList} from './longList';

export interface RowListProps<Row> extends ScrollViewProps {
  rows: Row[];
  renderRow: (row: Row, index: number) => ReactElement;
  rowHeight: number;
  /** The one row that is open, and higher than the others. */
  openRow?: number;
  /** So many rows fill the screen when it opens. */
  atFirst: number;
  /** The rows are being searched: those out of sight would only hold up the next letter. */
  searching?: boolean;
  header?: ReactElement;
  footer?: ReactElement;
  /** In place of rows where there are none. */
  none?: ReactElement | null;
}

/** A row that was measured at another place would mislead the list into drawing all thousand. */
const byPlace = (_: unknown, index: number) => String(index);

/** A list of many rows of one height. */
export function RowList<Row>(props: RowListProps<Row>) {
  const {rows, renderRow, rowHeight, openRow, atFirst, searching, header, footer, none, ...list} = props;
  return (
    <FlatList
      {...list}
      {...longList}
      data={rows}
      renderItem={({item, index}) => renderRow(item, index)}
      keyExtractor={byPlace}
      initialNumToRender={atFirst}
      windowSize={searching ? 2 : longList.windowSize}
      ListHeaderComponent={header}
      ListFooterComponent={footer}
      ListEmptyComponent={none}
    />
  );
}
