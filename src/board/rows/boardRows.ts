import type {ImageSource} from 'expo-image';
import type {MatchPost, MatchResult, MatchVote, MemberRow} from '@/matches/matchRecords';

/** What the board needs to know of a member. */
export type PersonRow = Pick<MemberRow, 'id' | 'full_name' | 'avatar_url' | 'points'>;

export type BoardPost = Omit<MatchPost, 'owner'> & {owner: PersonRow | null};
export type BoardVote = Omit<MatchVote, 'voter'> & {voter: PersonRow | null};
export type BoardResult = Omit<MatchResult, 'reporter' | 'partner' | 'opponent' | 'opponent2'> & {
  [Player in 'reporter' | 'partner' | 'opponent' | 'opponent2']: PersonRow | null;
};

/** Everybody's matches, as far as the board shows them. */
export interface BoardRows {
  posts: BoardPost[];
  votes: BoardVote[];
  results: BoardResult[];
}

export interface TournamentEntry {
  player: PersonRow | null;
  partner: PersonRow | null;
}

export interface TournamentMatch {
  id: string;
  tournament_id: string;
  stage: string;
  scheduled_at: string | null;
  venue: string | null;
  status: string;
  winner_entry: string | null;
  score: string | null;
  changes: Record<string, number> | null;
  played_at: string | null;
  entry_a: string | null;
  entry_b: string | null;
  tournament: {title: string} | null;
  a: TournamentEntry | null;
  b: TournamentEntry | null;
}

/** Who looks at the board, and when. */
export interface Viewer {
  me: string;
  /** The member's own points, newer than those in the rows; null while they are unknown. */
  points: number | null;
  now: number;
  /** Listings whose match the member is said to have missed, as long as they may object. */
  noShowIds: ReadonlySet<string>;
  /** Whether a block stands between the member and somebody. */
  isHidden(id: string): boolean;
}

/** A photo of a match's album. */
export interface MatchPhoto {
  id: string;
  post_id: string;
  /** Sample photos come with the app. */
  url: string | ImageSource | number;
}
