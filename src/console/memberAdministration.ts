import {useRead} from '@/admin/useRead';
import {type Backend, useWrites} from '@/admin/useWrites';
import {showAlert} from '@/kit/showAlert';

const PROFILE = 'id, full_name, username, district, city, points, wins, avatar_url, created_at, is_coach';

/** What only operators see of an account. */
interface MemberInfo {
  email: string | null;
  is_admin: boolean;
  banned_until: string | null;
  ban_reason: string | null;
  penalties: number;
  joined_at: string | null;
  last_sign_in_at: string | null;
}

/** The member with what only operators see; null when there is no such member. */
async function loadMember(backend: Backend, id: string) {
  const [profile, info, penalties] = await Promise.all([
    backend.from('profiles').select(PROFILE).eq('id', id).maybeSingle(),
    backend.rpc('admin_member_info', {p_user: id}),
    backend
      .from('user_penalties')
      .select('id, reason, created_at')
      .eq('user_id', id)
      .order('created_at', {ascending: false}),
  ]);
  const error = profile.error ?? info.error ?? penalties.error;
  if (error) return {data: null, error};
  const name = profile.data?.full_name || 'Üye';
  const account = info.data as MemberInfo;
  return {data: profile.data && {...profile.data, ...account, name, history: penalties.data ?? []}, error: null};
}

export type AdministeredMember = NonNullable<Awaited<ReturnType<typeof loadMember>>['data']>;

type Run = Parameters<ReturnType<typeof useWrites>['write']>[2];

/**
 * One member and what operators do about them: `act` tells how it went and then shows the member anew, also after a failure,
 * since it may be that only the answer got lost.
 */
export function useAdministeredMember(id: string) {
  const member = useRead(['member', id], backend => loadMember(backend, id));
  const {write, busy} = useWrites();
  async function act(key: string, run: Run, success?: string): Promise<boolean> {
    const done = await write(key, {title: 'Hata'}, run);
    if (done && success) showAlert('Tamam', success);
    member.refetch();
    return done;
  }
  return {...member, act, busy};
}

/** What the sections of the member's page need. */
export interface MemberSection {
  member: AdministeredMember;
  act: ReturnType<typeof useAdministeredMember>['act'];
  busy: (key: string) => boolean;
}
