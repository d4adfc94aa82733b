import {keepPreviousData, useQuery} from '@tanstack/react-query';
import {useEffect} from 'react';
import {supabase} from '@/backend/client';
import type {Outcome} from '@/backend/Outcome';
import {queryClient} from '@/backend/queryClient';
import {type BackendError, refusal} from '@/backend/refusal';
import {toggle} from '@/backend/toggle';
import {useForeground} from '@/backend/useForeground';
import {onAppRefresh} from '@/kit/appRefresh';
import {demoPolls} from './demoPolls';
import type {MatchPoll, PollVoter} from './pollRules';

// The polls with their votes, as the backend keeps them. Without one there is a sample poll, which takes every answer.

const POLLS = ['polls'];
const AGAIN = 'Lütfen tekrar dene.';

export const isSample = (pollId: string) => !supabase || pollId.startsWith('demo');

interface Wanted {
  id?: string;
  city?: string | null;
  district?: string | null;
}

const POLL = `id, owner_id, city, district, format, poll_date, slots, venue, note, closes_at,
  owner:profiles!match_polls_owner_id_fkey(full_name),
  votes:match_poll_votes(slot, user_id, voter:profiles!match_poll_votes_user_id_fkey(full_name, avatar_url)),
  declines:match_poll_declines(user_id, reason, who:profiles!match_poll_declines_user_id_fkey(full_name, avatar_url)),
  likes:match_poll_likes(user_id),
  comments:match_poll_comments(id)` as const;

/** The polls that are still open, the soonest to close first. */
async function fetchPolls({id, city, district}: Wanted, memberId: string | null, signal: AbortSignal) {
  if (!supabase) return demoPolls().filter(poll => !id || poll.id === id);
  const found = id
    ? supabase.from('match_polls').select(POLL).eq('id', id).gt('closes_at', 'now')
    : supabase
        .rpc('open_polls', {p_city: city || undefined, p_district: district || undefined}, {get: true})
        .select(POLL);
  const {data, error} = await found
    .order('created_at', {referencedTable: 'votes'})
    .order('created_at', {referencedTable: 'declines'})
    .abortSignal(signal);
  if (error?.code === '22P02') return []; // a link with no poll's id in it
  if (error) throw error;
  return data.map(
    (row): MatchPoll => ({
      id: row.id,
      ownerId: row.owner_id,
      ownerName: row.owner.full_name || 'Oyuncu',
      city: row.city,
      district: row.district,
      format: row.format,
      date: row.poll_date,
      slots: row.slots,
      venue: row.venue,
      note: row.note,
      closesAt: row.closes_at,
      votes: Object.fromEntries(
        row.slots.map(slot => [
          slot,
          row.votes.filter(vote => vote.slot === slot).map(({user_id, voter}) => personOf(user_id, voter)),
        ]),
      ),
      likeCount: row.likes.length,
      likedByMe: row.likes.some(({user_id}) => user_id === memberId),
      commentCount: row.comments.length,
      declines: row.declines.map(({user_id, reason, who}) => ({...personOf(user_id, who), reason})),
    }),
  );
}

export const personOf = (
  id: string,
  profile: {full_name: string | null; avatar_url: string | null} | null,
): PollVoter => ({
  id,
  name: profile?.full_name || 'Oyuncu',
  avatar: profile?.avatar_url ?? null,
});

const NONE: MatchPoll[] = [];

/** The open polls of a region; without one those of the whole country. */
export function useMatchPolls(city: string | null, district: string | null, memberId: string | null) {
  const {data = NONE, refetch} = useQuery({
    queryKey: [...POLLS, 'in', city, district, memberId],
    queryFn: ({signal}) => fetchPolls({city, district}, memberId, signal),
    placeholderData: keepPreviousData,
  });
  useForeground(refetch);
  useEffect(() => onAppRefresh(refetch), [refetch]);
  return {polls: data, reload: refetch};
}

/** One poll: undefined until it is read, null when it has closed or was deleted. */
export function useMatchPoll(id: string, memberId: string | null) {
  const {data, isError, refetch} = useQuery({
    queryKey: [...POLLS, 'one', id, memberId],
    queryFn: ({signal}) => fetchPolls({id}, memberId, signal),
    // One that closes while a member looks at it stays on the screen.
    refetchOnMount: 'always',
    refetchOnReconnect: false,
  });
  return {poll: data && (data[0] ?? null), failed: isError, reload: refetch};
}

/** Changes a poll wherever it is shown. */
export const changePoll = (id: string, change: (poll: MatchPoll) => MatchPoll) =>
  queryClient.setQueriesData<MatchPoll[]>({queryKey: POLLS}, polls => polls && inPolls(polls, id, change));

const inPolls = (polls: MatchPoll[], id: string, change: (poll: MatchPoll) => MatchPoll) =>
  polls.map(poll => (poll.id === id ? change(poll) : poll));

export const sentence = (error: BackendError | null) => ({error: error && refusal(error, AGAIN)});

export interface MatchPollInput {
  city: string;
  district: string;
  format: string;
  date: string;
  slots: string[];
  venue: string | null;
  note: string | null;
  hours: number | null;
}

export async function createMatchPoll(input: MatchPollInput): Promise<{id: string | null; error: string | null}> {
  if (!supabase) return {id: 'demo-poll', error: null};
  const {data, error} = await supabase.rpc('create_match_poll', {
    p_city: input.city,
    p_district: input.district,
    p_format: input.format,
    p_date: input.date,
    p_slots: input.slots,
    p_venue: input.venue ?? undefined,
    p_note: input.note ?? undefined,
    p_hours: input.hours ?? undefined,
  });
  if (error) return {id: null, error: refusal(error, AGAIN, {missing: 'Maç anketi henüz sunucuda kurulu değil.'})};
  queryClient.invalidateQueries({queryKey: POLLS});
  return {id: data, error: null};
}

/** What a member says to a poll: which hours suit, or why none does. */
interface PollAnswer {
  slots: string[];
  reason: string | null;
}

export const answerOf = ({slots, votes, declines}: MatchPoll, memberId: string): PollAnswer => ({
  slots: slots.filter(slot => votes[slot]?.some(({id}) => id === memberId)),
  reason: declines.find(({id}) => id === memberId)?.reason ?? null,
});

function withAnswer(poll: MatchPoll, me: PollVoter, {slots, reason}: PollAnswer): MatchPoll {
  const others = <Person extends PollVoter>(people: Person[] = []) => people.filter(({id}) => id !== me.id);
  const votes = poll.slots.map(slot => {
    const voters = others(poll.votes[slot]);
    return [slot, slots.includes(slot) ? [...voters, me] : voters];
  });
  const declines = others(poll.declines);
  return {
    ...poll,
    votes: Object.fromEntries(votes),
    declines: reason === null ? declines : [...declines, {...me, reason}],
  };
}

async function sendAnswer(pollId: string, {slots, reason}: PollAnswer): Promise<{error: BackendError | null}> {
  if (!supabase || isSample(pollId)) return {error: null};
  if (reason !== null) return supabase.rpc('decline_match_poll', {p_poll: pollId, p_reason: reason});
  const voted = await supabase.rpc('vote_match_poll', {p_poll: pollId, p_slots: slots});
  // Votes end a decline by themselves.
  return voted.error || slots.length ? voted : supabase.rpc('decline_match_poll', {p_poll: pollId, p_reason: ''});
}

const answerPoll = async (poll: MatchPoll, me: PollVoter, to: PollAnswer) =>
  sentence(
    await toggle<MatchPoll[], PollAnswer>({
      thing: `poll answer ${poll.id}`,
      queryKey: POLLS,
      from: answerOf(poll, me.id),
      to,
      withValue: (polls, answer) => inPolls(polls, poll.id, shown => withAnswer(shown, me, answer)),
      write: answer => sendAnswer(poll.id, answer),
    }),
  );

/** The slots are the member's whole choice; whoever votes no longer declines. */
export const voteMatchPoll = (poll: MatchPoll, me: PollVoter, slots: string[]): Outcome =>
  answerPoll(poll, me, {slots, reason: slots.length ? null : answerOf(poll, me.id).reason});

/** Whoever declines takes back their votes; without a reason they take back the decline. */
export const declineMatchPoll = (poll: MatchPoll, me: PollVoter, reason: string | null): Outcome =>
  answerPoll(poll, me, {slots: reason === null ? answerOf(poll, me.id).slots : [], reason});

export const togglePollLike = async (poll: MatchPoll): Outcome =>
  sentence(
    await toggle<MatchPoll[], boolean>({
      thing: `poll like ${poll.id}`,
      queryKey: POLLS,
      from: poll.likedByMe,
      to: !poll.likedByMe,
      withValue: (polls, liked) =>
        inPolls(polls, poll.id, shown => ({
          ...shown,
          likedByMe: liked,
          likeCount: shown.likeCount + Number(liked) - Number(shown.likedByMe),
        })),
      write: async () =>
        !supabase || isSample(poll.id) ? {error: null} : supabase.rpc('toggle_poll_like', {p_poll: poll.id}),
    }),
  );

export async function deleteMatchPoll(pollId: string): Outcome {
  if (!supabase || isSample(pollId)) return {error: null};
  const {error} = await supabase.rpc('delete_match_poll', {p_poll: pollId});
  if (!error) queryClient.invalidateQueries({queryKey: [...POLLS, 'in']});
  return sentence(error);
}
