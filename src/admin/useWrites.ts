import type {SupabaseClient} from '@supabase/supabase-js';
import {useState} from 'react';
import {supabase} from '@/backend/client';
import {type BackendError, NO_BACKEND, refusal} from '@/backend/refusal';
import type {Database} from '@/backend/schema';
import {showAlert} from '@/kit/showAlert';

export type Backend = SupabaseClient<Database>;
type Operation = (backend: Backend) => PromiseLike<{error: BackendError | string | null}>;

interface Told {
  /** The alert's title when it fails. */
  title: string;
  /** In place of a technical failure. */
  failure?: string;
  /** When the backend lacks what the operation needs. */
  missing?: string;
}

/**
 * What operators do. `write` runs one operation under a key, `busy(key)` is true meanwhile. It tells what went wrong and
 * answers whether all went well.
 */
export function useWrites() {
  const [running, setRunning] = useState<readonly string[]>([]);

  async function write(
    key: string,
    {title, failure = 'Kaydedilemedi. Biraz sonra tekrar dene.', missing}: Told,
    run: Operation,
  ) {
    if (running.includes(key)) return false;
    setRunning(keys => [...keys, key]);
    const {error} = supabase ? await run(supabase) : {error: NO_BACKEND};
    setRunning(keys => keys.filter(other => other !== key));
    if (error) showAlert(title, typeof error === 'string' ? error : refusal(error, failure, {missing}));
    return !error;
  }
  return {write, busy: (key: string) => running.includes(key)};
}
