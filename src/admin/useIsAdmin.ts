import {useQuery} from '@tanstack/react-query';
import {isAdminQuery} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';

/** Whether the member is an operator; null until the backend has answered. It only shows the pages: the backend guards what they do. */
export function useIsAdmin(): boolean | null {
  const memberId = useMemberId();
  const {data = null} = useQuery(isAdminQuery(memberId));
  return memberId === null ? false : data;
}
