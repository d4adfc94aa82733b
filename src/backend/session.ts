import type {Session} from '@supabase/supabase-js';

/** Where this device keeps the session of its member. */
export const SESSION_KEY = 'pelto-session';

export function sessionIn(stored: string | null): Session | null {
  try {
    const session = JSON.parse(stored ?? 'null');
    return session?.user?.id ? session : null;
  } catch {
    return null;
  }
}

/** Whose access token this is; null for any other key. */
export function memberOf(token: string): string | null {
  try {
    const claims = token.split('.')[1] ?? '';
    return JSON.parse(atob(claims.replaceAll('-', '+').replaceAll('_', '/'))).sub ?? null;
  } catch {
    return null;
  }
}
