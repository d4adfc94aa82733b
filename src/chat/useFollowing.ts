import {useEffect, useEffectEvent, useRef, useState} from 'react';

/** Scrolled up this far, the member is reading what was written earlier. */
export const AWAY = 120;

interface Options {
  newestKey: string | undefined;
  /** Whether the member wrote the newest message. */
  isOwn: boolean;
  toEnd: () => void;
}

/** Leads a list to the member's own new message, and tells of others' while the member is reading further up. */
export function useFollowing({newestKey, isOwn, toEnd}: Options) {
  const distance = useRef(0);
  const [hasNews, setHasNews] = useState(false);
  const follow = useEffectEvent(() => {
    if (isOwn) toEnd();
    else if (distance.current > AWAY) setHasNews(true);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each new message
  useEffect(() => follow(), [newestKey]);

  /** Called with how far the list is from its end. */
  function onScroll(fromEnd: number) {
    distance.current = fromEnd;
    if (fromEnd < AWAY) setHasNews(false);
  }
  return {hasNews, onScroll};
}
