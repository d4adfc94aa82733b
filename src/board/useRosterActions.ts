import {useState} from 'react';
import type {Outcome} from '@/backend/Outcome';
import {serverNow} from '@/backend/serverTime';
import {ask} from '@/kit/ask';
import {showAlert} from '@/kit/showAlert';
import {DAY_MS} from '@/matches/leagueSeason';
import {useMatches} from '@/matches/MatchesProvider';
import type {Side} from '@/matches/matchRecords';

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

/** What an operator or a manager does with a roster, one thing at a time. */
export function useRosterActions({postId, ownerId, manages, settledFor}: Listing) {
  const {isLive, addPlayer, removePlayer, handOver, replacePlayer} = useMatches(state => state.server);
  const by = manages ? 'manager' : 'admin';
  /** What is under way: "add-", "rm-" or "rep-" and the member's id. */
  const [busy, setBusy] = useState<string | null>(null);

  /** Whatever follows finds the changed roster. */
  async function run<Data>(key: string, change: () => Outcome<Data>, done?: (answer?: Data | null) => void) {
    if (!isLive) return;
    setBusy(key);
    const {error, data} = await change();
    setBusy(null);
    if (error) showAlert('Yapılamadı', error);
    else done?.(data);
  }

  const add = ({id}: Member, side: Side, done: () => void) =>
    run(`add-${id}-${side}`, () => addPlayer(postId, id, side, by), done);

  function askToRemove({id, name}: Member) {
    const remove = () =>
      run(
        `rm-${id}`,
        () => removePlayer(postId, id, by),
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
      run(`rep-${id}`, () => (manages ? handOver(postId, id) : replacePlayer(postId, ownerId ?? '', id)), done);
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
