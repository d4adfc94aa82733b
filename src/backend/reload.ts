import {onlineManager, type QueryKey} from '@tanstack/react-query';
import {queryClient} from './queryClient';

/**
 * Loads again what the screens show of this, and resolves when it is there. Without a network what they show stays, and
 * the load waits for its return. What is loading begins anew, unless `cancelRefetch` says otherwise.
 */
export async function reload(queryKey: QueryKey, options?: {cancelRefetch: boolean}): Promise<void> {
  await queryClient.invalidateQueries({queryKey, refetchType: onlineManager.isOnline() ? 'active' : 'none'}, options);
}

/** Resolves when what is loading of this has ended. */
export const loadsEnd = (queryKey: QueryKey): Promise<void> =>
  queryClient.refetchQueries({queryKey, fetchStatus: 'fetching'}, {cancelRefetch: false});

/**
 * `reload` for what others do, which may come faster than a load ends: that one is let end, and one more brings all that
 * has come meanwhile.
 */
export async function reloadOnNews(queryKey: QueryKey): Promise<void> {
  await loadsEnd(queryKey);
  await reload(queryKey, {cancelRefetch: false});
}
