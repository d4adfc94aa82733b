import type {Database} from '@/backend/schema';

type Tables = Database['public']['Tables'];

/** Any member's whole row. */
export type MemberRow = Tables['profiles']['Row'];

/** What comes of a member joined to matches. */
export type MatchPerson = Pick<
  MemberRow,
  'id' | 'full_name' | 'username' | 'avatar_url' | 'points' | 'city' | 'district'
>;
const PERSON = 'id, full_name, username, avatar_url, points, city, district';

export type MatchFormat = Tables['match_posts']['Row']['format'];
export type Side = 'A' | 'B';

/** A listing. Its owner plays on side A. */
export type MatchPost = Tables['match_posts']['Row'] & {owner: MatchPerson};

/** A member who joins or passes on a listing. */
export type MatchVote = Tables['match_votes']['Row'] & {voter: MatchPerson};

/** A score. Side A are the reporter and the partner, side B the two opponents. */
export type MatchResult = Omit<Tables['match_results']['Row'], 'changes'> & {
  /** What each player's points moved by. */
  changes: Record<string, number> | null;
  reporter: MatchPerson | null;
  partner: MatchPerson | null;
  opponent: MatchPerson | null;
  opponent2: MatchPerson | null;
  post: Pick<MatchPost, 'venue' | 'match_date' | 'match_time' | 'format'> | null;
};

export const POST_COLUMNS = `*, owner:profiles!match_posts_owner_id_fkey(${PERSON})` as const;
export const VOTE_COLUMNS = `*, voter:profiles!match_votes_voter_id_fkey(${PERSON})` as const;
export const RESULT_COLUMNS =
  `*, reporter:profiles!match_results_reporter_id_fkey(${PERSON}), opponent:profiles!match_results_opponent_id_fkey(${PERSON}), partner:profiles!match_results_partner_id_fkey(${PERSON}), opponent2:profiles!match_results_opponent2_id_fkey(${PERSON}), post:match_posts!match_results_post_id_fkey(venue, match_date, match_time, format)` as const;

/** A result's columns for its players. */
export const PLAYERS = ['reporter_id', 'opponent_id', 'partner_id', 'opponent2_id'] as const;

/** For reads of results: those in which this member played. */
export const playedBy = (memberId: string) => PLAYERS.map(column => `${column}.eq.${memberId}`).join(',');
