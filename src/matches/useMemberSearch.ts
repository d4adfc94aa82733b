import {keepPreviousData, useQuery} from '@tanstack/react-query';
import {useEffect, useState} from 'react';
import {useBlocks} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {playerOf, type Unranked} from './players';

interface MemberSearch {
  /** At most eight, in ranking order; none for less than two letters. */
  hits: Unranked[];
  /** What stands in place of the hits when there are none. */
  note: string | null;
  failed: boolean;
}

const NOBODY: Unranked[] = [];
const PAUSE_MS = 250;

/** Finds members by a part of their name or username, among all there are. */
export function useMemberSearch(text: string, without: string[] = []): MemberSearch {
  const typed = text.trim();
  const [sought, setSought] = useState(typed);
  useEffect(() => {
    const timer = setTimeout(() => setSought(typed), PAUSE_MS);
    return () => clearTimeout(timer);
  }, [typed]);
  const isSearch = typed.length >= 2;
  const {data, isError, isPlaceholderData} = useQuery({
    queryKey: ['member search', sought, without],
    enabled: isSearch && sought === typed,
    placeholderData: keepPreviousData, // the last hits stay until the next ones are there
    queryFn: ({signal}) => findMembers(sought, without, signal),
  });
  if (!isSearch) return {hits: NOBODY, note: null, failed: false};
  const answered = sought === typed && !isPlaceholderData;
  return {
    hits: data ?? NOBODY,
    note: isError ? 'Oyuncular aranamadı.' : answered && data?.length === 0 ? 'Oyuncu bulunamadı.' : null,
    failed: isError,
  };
}

/** The same among those whom the member meets: not themselves, and nobody whom a block hides. */
export function useOthersSearch(text: string, without: string[] = []): MemberSearch {
  const me = useMemberId();
  const hiddenIds = useBlocks(state => state.hiddenIds);
  return useMemberSearch(text, [...(me ? [me] : []), ...hiddenIds, ...without]);
}

async function findMembers(text: string, without: string[], signal: AbortSignal): Promise<Unranked[]> {
  const answer = await supabase
    ?.rpc('search_members', {p_text: text, p_without: without})
    .abortSignal(signal)
    .throwOnError();
  return (answer?.data ?? []).map(row => playerOf(row, null, null));
}
