import {router} from 'expo-router';
import {isSupabaseConfigured} from '@/backend/client';
import {showAlert} from '@/kit/showAlert';

/** Whether a member is signed in. Who is not is led to the sign-in, or told that these are samples. */
export function askForAccount(me: string | null): me is string {
  if (me) return true;
  if (isSupabaseConfigured) router.push('/auth');
  else showAlert('Demo modu', 'Bunun için giriş yapmalısın.');
  return false;
}
