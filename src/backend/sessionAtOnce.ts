import type {Session} from '@supabase/supabase-js';

/** The stored session where it can be read without waiting; undefined on phones. */
export const sessionAtOnce = (): Session | null | undefined => undefined;
