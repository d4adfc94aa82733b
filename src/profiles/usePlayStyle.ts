import {useQuery} from '@tanstack/react-query';
import {fetchPlayStyle} from '@/account/playStyle';

/** How a member plays. */
export const usePlayStyle = (memberId: string | undefined) =>
  useQuery({
    queryKey: ['play-style', memberId],
    enabled: memberId !== undefined,
    async queryFn() {
      const style = await fetchPlayStyle(memberId as string);
      if (!style) throw new Error('The play style could not be read');
      return style;
    },
  });
