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

/** Resolves when what is loading of this has ended, also what no screen shows yet. */
export async function loadsEnd(queryKey: QueryKey): Promise<void> {
  const loads = queryClient.getQueryCache().findAll({queryKey, fetchStatus: 'fetching'});
  await Promise.allSettled(loads.map(({promise}) => promise));
}

/**
 * `reload` for what others do, which may come faster than a load ends: that one is let end, and one more brings all that
 * has come meanwhile.
 */
export async function reloadOnNews(queryKey: QueryKey): Promise<void> {
  await loadsEnd(queryKey);
  await reload(queryKey, {cancelRefetch: false});
}
