import {type RefObject, useLayoutEffect, useRef} from 'react';
import type {FlatList, ScrollView} from 'react-native';

/** What comes so soon after a touch is its doing. */
const SOON = 500;

/**
 * Where a list of rows stands. The row that was touched stays under the finger when another one above it closes at that tap:
 * Chrome holds it by itself, phones and Safari don't. A search begins at the top. Each row takes the answer as `onTouchEnd`.
 */
export function useListPlace(list: RefObject<FlatList | ScrollView | null>, searching = false) {
  const touched = useRef<{row: Element; top: number; scrollTop: number; at: number}>(null);

  useLayoutEffect(() => {
    const last = touched.current;
    const scroller = scrollerOf(list);
    if (!last || !scroller || performance.now() - last.at > SOON) return;
    const {top, height} = last.row.getBoundingClientRect();
    if (height === 0) return; // gone, or hidden with its screen
    const {scrollTop} = scroller;
    const moved = top - last.top;
    const byOthers = moved + scrollTop - last.scrollTop; // and not by the member's scrolling
    if (Math.abs(moved) < 1 || Math.abs(byOthers) < 1) return;
    const atEnd = scrollTop + scroller.clientHeight > scroller.scrollHeight - 1;
    const pulledBack = scrollTop < last.scrollTop && atEnd; // by the browser, as the list became shorter
    scroller.scrollTo({y: (pulledBack ? last.scrollTop : scrollTop) + byOthers, animated: false});
    touched.current = null;
  });
  useLayoutEffect(() => {
    if (searching) scrollerOf(list)?.scrollTo({y: 0, animated: false});
  }, [list, searching]);

  return ({currentTarget}: {currentTarget: unknown}) => {
    const row = currentTarget as Element;
    const scrollTop = scrollerOf(list)?.scrollTop ?? 0;
    touched.current = {row, top: row.getBoundingClientRect().top, scrollTop, at: performance.now()};
  };
}

interface Scroller {
  /** Where it stands now; the last event that told of it may be old. */
  scrollTop: number;
  scrollHeight: number;
  clientHeight: number;
  scrollTo(place: {y: number; animated: boolean}): void;
}
const scrollerOf = (list: RefObject<FlatList | ScrollView | null>) =>
  (list.current as FlatList | null)?.getNativeScrollRef() as unknown as Scroller | null;
