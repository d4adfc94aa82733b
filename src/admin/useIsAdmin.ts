import {useQuery} from '@tanstack/react-query';
import {isAdminQuery} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';

/**
 * Whether the member is an operator, asked anew at each opening of a page; null until the backend has answered. An operator
 * sees the page meanwhile. It only shows the pages: the backend guards what they do.
 */
export function useIsAdmin(): boolean | null {
  const memberId = useMemberId();
  const {data = null, isFetching} = useQuery({...isAdminQuery(memberId), refetchOnMount: 'always'});
  if (memberId === null) return false;
  return data === false && isFetching ? null : data;
}
