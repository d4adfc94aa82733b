import {profileKey} from '@/account/profile';
import {supabase} from '@/backend/client';
import type {Outcome} from '@/backend/Outcome';
import {queryClient} from '@/backend/queryClient';
import {type BackendError, isMissing, NOT_ALLOWED, refusal} from '@/backend/refusal';
import {addedOnce, repeated, underSendKey} from '@/backend/repeated';
import type {Database} from '@/backend/schema';
import {serverStamp} from '@/backend/serverTime';
import {toggle} from '@/backend/toggle';
import {refreshListings} from './freshListings';
import {isPairFormat} from './listingRules';
import type {MatchPost, MatchVote, Side} from './matchRecords';
import {everybodysKey, type MatchLists, matchesKey, reloadMatches} from './serverMatches';

type Backend = NonNullable<typeof supabase>;
type Tables = Database['public']['Tables'];
type Procedures = Database['public']['Functions'];
type Listing = Tables['match_posts']['Insert'];
type NewResult = Tables['match_results']['Insert'];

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
export type AskedSide = Side | 'any';
/** A listing's manager has other rights to its roster than an operator. */
export type RosterEditor = 'manager' | 'admin';

interface Answer<Data = unknown> {
  data: Data | null;
  error: BackendError | null;
}
type Write<Data> = (backend: Backend, me: string) => PromiseLike<Answer<Data>>;

/** Whether a write failed only because the backend does not know one of these columns yet. */
function lacksColumn({error}: Answer, columns: RegExp): boolean {
  return error !== null && isMissing(error) && columns.test(error.message);
}

const SIGN_IN = 'Bunun için giriş yapmalısın.';

/** The lists whose votes count for a listing: the member's own, or the board's where those don't hold it. */
function countingKey(me: string, postId: string) {
  const holds = (key: unknown[]) =>
    queryClient.getQueryData<MatchLists>(key)?.posts.some(({id}) => id === postId) ?? false;
  return [matchesKey(me), everybodysKey(me)].find(holds) ?? matchesKey(me);
}

/** The member's vote as the app shows it. */
export const ownVote = (me: string, postId: string): MatchVote | undefined =>
  queryClient
    .getQueryData<MatchLists>(countingKey(me, postId))
    ?.votes.find(({post_id, voter_id}) => post_id === postId && voter_id === me);

function withOwnVote(lists: MatchLists, me: string, postId: string, vote: MatchVote | null): MatchLists {
  const others = lists.votes.filter(({post_id, voter_id}) => post_id !== postId || voter_id !== me);
  return {...lists, votes: vote ? [...others, vote] : others};
}

export type MatchOperations = ReturnType<typeof matchOperations>;

/** Everything that a member does to a match. */
export function matchOperations(me: string | null) {
  async function send<Data>(sentence: string, write: Write<Data>, missing?: string): Outcome<Data> {
    if (!supabase || !me) return {error: SIGN_IN};
    const {data, error} = await write(supabase, me);
    const refused = error ?? (Array.isArray(data) && !data.length ? NOT_ALLOWED : null);
    if (!refused) return {error: null, data};
    return {error: refusal(refused, sentence, {missing, duplicate: 'Bu maç için zaten bir sonuç girilmiş.'})};
  }

  /** Answers when the lists have what it changed. After a refusal they load what they had missed. */
  async function run<Data>(...request: Parameters<typeof send<Data>>): Outcome<Data> {
    const outcome = await send(...request);
    const reloaded = reloadMatches(me);
    if (!outcome.error) await reloaded;
    return outcome;
  }

  /** Answers at once: the member reads what came of it while the lists are loaded. */
  async function tell<Data>(write: Write<Data>): Outcome<Data> {
    const outcome = await send('İşlem tamamlanamadı.', write);
    if (!outcome.error) reloadMatches(me);
    return outcome;
  }

  const change = (sentence: string, id: string, columns: Tables['match_posts']['Update']) =>
    run(sentence, backend => backend.from('match_posts').update(columns).eq('id', id).select('id'));
  const changeRoster = <Data>(write: Write<Data>) => run('Kadro değiştirilemedi.', write);

  return {
    refresh: () => reloadMatches(me),

    // A listing, by its owner

    createPost: (listing: Omit<Listing, 'owner_id'>) =>
      run('İlan oluşturulamadı.', (backend, me) =>
        underSendKey({...listing, owner_id: me}, send_key => {
          const {court_fee, pick_mode, confirm_hours, ...basics} = {...listing, owner_id: me, send_key};
          const listings = () => backend.from('match_posts');
          return addedOnce<object>(
            async () => {
              const answer = await listings().insert({...basics, court_fee, pick_mode, confirm_hours});
              return lacksColumn(answer, /court_fee|pick_mode|confirm_/) ? listings().insert(basics) : answer;
            },
            () => listings().select('id').match({owner_id: me, send_key}).neq('status', 'cancelled').maybeSingle(),
          );
        }),
      ),
    updatePost: (id: string, changes: Omit<Procedures['owner_update_post']['Args'], 'p_post'>) =>
      run(
        'İlan değiştirilemedi.',
        backend => backend.rpc('owner_update_post', {p_post: id, ...changes}),
        'İlan düzenleme henüz sunucuda kurulu değil (SQL bölümünü çalıştırın).',
      ),
    cancelPost: (id: string) => change('İlan iptal edilemedi.', id, {status: 'cancelled'}),
    setCourtBooked: (id: string, booked: boolean) => change('Kort bilgisi güncellenemedi.', id, {court_booked: booked}),
    setCourtFee: (id: string, fee: MatchPost['court_fee']) =>
      change('Kort ücreti güncellenemedi.', id, {court_fee: fee}),

    // Who plays

    /** The same vote again takes it back; a join for another side moves the member there. It shows at once. */
    async vote(postId: string, vote: Vote, side?: AskedSide): Outcome {
      const backend = supabase;
      if (!backend || !me) return {error: SIGN_IN};
      const current = ownVote(me, postId);
      const askedSide = side === 'any' || side === undefined ? null : side;
      const takesBack = current?.vote === vote && (side === undefined || current.side === askedSide);
      const wish = {post_id: postId, voter_id: me, vote, side: vote === 'join' ? askedSide : null};
      // Who only changes sides keeps their turn.
      const created_at = current?.vote === vote ? current.created_at : serverStamp();
      const voter = (queryClient.getQueryData(profileKey(me)) ?? null) as MatchVote['voter'];
      const error = await toggle<MatchLists, MatchVote | null>({
        thing: `vote ${postId}`,
        queryKey: countingKey(me, postId),
        exact: true,
        from: current ?? null,
        to: takesBack ? null : {...wish, created_at, voter},
        withValue: (lists, value) => withOwnVote(lists, me, postId, value),
        async write(value) {
          const votes = () => backend.from('match_votes');
          if (!value) return repeated(() => votes().delete().eq('post_id', postId).eq('voter_id', me));
          const row = {post_id: postId, voter_id: me, vote: value.vote};
          // Who joined for either side has one as soon as the roster is settled.
          const stored = value.side ? {...row, side: value.side} : row;
          return addedOnce<object>(
            async () => {
              const answer = await votes().upsert({...row, side: value.side});
              return lacksColumn(answer, /side/) ? votes().upsert(row) : answer;
            },
            () => votes().select('vote').match(stored).maybeSingle(),
          );
        },
      });
      const refreshed = refreshListings(me, [postId]);
      if (!error) await refreshed; // it may have settled the roster
      return {error: error && refusal(error, takesBack ? 'Oy geri alınamadı.' : 'Oy verilemedi.')};
    },
    setSelected: (id: string, memberIds: string[]) => change('Kadro kaydedilemedi.', id, {selected_ids: memberIds}),
    confirmRoster: (id: string) => run('Kadro onaylanamadı.', backend => backend.rpc('confirm_roster', {p_post: id})),
    /** The lists stay as they are, since the board moves this match as soon as it knows: whoever celebrates calls `refresh`. */
    confirmLineup: (
      id: string,
      teamA: string[],
      teamB: string[],
      {random, ownerPlays}: {random: boolean; ownerPlays: boolean},
    ) =>
      send(
        'Kadro onaylanamadı.',
        backend =>
          backend.rpc('confirm_lineup', {
            p_post: id,
            p_team_a: teamA,
            p_team_b: teamB,
            p_random: random,
            ...(!ownerPlays && {p_owner_plays: false}),
          }),
        'Bu özellik henüz sunucuda kurulu değil (SQL bölümünü çalıştırın).',
      ),
    addPlayer: (id: string, member: string, side: Side, by: RosterEditor) =>
      changeRoster(backend =>
        backend.rpc(by === 'manager' ? 'manager_add_player' : 'admin_roster_add', {
          p_post: id,
          p_user: member,
          p_side: side,
        }),
      ),
    /** "requested" when the player has to agree first. */
    removePlayer: (id: string, member: string, by: RosterEditor) =>
      changeRoster<string | undefined>(backend =>
        backend.rpc(by === 'manager' ? 'manager_remove_player' : 'admin_roster_remove', {p_post: id, p_user: member}),
      ),
    /** Somebody else plays in the manager's own place. */
    handOver: (id: string, member: string) =>
      changeRoster(backend => backend.rpc('manager_hand_over', {p_post: id, p_user: member})),
    replacePlayer: (id: string, old: string, member: string) =>
      changeRoster(backend => backend.rpc('admin_replace_player', {p_post: id, p_old: old, p_new: member})),
    answerRosterRequest: (id: string, accept: boolean) =>
      run('Yanıtın gönderilemedi.', backend => backend.rpc('respond_roster_change', {p_request: id, p_accept: accept})),
    /** Whether leaving a settled match would cost the member points now. */
    leavingCosts: (id: string) => send('İşlem tamamlanamadı.', backend => backend.rpc('leaving_costs', {p_post: id})),
    /** Answers whether it had a price. */
    leave: (id: string) => tell(backend => backend.rpc('leave_confirmed_match', {p_post: id})),

    // What became of it

    /** Answers the names of those who have to agree before it counts. */
    submitResult: (id: string, winner: string, score: string) =>
      tell(backend => backend.rpc('submit_match_result', {p_post: id, p_winner: winner, p_score: score})),
    objectResult: (id: string, reason: string) =>
      tell(backend => backend.rpc('object_match_result', {result_id: id, reason})),
    markNotPlayed: (id: string, reason: string) =>
      tell(backend => backend.rpc('mark_match_not_played', {p_post: id, reason})),
    reportNoShow: (id: string, absentIds: string[]) =>
      tell(backend => backend.rpc('report_no_show', {p_post: id, p_absent: absentIds})),
    objectNoShow: (id: string, reason: string) =>
      tell(backend => backend.rpc('object_no_show', {p_post: id, p_reason: reason})),

    reportResult: ({postId, format, opponentId, opponent2Id, partnerId, iWon, score}: ResultReport) =>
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
    withdrawResult: (id: string) =>
      run('Sonuç geri çekilemedi.', backend => backend.from('match_results').delete().eq('id', id).select('id')),
    confirmResult: (id: string) =>
      run('Sonuç onaylanamadı.', backend => backend.rpc('confirm_match_result', {result_id: id})),
    disputeResult: (id: string) =>
      run('İtiraz kaydedilemedi.', backend => backend.rpc('dispute_match_result', {result_id: id})),
  };
}
