import {useQuery} from '@tanstack/react-query';
import {fetchPlayStyle} from '@/account/playStyle';
import {queryClient} from '@/backend/queryClient';

/** How a member plays; null when it could not be read. */
export const usePlayStyle = (memberId: string | undefined) =>
  useQuery({
    queryKey: ['play-style', memberId],
    enabled: memberId !== undefined,
    queryFn: () => fetchPlayStyle(memberId as string),
  });

/** Everything that shows a play style looks again. */
export function notifyPlayStyleChanged(): void {
  queryClient.invalidateQueries({queryKey: ['play-style']});
}
