import {reload} from '@/backend/reload';

/** Under this key the cache holds the feed's posts: each member's list, and the single posts that were opened. */
export const feedKey = ['feed', 'posts'];

/** Reloads every feed on the screen, without waiting for it. To be called after whatever changes what a feed shows. */
export function notifyFeedChanged(): void {
  reload(feedKey);
}
