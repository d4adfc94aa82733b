import {supabase} from './client';
import type {BackendError} from './refusal';
import type {Database} from './schema';

/**
 * For what is on while its row is there, such as a like: adds the row or takes it away. A row that is there already is
 * no failure.
 */
export async function keepRow(
  table: keyof Database['public']['Tables'],
  row: Record<string, string>,
  kept: boolean,
): Promise<{error: BackendError | null}> {
  if (!supabase) return {error: null};
  const rows = supabase.from(table);
  const {error} = kept ? await rows.insert(row as never) : await rows.delete().match(row);
  return {error: error?.code === '23505' ? null : error};
}
