import {useEffect, useState} from 'react';
import {supabase} from '@/backend/client';

/** Whether the member is an operator; null until the backend has answered. It only shows the pages: the backend guards what they do. */
export function useIsAdmin(): boolean | null {
  const [isAdmin, setIsAdmin] = useState<boolean | null>(null);
  useEffect(() => {
    let mounted = true;
    async function ask() {
      const answer = await supabase?.rpc('is_admin');
      if (mounted) setIsAdmin(Boolean(answer?.data));
    }
    ask();
    return () => {
      mounted = false;
    };
  }, []);
  return isAdmin;
}
