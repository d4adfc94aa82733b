import {useAuth} from './AuthProvider';

/** Who is signed in; null for a visitor, and always without a backend. */
export const useMemberId = (): string | null => useAuth().session?.user.id ?? null;
