import {router, useLocalSearchParams} from 'expo-router';
import {useLayoutEffect} from 'react';
import type {BoardTicket} from '@/board/rows/BoardTicket';

/** Once the board knows the match that its link names, the board is told to show it. Each link counts once. */
export function useLinkedMatch(tickets: BoardTicket[], show: (ticket: BoardTicket) => void) {
  const {post} = useLocalSearchParams<{post?: string}>();
  const linked = post && tickets.find(({postId}) => postId === post);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the link leads there once, not with each change of the match
  useLayoutEffect(() => {
    if (!linked) return;
    show(linked);
    router.setParams({post: undefined});
  }, [linked && post]);
}
