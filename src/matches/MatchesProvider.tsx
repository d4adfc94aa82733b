import {createContext, type PropsWithChildren, useEffect, useMemo} from 'react';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import {showAlert} from '@/kit/showAlert';
import {type StateStore, useStateStore, useStore} from '@/kit/stateStore';
import type {DeviceData} from './deviceData';
import {type ListingDraft, type MatchItem, ownMatches} from './matchItems';
import type {AskedSide, Vote} from './matchOperations';
import {calculateMatchPointChange, START_POINTS} from './projectElo';
import {type OwnData, useOwnData} from './useOwnData';
import {type ServerMatches, useServerMatches} from './useServerMatches';
import {voteOnListing} from './voteOnListing';
import {talliesOf, type VoteTallies, withOwnVote} from './voteTallies';

export interface MatchOutcome {
  opponentPoints: number;
  teammatePoints?: number;
  won: boolean;
}

export interface MatchesState extends OwnData {
  /** The member's own open listings and their results that count. */
  matches: MatchItem[];
  /** Tells whether it has been opened. A failure shows as an alert, as with `voteOnMatch`. */
  addMatch(form: ListingDraft): Promise<boolean>;
  /** By the listing's id. */
  matchPolls: VoteTallies;
  voteOnMatch(listingId: string, vote: Vote, side?: AskedSide): void;
  server: ServerMatches;
  /** Scores a listing that lives on this device only, and answers what it did to the points. */
  recordMatchResult(listingId: string, outcome: MatchOutcome): number;
}

const Matches = createContext<StateStore<MatchesState> | null>(null);

/** The member's match life: over the backend, or on the device for whoever uses the app without signing in. */
export function MatchesProvider({children}: PropsWithChildren) {
  const {refreshProfile} = useAuth();
  const memberId = useMemberId();
  const server = useServerMatches(memberId);
  const {own, data, change} = useOwnData(memberId);

  // The backend moves the points; the profile brings them.
  const outcomes = server.results.map(({id, status}) => `${id} ${status}`).join();
  useEffect(() => {
    if (outcomes) refreshProfile();
  }, [outcomes, refreshProfile]);

  const {posts, votes, results} = server;
  const {playerName: name, currentPlayerAvatarUri: avatarUri} = own;
  const matches = useMemo(
    () => (memberId ? ownMatches({id: memberId, name, avatarUri}, posts, results) : data.matches),
    [memberId, name, avatarUri, posts, results, data.matches],
  );
  const matchPolls = useMemo(() => (memberId ? talliesOf(votes, memberId) : data.votes), [votes, memberId, data.votes]);

  const state = useMemo<MatchesState>(
    () => ({
      ...own,
      matches,
      matchPolls,
      server,
      async addMatch(form) {
        if (memberId) return openListing(form, own, server);
        const added = {...form, id: String(Date.now()), ownerName: name, ownerAvatarUri: avatarUri};
        change(known => ({...known, matches: [added, ...known.matches]}));
        return true;
      },
      voteOnMatch(listingId, vote, side) {
        if (memberId) voteOnListing(memberId, server.vote, listingId, vote, side);
        else change(known => ({...known, votes: withOwnVote(known.votes, listingId, vote, {name, avatarUri})}));
      },
      recordMatchResult(listingId, outcome) {
        const scored = withOutcome(data, listingId, own.playerPoints ?? START_POINTS, outcome);
        if (!scored) return 0;
        change(() => scored.data);
        return scored.change;
      },
    }),
    [own, matches, matchPolls, server, memberId, name, avatarUri, data, change],
  );
  return <Matches value={useStateStore(state)}>{children}</Matches>;
}

export function useMatches<Part = MatchesState>(select?: (state: MatchesState) => Part): Part {
  return useStore(Matches, 'useMatches must be used inside MatchesProvider', select);
}

async function openListing(form: ListingDraft, {activePlayerRegion}: OwnData, server: ServerMatches) {
  const [district, city] = form.region.split(',').map(part => part.trim());
  const {error} = await server.createPost({
    format: form.format,
    city: city || activePlayerRegion?.city || '',
    district: district || activePlayerRegion?.district || '',
    venue: form.venue,
    match_date: form.date,
    match_time: form.time,
    court_booked: form.courtBooked,
    court_fee: form.courtFee ?? 'split',
    pick_mode: form.pickMode ?? 'first',
    confirm_hours: form.confirmHours,
    active_days: form.activeDays,
    expires_at: form.expiresAt,
    ...(form.friendly && {friendly: true}),
    ...(form.pollId && {poll_id: form.pollId}),
  });
  if (error) showAlert('İlan oluşturulamadı', error);
  return error === null;
}

/** Null for a listing that is not here or has its score. */
function withOutcome(data: DeviceData, listingId: string, points: number, outcome: MatchOutcome) {
  if (!data.matches.some(({id, completed}) => id === listingId && !completed)) return null;
  const change = calculateMatchPointChange({playerPoints: points, ...outcome});
  const scored = {
    completed: true,
    completedAt: new Date().toISOString(),
    pointsChange: change,
    resultWon: outcome.won,
  };
  const matches = data.matches.map(match => (match.id === listingId ? {...match, ...scored} : match));
  return {change, data: {...data, matches, points: Math.max(0, points + change)}};
}
