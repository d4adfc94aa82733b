import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import type {Database} from '@/backend/schema';
import type {IconName} from '@/kit/Ic';

export type Achievement = Pick<
  Database['public']['Tables']['achievements']['Row'],
  'id' | 'kind' | 'title' | 'detail' | 'icon' | 'points' | 'created_at'
>;

/** What an operator can give an entry to stand beside it. */
export const ACHIEVEMENT_ICONS: {value: IconName; label: string}[] = [
  {value: 'trophy', label: 'Kupa'},
  {value: 'medal', label: 'Madalya'},
  {value: 'star', label: 'Yıldız'},
  {value: 'ribbon', label: 'Kurdele'},
  {value: 'flame', label: 'Alev'},
  {value: 'tennisball', label: 'Top'},
];

/** A member's showcase, the newest first; null until it is read. */
export function useAchievements(userId: string | null | undefined) {
  const {data, refetch} = useQuery({
    queryKey: ['achievements', userId],
    enabled: Boolean(supabase && userId),
    queryFn: () => loadAchievements(userId as string),
    staleTime: 0,
  });
  return {list: data ?? null, reload: refetch};
}

async function loadAchievements(userId: string): Promise<Achievement[]> {
  const answer = await supabase
    ?.from('achievements')
    .select('id, kind, title, detail, icon, points, created_at')
    .eq('user_id', userId)
    .order('created_at', {ascending: false})
    .limit(50)
    .throwOnError();
  return answer?.data ?? [];
}
