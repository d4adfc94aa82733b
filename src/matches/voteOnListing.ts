import {within} from '@/account/within';
import {supabase} from '@/backend/client';
import {ask} from '@/kit/ask';
import {openTab} from '@/kit/openTab';
import {showAlert} from '@/kit/showAlert';
import {type AskedSide, type MatchOperations, ownVote, type Vote} from './matchOperations';

/** By listing: the question that a member is being asked, or the vote that is being sent. */
const underWay = new Map<string, string>();
const ASKING = 'asking';

/** Sends a member's vote, after a word on the pair limit before a first join, and says what went wrong. */
export async function voteOnListing(
  me: string,
  send: MatchOperations['vote'],
  listingId: string,
  vote: Vote,
  side?: AskedSide,
): Promise<void> {
  // The same vote again would take the first one back: a tap too many changes nothing. Another wish goes through.
  const wish = `${vote} ${side}`;
  if ([ASKING, wish].includes(underWay.get(listingId) ?? '')) return;
  if (vote === 'join' && ownVote(me, listingId)?.vote !== 'join') {
    underWay.set(listingId, ASKING);
    const goesOn = await acceptsPairLimit(listingId);
    underWay.delete(listingId);
    if (!goesOn) return;
  }
  underWay.set(listingId, wish);
  const {error} = await send(listingId, vote, side);
  if (underWay.get(listingId) === wish) underWay.delete(listingId);
  if (error) showVoteError(error);
}

/** Asks a member who would meet somebody a fifth time within 30 days; true for everybody else. */
async function acceptsPairLimit(listingId: string): Promise<boolean> {
  const answer = supabase && (await within(5000, supabase.rpc('my_pair_warning', {p_post: listingId})));
  if (!answer?.data?.length) return true;
  const lines = answer.data.map(({full_name, rakip, takim}) => {
    const roles = [...(rakip >= 4 ? ['rakip olarak'] : []), ...(takim >= 4 ? ['takım arkadaşı olarak'] : [])];
    return `• ${full_name ?? 'Oyuncu'}: ${roles.join(' ve ')} 4 maç`;
  });
  return new Promise(resolve => {
    showAlert(
      'Bu maç puansız olabilir',
      `Son 30 günde bu ilandaki şu oyuncularla 4 puanlı maç yaptın:\n${lines.join('\n')}\n\nAynı oyuncuyla rakip ya da takım arkadaşı olarak 30 günde en fazla 4 puanlı maç yapılır. Bu maçta onlarla aynı kortta olursan maç puansız sayılır.`,
      [
        {text: 'Vazgeç', style: 'cancel', onPress: () => resolve(false)},
        {text: 'Yine de katıl', onPress: () => resolve(true)},
      ],
    );
  });
}

function showVoteError(error: string) {
  if (!/profil fotoğrafı/i.test(error)) return showAlert('Oy verilemedi', error);
  ask(
    'Profil fotoğrafı gerekli',
    'Maç ilanlarına katılmak için profil fotoğrafı eklemelisin. Böylece rakiplerin seni kortta tanır ve sahte hesapların önüne geçilir.',
    'Fotoğraf ekle',
    () => openTab('/profile'),
    'default',
  );
}
