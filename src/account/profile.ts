import type {SupabaseClient} from '@supabase/supabase-js';
import type {Database} from '@/backend/schema';

/** What a change of one's own row may hold. */
export type ProfilePatch = Database['public']['Tables']['profiles']['Update'];

export type GenderCode = 'K' | 'E';

export const GENDERS: {code: GenderCode | null; label: string}[] = [
  {code: 'K', label: 'Kadın'},
  {code: 'E', label: 'Erkek'},
  {code: null, label: 'Belirtmek istemiyorum'},
];

/** The signed-in member's own row, as far as the app keeps it at hand. */
export interface Profile {
  id: string;
  username: string | null;
  full_name: string | null;
  age: number | null;
  city: string | null;
  district: string | null;
  points: number;
  whatsapp: string | null;
  instagram: string | null;
  avatar_url: string | null;
  rated_matches: number | null;
  banned_until: string | null;
  ban_reason: string | null;
  gender: GenderCode | null;
  birth_year: number | null;
}

export const profileKey = (memberId: string | null) => ['profile', memberId];

export const PROFILE_COLUMNS = 'id, username, full_name, age, city, district, points, whatsapp, instagram, avatar_url';

/** Columns that a backend may still lack. */
const LATER_COLUMNS = [['rated_matches'], ['banned_until', 'ban_reason'], ['gender', 'birth_year']] as const;

/**
 * The member's profile, null when there is no such row. Throws when the row cannot be read. Where some column is missing,
 * each group of later ones is read by itself, and one that fails keeps what `earlier` knows of it: a lost connection must
 * not lift a suspension notice.
 */
export async function loadProfile(
  backend: SupabaseClient,
  memberId: string,
  earlier?: Profile | null,
): Promise<Profile | null> {
  const read = (...columns: string[]) =>
    backend.from('profiles').select(columns.join(', ')).eq('id', memberId).maybeSingle<Profile>();
  const whole = await read(PROFILE_COLUMNS, ...LATER_COLUMNS.flat());
  if (!whole.error) return whole.data;

  const [base, ...later] = await Promise.all([read(PROFILE_COLUMNS), ...LATER_COLUMNS.map(group => read(...group))]);
  if (base.error) throw base.error;
  if (!base.data) return null;
  const profile = {...base.data};
  for (const [group, columns] of LATER_COLUMNS.entries()) {
    const source = later[group]?.error ? earlier : later[group]?.data;
    for (const column of columns) Object.assign(profile, {[column]: source?.[column] ?? null});
  }
  return profile;
}
