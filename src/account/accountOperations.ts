import {forgetSession, supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {NO_BACKEND, refusal} from '@/backend/refusal';
import {reload} from '@/backend/reload';
import {translateAuthError} from './authErrors';
import {EMAIL_CONFIRMED_URL} from './authLink';
import {type GenderCode, PROFILE_COLUMNS, type Profile, type ProfilePatch, profileKey} from './profile';
import {unregisterPush} from './push';
import {RESET_PAGE} from './resetPage';
import {within} from './within';

/** A Turkish sentence for the member, or null when all went well. */
export interface AuthResult {
  error: string | null;
  /** After a sign-up: whether the address must be confirmed before the first sign-in. */
  needsEmailConfirmation?: boolean;
  /** After a refused sign-in: whether the address has not been confirmed yet. */
  unconfirmed?: boolean;
}

export interface SignUpFields {
  email: string;
  password: string;
  fullName: string;
  username: string;
  age?: number | null;
  gender?: GenderCode | null;
  inviteCode?: string | null;
  city?: string | null;
  district?: string | null;
  level?: string | null;
  playFormat?: string | null;
  playTimes?: string[];
}

export interface AccountOperations {
  signIn(email: string, password: string): Promise<AuthResult>;
  signUp(fields: SignUpFields): Promise<AuthResult>;
  signOut(): Promise<void>;
  resetPassword(email: string): Promise<AuthResult>;
  resendConfirmation(email: string): Promise<AuthResult>;
  updateProfile(patch: ProfilePatch): Promise<AuthResult>;
  refreshProfile(): Promise<void>;
  deleteAccount(): Promise<AuthResult>;
}

const answer = (error: {message: string} | null): AuthResult => ({error: error && translateAuthError(error.message)});

/** How long signing out waits for each of its messages to the backend. */
const GOODBYE_PATIENCE = 4000;

const NOT_DELETED = 'Hesap silinemedi. İnternet bağlantını kontrol edip tekrar dene.';

const SIGNED_UP_BEFORE =
  'Bu e-postayla daha önce kayıt olmuşsun. Gelen bağlantıya tıkla, sonra “Şifremi unuttum” ile yeni bir şifre seç.';

/** A sign-out that the backend answers late would end the next session too, so a new one waits for it. */
let leaving: Promise<unknown> = Promise.resolve();

/**
 * Every account operation for the signed-in member; an empty id is a visitor. None of them throws.
 * `endHere` makes a visitor of the member at once.
 */
export function accountOperations(memberId: string, endHere: () => void): AccountOperations {
  const queryKey = profileKey(memberId);
  return {
    async signIn(email, password) {
      if (!supabase) return {error: NO_BACKEND};
      await leaving;
      const {error} = await supabase.auth.signInWithPassword({email: email.trim(), password});
      return {...answer(error), unconfirmed: error?.code === 'email_not_confirmed'};
    },

    async signUp(fields) {
      if (!supabase) return {error: NO_BACKEND};
      await leaving;
      const username = fields.username.trim().toLowerCase();
      const {data, error} = await supabase.auth.signUp({
        email: fields.email.trim(),
        password: fields.password,
        options: {
          emailRedirectTo: EMAIL_CONFIRMED_URL,
          data: {
            full_name: fields.fullName.trim(),
            username,
            age: fields.age ?? null,
            gender: fields.gender ?? null,
            city: fields.city ?? null,
            district: fields.district ?? null,
            level: fields.level ?? null,
            play_format: fields.playFormat ?? null,
            invite_code: fields.inviteCode?.trim().toUpperCase() || null,
            play_times: fields.playTimes ?? [],
            pin_set: true,
          },
        },
      });
      if (error) return answer(error);
      // The service answers a known address like a new one, but for the missing identities: no mail will come.
      if (data.user && !data.session && !data.user.identities?.length) return answer({message: 'already registered'});
      // Before the address is confirmed it answers with the first sign-up, whose password it keeps.
      if (data.user && data.user.user_metadata.username !== username) return {error: SIGNED_UP_BEFORE};
      return {error: null, needsEmailConfirmation: !data.session};
    },

    async signOut() {
      if (!supabase) return;
      await within(GOODBYE_PATIENCE, unregisterPush());
      const goodbye = supabase.auth.signOut();
      leaving = within(4 * GOODBYE_PATIENCE, goodbye);
      const answered = await within(GOODBYE_PATIENCE, goodbye);
      if (!answered || answered.error) leaving = Promise.all([leaving, forgetSession()]);
      endHere();
    },

    async resetPassword(email) {
      if (!supabase) return {error: NO_BACKEND};
      return answer((await supabase.auth.resetPasswordForEmail(email.trim(), {redirectTo: RESET_PAGE})).error);
    },

    async resendConfirmation(email) {
      if (!supabase) return {error: NO_BACKEND};
      const options = {emailRedirectTo: EMAIL_CONFIRMED_URL};
      return answer((await supabase.auth.resend({type: 'signup', email: email.trim(), options})).error);
    },

    async updateProfile(patch) {
      if (!supabase || !memberId) return {error: null};
      const {data, error} = await supabase
        .from('profiles')
        .update(patch)
        .eq('id', memberId)
        .select(PROFILE_COLUMNS)
        .maybeSingle();
      reload(['players']); // their list shows this row too, which may have changed even if the answer was lost
      if (error) {
        const taken = error.code === '23505';
        return {error: taken ? 'Bu kullanıcı adı alınmış.' : 'Profil kaydedilemedi. Lütfen tekrar dene.'};
      }
      const changed: Partial<Profile> = {...data};
      if ('age' in patch || 'birth_year' in patch || 'gender' in patch) {
        const again = await supabase
          .from('profiles')
          .select('age, gender, birth_year')
          .eq('id', memberId)
          .maybeSingle();
        Object.assign(changed, again.data);
      }
      if (data) queryClient.setQueryData(queryKey, (known?: Profile) => ({...known, ...changed}));
      // A load that began before the change would bring the old values back.
      if (queryClient.isFetching({queryKey})) queryClient.refetchQueries({queryKey});
      return {error: null};
    },

    async refreshProfile() {
      if (memberId) await queryClient.refetchQueries({queryKey});
    },

    async deleteAccount() {
      if (!supabase || !memberId) return {error: 'Giriş yapılmamış.'};
      const {error} = await supabase.rpc('delete_my_account');
      if (error) return {error: refusal(error, NOT_DELETED, {offline: NOT_DELETED})};
      // What is left after that goes with the backend's hourly sweep.
      const leftovers = [emptyFolder('avatars', memberId), emptyFolder('posts', memberId), unregisterPush()];
      await Promise.all(leftovers.map(work => within(GOODBYE_PATIENCE, work)));
      leaving = forgetSession();
      endHere();
      return {error: null};
    },
  };
}

/** Removes every file of a member, page by page; a failure leaves the rest. */
async function emptyFolder(bucket: string, memberId: string) {
  const files = supabase?.storage.from(bucket);
  for (;;) {
    const page = await files?.list(memberId, {limit: 100});
    if (!page?.data?.length) return;
    const removed = await files?.remove(page.data.map(({name}) => `${memberId}/${name}`));
    if (!removed?.data?.length) return;
  }
}
