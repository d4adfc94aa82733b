import {supabase} from './client';
import type {BackendError} from './refusal';
import {repeated} from './repeated';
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
  const backend = supabase;
  if (!backend) return {error: null};
  const rows = () => backend.from(table);
  const {error} = await repeated(() => (kept ? rows().insert(row as never) : rows().delete().match(row)));
  return {error: error?.code === '23505' ? null : error};
}
