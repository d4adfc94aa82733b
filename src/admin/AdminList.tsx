import type {ReactNode} from 'react';
import {ActivityIndicator, Text} from 'react-native';
import {LoadFailed} from '@/kit/LoadFailed';
import {A} from './A';
import {adminStyles} from './adminStyles';

interface Props<Row> {
  /** Undefined until they are loaded. */
  rows: readonly Row[] | undefined;
  /** Why they could not be loaded. Rows that are there stay. */
  error?: Error | null;
  onRetry: () => void;
  /** What stands there when there are none. */
  empty: string;
  /** Left out where a list draws them itself and needs only what stands in their place. */
  children?: (row: Row, index: number) => ReactNode;
}

/** The rows of an operators' page, whatever became of loading them. */
export function AdminList<Row>({rows, error, onRetry, empty, children}: Props<Row>) {
  if (!rows) {
    return error ? (
      <LoadFailed message={error.message} onRetry={onRetry} />
    ) : (
      <ActivityIndicator color={A.accent} style={adminStyles.loading} />
    );
  }
  return (
    <>
      {error && <LoadFailed small message="Yenilenemedi; gördüklerin eski olabilir." onRetry={onRetry} />}
      {rows.length ? children && rows.map(children) : <Text style={adminStyles.empty}>{empty}</Text>}
    </>
  );
}
