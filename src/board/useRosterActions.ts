import {useState} from 'react';
import {supabase} from '@/backend/client';
import {type BackendError, refusal} from '@/backend/refusal';
import {serverNow} from '@/backend/serverTime';
import {ask} from '@/kit/ask';
import {showAlert} from '@/kit/showAlert';
import {DAY_MS} from '@/matches/leagueSeason';
import {useMatches} from '@/matches/MatchesProvider';

interface Listing {
  postId: string;
  ownerId: string | null;
  /** The listing's manager acts, and no operator. */
  manages: boolean;
  /** When the match begins, once its roster is settled. */
  settledFor: number | null;
}
interface Member {
  id: string;
  name: string | null;
}
type Backend = NonNullable<typeof supabase>;
type Answer = PromiseLike<{data: unknown; error: BackendError | null}>;

/** What an operator or a manager does with a roster, one thing at a time. */
export function useRosterActions({postId, ownerId, manages, settledFor}: Listing) {
  const refresh = useMatches(state => state.server.refresh);
  /** What is under way: "add-", "rm-" or "rep-" and the member's id. */
  const [busy, setBusy] = useState<string | null>(null);

  /** Whatever follows finds the changed roster. */
  async function run(key: string, write: (backend: Backend) => Answer, done?: (answer: unknown) => void) {
    if (!supabase) return;
    setBusy(key);
    const {data, error} = await write(supabase);
    setBusy(null);
    if (error) return showAlert('Yapılamadı', refusal(error, 'Kadro değiştirilemedi.'));
    await refresh();
    done?.(data);
  }

  const add = ({id}: Member, side: 'A' | 'B', done: () => void) =>
    run(
      `add-${id}-${side}`,
      backend =>
        backend.rpc(manages ? 'manager_add_player' : 'admin_roster_add', {p_post: postId, p_user: id, p_side: side}),
      done,
    );

  function askToRemove({id, name}: Member) {
    const remove = () =>
      run(
        `rm-${id}`,
        backend => backend.rpc(manages ? 'manager_remove_player' : 'admin_roster_remove', {p_post: postId, p_user: id}),
        answer =>
          answer === 'requested' &&
          showAlert(
            'Onaya gönderildi',
            `${name} onaylarsa maçtan çıkar, sana bildirim gelir. Sonra boş yere yeni oyuncu ekleyebilirsin.`,
          ),
      );
    ask(
      'Oyuncuyu çıkar',
      manages
        ? `${name} maçtan çıkarılsın mı? Kadro kesinleştiyse oyuncunun onayına gider; onaylarsa çıkar.`
        : `${name} maçtan çıkarılsın mı? Oyuncuya bildirim gider.`,
      'Çıkar',
      remove,
    );
  }

  function askToReplace({id, name}: Member, done: () => void) {
    const replace = () =>
      run(
        `rep-${id}`,
        backend =>
          manages
            ? backend.rpc('manager_hand_over', {p_post: postId, p_user: id})
            : backend.rpc('admin_replace_player', {p_post: postId, p_old: ownerId ?? '', p_new: id}),
        done,
      );
    // On the last day leaving has a price, and the manager goes on owing it until the substitute plays.
    const late = settledFor !== null && settledFor - serverNow() < DAY_MS;
    const answers = late ? ' Maça 24 saatten az kaldı: ayrılırsa ya da gelmezse cezası sana yazılır.' : '';
    ask(
      manages ? 'Yerime oyuncu koy' : 'Oyuncuyu değiştir',
      manages
        ? `${name} senin yerine oynasın mı? Sen maçta oynamazsın ama ilanı yönetmeye devam edersin. Oyuncuya bildirim gider.${answers}`
        : `${name} kort sahibinin yerine geçsin mi? İkisine de bildirim gider.`,
      'Evet',
      replace,
      'default',
    );
  }

  return {busy, add, askToRemove, askToReplace};
}
