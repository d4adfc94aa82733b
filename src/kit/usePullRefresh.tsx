import {type ReactElement, useState} from 'react';
import type {RefreshControlProps} from 'react-native';
import {emitAppRefresh} from './appRefresh';
import {color} from './color';
import {RefreshControl} from './RefreshControl';

interface Options {
  tint?: string;
  /** Where the spinner shows, for a list that scrolls under a floating header: the header's lower edge. */
  overlayTop?: number;
}

export interface PullRefreshHandle {
  control: ReactElement<RefreshControlProps>;
  /** Stands above the list: nothing, since the list's own spinner says enough. */
  indicator: null;
  refreshing: boolean;
}

/** A reload that is done at once still shows as one. */
const SHORTEST_RUN = 700;

/**
 * Lets the member pull a list down to reload everything the app holds for them: `<FlatList refreshControl={control} />`.
 * What is reloaded registers itself with `onAppRefresh`.
 */
export function usePullRefresh({tint = color.accent, overlayTop}: Options = {}): PullRefreshHandle {
  const [refreshing, setRefreshing] = useState(false);

  async function refresh() {
    setRefreshing(true);
    await Promise.all([emitAppRefresh(), new Promise(resolve => setTimeout(resolve, SHORTEST_RUN))]);
    setRefreshing(false);
  }

  const lime = tint === color.accent;
  const control = (
    <RefreshControl
      refreshing={refreshing}
      onRefresh={refresh}
      tintColor={tint}
      colors={[lime ? color.card : tint]}
      progressBackgroundColor={lime ? tint : '#FFFFFF'}
      progressViewOffset={overlayTop}
    />
  );
  return {control, indicator: null, refreshing};
}
