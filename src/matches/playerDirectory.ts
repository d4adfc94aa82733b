import {supabase} from '@/backend/client';
import {isMissing} from '@/backend/refusal';
import type {MemberRow} from './matchRecords';
import type {PlayerRow} from './players';

export type PlayerTraits = {
  [Trait in 'age' | 'level' | 'play_format' | 'play_times' | 'gender']: MemberRow[Trait] | null;
};

const MOST = 1000;

/** The members with the most points. Every read asks for them in the same order, so that all speak of the same members. */
function readMembers(columns: string, signal: AbortSignal) {
  return (supabase as NonNullable<typeof supabase>)
    .from('profiles')
    .select(columns)
    .order('points', {ascending: false})
    .order('created_at', {ascending: true})
    .limit(MOST)
    .abortSignal(signal);
}

export async function loadPlayers(signal: AbortSignal): Promise<PlayerRow[]> {
  const columns = 'id, full_name, username, points, wins, city, district, avatar_url';
  const {data, error} = await readMembers(columns, signal);
  if (error) throw error;
  return data as unknown as PlayerRow[];
}

type TraitRow = Partial<PlayerTraits> & {id: string};

/** By member id. A backend that lacks the later columns still knows the ages. */
export async function loadTraits(signal: AbortSignal): Promise<Record<string, PlayerTraits>> {
  const [all, genders] = await Promise.all([
    readMembers('id, age, level, play_format, play_times', signal),
    readMembers('id, gender', signal),
  ]);
  if (genders.error && !isMissing(genders.error)) throw genders.error;
  const {data, error} = all.error && isMissing(all.error) ? await readMembers('id, age', signal) : all;
  if (error) throw error;
  const genderOf = new Map(((genders.data ?? []) as unknown as TraitRow[]).map(({id, gender}) => [id, gender]));
  return Object.fromEntries(
    (data as unknown as TraitRow[]).map(({id, age, level, play_format, play_times}) => [
      id,
      {
        age: age ?? null,
        level: level ?? null,
        play_format: play_format ?? null,
        play_times: play_times ?? null,
        gender: genderOf.get(id) ?? null,
      },
    ]),
  );
}
