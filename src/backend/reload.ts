import {onlineManager, type QueryKey} from '@tanstack/react-query';
import {queryClient} from './queryClient';

/**
 * Loads again what the screens show of this, and resolves when it is there. Without a network what they show stays, and
 * the load waits for its return.
 */
export async function reload(queryKey: QueryKey): Promise<void> {
  await queryClient.invalidateQueries({queryKey, refetchType: onlineManager.isOnline() ? 'active' : 'none'});
}
