import {useRef} from 'react';
import type {ScrollView} from 'react-native';

const SOON = 1000;

/** Brings the end of a page into view, for what the member has just added there: also where it is drawn a moment later. */
export function useToEnd() {
  const page = useRef<ScrollView>(null);
  const askedAt = useRef(0);
  const scroll = () => page.current?.scrollToEnd();
  return {
    /** For the page's `ScrollView`. */
    scrolled: {ref: page, onContentSizeChange: () => Date.now() - askedAt.current < SOON && scroll()},
    toEnd() {
      askedAt.current = Date.now();
      scroll();
    },
  };
}
