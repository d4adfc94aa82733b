import {supabase} from '@/backend/client';
import {refusal} from '@/backend/refusal';
import type {Database} from '@/backend/schema';
import {INSTAGRAM_ACCOUNT, INSTAGRAM_URL} from '@/backend/settings';
import type {MatchPost, MemberRow} from '@/matches/matchRecords';

// Points for sharing a result: the member asks, an operator looks at the post and decides.

/** What a member gets for a share that was approved. */
export const SHARE_REWARD_POINTS = 3;
/** How many shares a member is rewarded for in a month. */
export const SHARE_REWARD_LIMIT = 10;
export const PELTO_INSTAGRAM = INSTAGRAM_ACCOUNT;
export const PELTO_INSTAGRAM_URL = `${INSTAGRAM_URL}/${PELTO_INSTAGRAM}`;

export type ShareReward = Database['public']['Tables']['share_rewards']['Row'];

/** As the operators see it. */
export type ShareRequest = ShareReward & {
  user: Pick<MemberRow, 'full_name' | 'avatar_url'> | null;
  post: Pick<MatchPost, 'match_date' | 'match_time' | 'venue' | 'format'> | null;
};

const NO_VISITORS = 'Giriş yapmalısın.';
const missing = 'Paylaşım ödülü henüz sunucuda kurulu değil.';

/** The member's own request for a match; null when there is none or it could not be read. */
export async function fetchMyShareReward(postId: string, memberId: string): Promise<ShareReward | null> {
  if (!supabase || postId.startsWith('demo')) return null;
  const {data} = await supabase
    .from('share_rewards')
    .select('*')
    .eq('post_id', postId)
    .eq('user_id', memberId)
    .maybeSingle();
  return data;
}

/** Answers how many of the month's rewards the member has asked for by now. */
export async function requestShareReward(postId: string, link: string) {
  if (!supabase) return {data: null, error: NO_VISITORS};
  const {data, error} = await supabase.rpc('request_share_reward', {p_post: postId, p_link: link.trim() || undefined});
  return error ? {data: null, error: refusal(error, 'İstek gönderilemedi.', {missing})} : {data, error: null};
}

/** For the operators: what waits for a decision first, the newest first. */
export async function fetchShareRewards(): Promise<{data: ShareRequest[] | null; error: string | null}> {
  if (!supabase) return {data: [], error: null};
  const {data, error} = await supabase
    .from('share_rewards')
    .select(
      '*, user:profiles!share_rewards_user_id_fkey(full_name, avatar_url), post:match_posts!share_rewards_post_id_fkey(match_date, match_time, venue, format)',
    )
    .order('decided_at', {ascending: false, nullsFirst: true}) // what was decided never keeps out what waits
    .order('created_at', {ascending: false})
    .limit(100);
  if (error) return {data: null, error: refusal(error, 'İstekler yüklenemedi.', {missing})};
  const waits = ({status}: ShareReward) => status === 'pending';
  return {data: [...data.filter(waits), ...data.filter(request => !waits(request))], error: null};
}

export async function adminDecideShareReward(requestId: string, approve: boolean) {
  if (!supabase) return {data: null, error: NO_VISITORS};
  const {error} = await supabase.rpc('admin_decide_share_reward', {p_id: requestId, p_approve: approve});
  return error ? {data: null, error: refusal(error, 'Karar kaydedilemedi.', {missing})} : {data: true, error: null};
}
