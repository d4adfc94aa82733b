import {onlineManager, type QueryKey} from '@tanstack/react-query';
import {queryClient} from './queryClient';

/** Loads again what the screens show of this, and resolves when it is there. Without a connection what they show stays. */
export async function reload(queryKey: QueryKey): Promise<void> {
  if (onlineManager.isOnline()) await queryClient.invalidateQueries({queryKey});
}
