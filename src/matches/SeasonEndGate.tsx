import {useEffect, useState} from 'react';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {SeasonCelebration, type SeasonResult} from './SeasonCelebration';

interface Shown {
  result: SeasonResult;
  badges: string[];
}

/** Shows a member once how they finished the latest season. */
export function SeasonEndGate() {
  const memberId = useMemberId();
  const [shown, setShown] = useState<Shown | null>(null);

  useEffect(() => {
    if (!memberId) return;
    let current = true;
    loadUnseen(memberId).then(unseen => {
      if (current) setShown(unseen);
    });
    return () => {
      current = false;
      setShown(null);
    };
  }, [memberId]);

  if (!shown) return null;
  const close = () => {
    setShown(null);
    supabase?.rpc('mark_season_seen', {p_season: shown.result.season}).then();
  };
  return <SeasonCelebration {...shown} onClose={close} />;
}

/** The newest season result that the member has not seen, with all the season badges they hold. */
async function loadUnseen(memberId: string): Promise<Shown | null> {
  if (!supabase) return null;
  const {data: result} = await supabase
    .from('season_results')
    .select('*')
    .eq('user_id', memberId)
    .is('seen_at', null)
    .order('season', {ascending: false})
    .limit(1)
    .maybeSingle();
  if (!result) return null;
  const held = await supabase.from('user_badges').select('badge').eq('user_id', memberId).like('badge', 'sezon%');
  return {result, badges: (held.data ?? []).map(({badge}) => badge)};
}
