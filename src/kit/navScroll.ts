import type {NativeScrollEvent, NativeSyntheticEvent} from 'react-native';
import {makeMutable} from 'react-native-reanimated';

/** 1 while the shown list is scrolled down, which makes the dock small; 0 else. The display thread reads it too. */
export const navCompact = makeMutable(0);

export function onNavScroll(event: NativeSyntheticEvent<NativeScrollEvent>): void {
  const compact = event.nativeEvent.contentOffset.y > 60 ? 1 : 0;
  if (compact !== navCompact.get()) navCompact.set(compact);
}

/** What a list under the dock takes: `<FlatList {...navScrollProps} />`. */
export const navScrollProps = {onScroll: onNavScroll, scrollEventThrottle: 32};
