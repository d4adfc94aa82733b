import {profileKey} from '@/account/profile';
import {supabase} from '@/backend/client';
import type {Outcome} from '@/backend/Outcome';
import {queryClient} from '@/backend/queryClient';
import {type BackendError, isMissing, NOT_ALLOWED, refusal} from '@/backend/refusal';
import type {Database} from '@/backend/schema';
import {serverNow} from '@/backend/serverTime';
import {toggle} from '@/backend/toggle';
import {refreshListings} from './freshListings';
import {isPairFormat} from './listingRules';
import type {MatchPost, MatchVote} from './matchRecords';
import {everybodysKey, type MatchLists, matchesKey, reloadMatches} from './serverMatches';

type Tables = Database['public']['Tables'];
type NewRow = Tables['match_posts']['Insert'];
type NewResult = Tables['match_results']['Insert'];

/** What a member decides when opening a listing. */
export type NewListing = Pick<
  NewRow,
  'format' | 'city' | 'district' | 'venue' | 'match_date' | 'match_time' | 'court_booked' | 'court_fee' | 'pick_mode'
> &
  Pick<NewRow, 'confirm_hours' | 'active_days' | 'expires_at' | 'friendly' | 'poll_id'>;

/** A score as one of the players typed it. */
export interface ResultReport {
  postId: string;
  format: string;
  opponentId: string;
  opponent2Id: string | null;
  partnerId: string | null;
  iWon: boolean;
  /** The reporter's games first. */
  score: string;
}

export type Vote = MatchVote['vote'];
/** Either side will do for "any". */
export type AskedSide = 'A' | 'B' | 'any';

/** When a write answers, the lists have been loaded again. */
export interface MatchOperations {
  refresh(): Promise<void>;
  createPost(listing: NewListing): Outcome;
  cancelPost(id: string): Outcome;
  setCourtBooked(id: string, booked: boolean): Outcome;
  setCourtFee(id: string, fee: MatchPost['court_fee']): Outcome;
  setSelected(id: string, memberIds: string[]): Outcome;
  confirmRoster(id: string): Outcome;
  /** The same vote again takes it back; a join for another side moves the member there. It shows at once. */
  vote(postId: string, vote: Vote, side?: AskedSide): Outcome;
  reportResult(report: ResultReport): Outcome;
  withdrawResult(id: string): Outcome;
  confirmResult(id: string): Outcome;
  disputeResult(id: string): Outcome;
}

interface Answer {
  data: unknown;
  error: BackendError | null;
}

/** Whether a write failed only because the backend does not know one of these columns yet. */
function lacksColumn({error}: Answer, columns: RegExp): boolean {
  return error !== null && isMissing(error) && columns.test(error.message);
}

const SIGN_IN = 'Bunun için giriş yapmalısın.';

/** The member's vote as the app shows it. The board may hold a listing that the member's own lists don't. */
export function ownVote(me: string, postId: string): MatchVote | undefined {
  const shown = [matchesKey(me), everybodysKey(me)]
    .map(key => queryClient.getQueryData<MatchLists>(key))
    .find(lists => lists?.posts.some(({id}) => id === postId));
  return shown?.votes.find(({post_id, voter_id}) => post_id === postId && voter_id === me);
}

function withOwnVote(lists: MatchLists, me: string, postId: string, vote: MatchVote | null): MatchLists {
  const others = lists.votes.filter(({post_id, voter_id}) => post_id !== postId || voter_id !== me);
  return {...lists, votes: vote ? [...others, vote] : others};
}

export function matchOperations(me: string | null): MatchOperations {
  type Backend = NonNullable<typeof supabase>;

  async function run(sentence: string, write: (backend: Backend, me: string) => PromiseLike<Answer>): Outcome {
    if (!supabase || !me) return {error: SIGN_IN};
    const {data, error} = await write(supabase, me);
    await reloadMatches(me);
    const refused = error ?? (Array.isArray(data) && !data.length ? NOT_ALLOWED : null);
    return {error: refused && refusal(refused, sentence, {duplicate: 'Bu maç için zaten bir sonuç girilmiş.'})};
  }

  const change = (sentence: string, id: string, columns: Tables['match_posts']['Update']) =>
    run(sentence, backend => backend.from('match_posts').update(columns).eq('id', id).select('id'));

  return {
    refresh: () => reloadMatches(me),

    createPost: listing =>
      run('İlan oluşturulamadı.', async (backend, me) => {
        const {court_fee, pick_mode, confirm_hours, ...basics} = {...listing, owner_id: me};
        const answer = await backend.from('match_posts').insert({...basics, court_fee, pick_mode, confirm_hours});
        return lacksColumn(answer, /court_fee|pick_mode|confirm_/)
          ? backend.from('match_posts').insert(basics)
          : answer;
      }),
    cancelPost: id => change('İlan iptal edilemedi.', id, {status: 'cancelled'}),
    setCourtBooked: (id, booked) => change('Kort bilgisi güncellenemedi.', id, {court_booked: booked}),
    setCourtFee: (id, fee) => change('Kort ücreti güncellenemedi.', id, {court_fee: fee}),
    setSelected: (id, memberIds) => change('Kadro kaydedilemedi.', id, {selected_ids: memberIds}),
    confirmRoster: id => run('Kadro onaylanamadı.', backend => backend.rpc('confirm_roster', {p_post: id})),

    async vote(postId, vote, side) {
      const backend = supabase;
      if (!backend || !me) return {error: SIGN_IN};
      const current = ownVote(me, postId);
      const askedSide = side === 'any' || side === undefined ? null : side;
      const takesBack = current?.vote === vote && (side === undefined || current.side === askedSide);
      const wish = {post_id: postId, voter_id: me, vote, side: vote === 'join' ? askedSide : null};
      // Who only changes sides keeps their turn.
      const created_at = current?.vote === vote ? current.created_at : new Date(serverNow()).toISOString();
      const voter = (queryClient.getQueryData(profileKey(me)) ?? null) as MatchVote['voter'];
      const error = await toggle<MatchLists, MatchVote | null>({
        thing: `vote ${postId}`,
        queryKey: matchesKey(me),
        from: current ?? null,
        to: takesBack ? null : {...wish, created_at, voter},
        withValue: (lists, value) => withOwnVote(lists, me, postId, value),
        async write(value) {
          if (!value) return backend.from('match_votes').delete().eq('post_id', postId).eq('voter_id', me);
          const row = {post_id: postId, voter_id: me, vote: value.vote};
          const answer = await backend.from('match_votes').upsert({...row, side: value.side});
          return lacksColumn(answer, /side/) ? backend.from('match_votes').upsert(row) : answer;
        },
      });
      await refreshListings(me, [postId]); // it may have settled the roster
      return {error: error && refusal(error, takesBack ? 'Oy geri alınamadı.' : 'Oy verilemedi.')};
    },

    reportResult: ({postId, format, opponentId, opponent2Id, partnerId, iWon, score}) =>
      run('Sonuç kaydedilemedi.', (backend, me) => {
        const pair = isPairFormat(format);
        const row: Omit<NewResult, 'played_at'> = {
          post_id: postId,
          reporter_id: me,
          opponent_id: opponentId,
          format: pair ? 'Çiftler' : 'Tekler',
          partner_id: pair ? partnerId : null,
          opponent2_id: pair ? opponent2Id : null,
          winner_id: iWon ? me : opponentId,
          score: score.trim() || null,
        };
        return backend.from('match_results').insert(row as NewResult); // the backend knows when the match was played
      }),
    withdrawResult: id =>
      run('Sonuç geri çekilemedi.', backend => backend.from('match_results').delete().eq('id', id).select('id')),
    confirmResult: id => run('Sonuç onaylanamadı.', backend => backend.rpc('confirm_match_result', {result_id: id})),
    disputeResult: id => run('İtiraz kaydedilemedi.', backend => backend.rpc('dispute_match_result', {result_id: id})),
  };
}
