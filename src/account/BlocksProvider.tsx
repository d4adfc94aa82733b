import {queryOptions, useQuery} from '@tanstack/react-query';
import {createContext, type PropsWithChildren, useMemo} from 'react';
import {supabase} from '@/backend/client';
import type {Outcome} from '@/backend/Outcome';
import {queryClient} from '@/backend/queryClient';
import {reload} from '@/backend/reload';
import {useForeground} from '@/backend/useForeground';
import {type StateStore, useStateStore, useStore} from '@/kit/stateStore';
import {useMemberId} from './useMemberId';

/** Two members of whom one has blocked the other; `i_blocked` when it was the signed-in one. */
interface BlockRelation {
  user_id: string;
  i_blocked: boolean;
}

export const REPORT_REASONS = [
  {value: 'harassment', label: 'Hakaret, taciz veya tehdit'},
  {value: 'spam', label: 'Spam veya istenmeyen mesaj'},
  {value: 'inappropriate', label: 'Uygunsuz fotoğraf, isim veya içerik'},
  {value: 'cheating', label: 'Sahte sonuç veya hile'},
  {value: 'other', label: 'Diğer'},
] as const;
export type ReportReason = (typeof REPORT_REASONS)[number]['value'];

export interface ReportFields {
  userId: string;
  reason: ReportReason;
  details?: string;
  messageId?: number | null;
  postId?: string | null;
  listingId?: string | null;
  commentId?: string | null;
}

interface SafetyOperations {
  block(id: string): Outcome;
  unblock(id: string): Outcome;
  report(fields: ReportFields): Outcome;
}

export interface BlocksState extends SafetyOperations {
  /** Everyone whom the viewer blocked or who blocked the viewer: lists leave them out. */
  hiddenIds: ReadonlySet<string>;
  isHidden(id: string): boolean;
  iBlocked(id: string): boolean;
  /** The latest block first. */
  blockedByMe: string[];
  isAdmin: boolean;
}

const Blocks = createContext<StateStore<BlocksState> | null>(null);

export function BlocksProvider({children}: PropsWithChildren) {
  const memberId = useMemberId();
  const relations = useQuery(relationsQuery(memberId)).data;
  useForeground(() => memberId && reload(relationsKey(memberId))); // the other side may have ended a block
  const isAdmin = useQuery(isAdminQuery(memberId)).data ?? false;

  const operations = useMemo(() => safetyOperations(memberId), [memberId]);
  const state = useMemo<BlocksState>(() => {
    const hiddenIds = new Set(relations?.map(({user_id}) => user_id));
    const blockedByMe = relations?.flatMap(({user_id, i_blocked}) => (i_blocked ? user_id : [])) ?? [];
    return {
      ...operations,
      hiddenIds,
      isHidden: id => hiddenIds.has(id),
      iBlocked: id => blockedByMe.includes(id),
      blockedByMe,
      isAdmin,
    };
  }, [operations, relations, isAdmin]);
  return <Blocks value={useStateStore(state)}>{children}</Blocks>;
}

export function useBlocks<Part = BlocksState>(select?: (state: BlocksState) => Part): Part {
  return useStore(Blocks, 'useBlocks must be used inside BlocksProvider', select);
}

const relationsKey = (memberId: string | null) => ['blocks', memberId];

/** Who blocked whom, as far as it concerns the member. */
export const relationsQuery = (memberId: string | null) =>
  queryOptions({queryKey: relationsKey(memberId), enabled: memberId !== null, queryFn: loadRelations});

/** Throws on a failure, so that the last good list stays: blocked members must not come back with a lost connection. */
async function loadRelations(): Promise<BlockRelation[]> {
  const answer = await supabase?.rpc('my_block_relations').throwOnError();
  return answer?.data ?? [];
}

/** Whether the member is an operator. The operators' pages and the way to them ask again when they open. */
export const isAdminQuery = (memberId: string | null) =>
  queryOptions({
    queryKey: ['is-admin', memberId],
    enabled: memberId !== null,
    queryFn: loadIsAdmin,
    staleTime: Number.POSITIVE_INFINITY,
  });

async function loadIsAdmin(): Promise<boolean> {
  const answer = await supabase?.rpc('is_admin').throwOnError();
  return answer?.data === true;
}

function safetyOperations(memberId: string | null): SafetyOperations {
  const signedOut = {error: 'Giriş yapmalısın.'};
  const queryKey = relationsKey(memberId);
  const readAgain = () => queryClient.refetchQueries({queryKey});
  return {
    async block(id) {
      if (!supabase || !memberId) return signedOut;
      const {error} = await supabase.from('blocks').insert({blocker_id: memberId, blocked_id: id});
      const blocked = !error || error.code === '23505'; // the second time changes nothing
      if (blocked) {
        // Hidden from here on, even if the reload fails
        const relation = {user_id: id, i_blocked: true};
        queryClient.setQueryData<BlockRelation[]>(queryKey, known => [relation, ...(known ?? [])]);
        queryClient.invalidateQueries({queryKey: ['follows']}); // the block has ended those between the two
      }
      await readAgain();
      return {error: blocked ? null : 'Engellenemedi. Lütfen tekrar dene.'};
    },

    async unblock(id) {
      if (!supabase || !memberId) return signedOut;
      const {error} = await supabase.from('blocks').delete().eq('blocker_id', memberId).eq('blocked_id', id);
      await readAgain();
      if (!error) queryClient.invalidateQueries(); // the backend left their posts and listings out
      return {error: error && 'Engel kaldırılamadı. Lütfen tekrar dene.'};
    },

    async report({userId, reason, details, messageId, postId, listingId, commentId}) {
      if (!supabase || !memberId) return signedOut;
      const {error} = await supabase.from('reports').insert({
        reporter_id: memberId,
        reported_user_id: userId,
        reason,
        details: details?.trim() || null,
        message_id: messageId ?? null,
        post_id: postId ?? null,
        listing_id: listingId ?? null,
        ...(commentId && {comment_id: commentId}),
      });
      return {error: error && 'Şikâyet gönderilemedi. Lütfen tekrar dene.'};
    },
  };
}
