import {onlineManager, type QueryKey} from '@tanstack/react-query';
import {queryClient} from './queryClient';

interface Options {
  /** Leaves out what has a longer key. */
  exact?: boolean;
  /** False lets a load go on that is under way; else it begins anew. */
  cancelRefetch?: boolean;
}

/**
 * Loads again what the screens show of this, and resolves when it is there. Without a network what they show stays, and
 * the load waits for its return.
 */
export async function reload(queryKey: QueryKey, {exact, cancelRefetch}: Options = {}): Promise<void> {
  const refetchType = onlineManager.isOnline() ? 'active' : 'none';
  await queryClient.invalidateQueries({queryKey, exact, refetchType}, {cancelRefetch});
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
