import {supabase} from '@/backend/client';
import {readByIds} from '@/backend/readByIds';
import {isMissing, isNoId} from '@/backend/refusal';
import type {MemberRow} from './matchRecords';
import {type Player, type PlayerRow, playerOf} from './players';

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

const PLAYER = 'id, full_name, username, points, wins, city, district, avatar_url';

export async function loadPlayers(signal: AbortSignal): Promise<PlayerRow[]> {
  const {data, error} = await readMembers(PLAYER, signal);
  if (error) throw error;
  return data as unknown as PlayerRow[];
}

/** These members, by id. */
export async function readPlayers(ids: string[]): Promise<Map<string, PlayerRow>> {
  const backend = supabase as NonNullable<typeof supabase>;
  const rows = await readByIds(ids, some => backend.from('profiles').select(PLAYER).in('id', some));
  if (!rows) throw new Error('The members could not be read');
  return new Map(rows.map(row => [row.id, row]));
}

/** A member who stands below those of the directory, with their place in the country; null for nobody's id. */
export async function loadPlayer(id: string, me: string | null): Promise<Player | null> {
  const backend = supabase as NonNullable<typeof supabase>;
  const {data, error} = await backend.from('profiles').select(PLAYER).eq('id', id).maybeSingle();
  if (error && !isNoId(error)) throw error;
  if (!data) return null;
  const ahead = await backend.from('profiles').select('id', {count: 'exact', head: true}).gt('points', data.points);
  if (ahead.error) throw ahead.error;
  return {...playerOf(data, me, null), rank: (ahead.count ?? 0) + 1};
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
