import type {Database} from '@/backend/schema';

type Tables = Database['public']['Tables'];
type Procedures = Database['public']['Functions'];

export type Tournament = Omit<Tables['tournaments']['Row'], 'draw_reveal' | 'groups_closed_at'> & {
  /** Every drawn entry once, in the order in which the live draw shows them. Null before the draw. */
  draw_reveal: DrawRevealStep[] | null;
};
export type TournamentStatus = Tournament['status'];
export type TournamentFormat = Tournament['format'];

export interface DrawRevealStep {
  entry: string;
  /** In a knockout the place in the first round, from 0: places 2k and 2k + 1 meet. */
  slot: number | null;
  seed: number | null;
  /** From 1; a league has one group. */
  group: number | null;
}

/** What the tournament pages show of a member. */
export type TournamentPlayer = Pick<
  Tables['profiles']['Row'],
  'id' | 'full_name' | 'avatar_url' | 'points' | 'city' | 'district'
>;

/** A player or a pair in a tournament. Whoever deletes the account leaves the entry behind without a player. */
export type TournamentEntry = Omit<Tables['tournament_entries']['Row'], 'partner_since'> & {
  player?: TournamentPlayer | null;
  partner?: TournamentPlayer | null;
};
export type EntryStatus = TournamentEntry['status'];

export type TournamentMatch = Omit<Tables['tournament_matches']['Row'], 'changes' | 'set_diff' | 'game_diff'> & {
  /** What the match did to each player's points, by member id. */
  changes: Record<string, number> | null;
};
export type TournamentMatchStatus = TournamentMatch['status'];
/** Groups and leagues, or the tree. */
export type TournamentStage = TournamentMatch['stage'];

/** The side that won, or a draw. */
export type WinnerCode = 'A' | 'B' | 'D';
/** What operators decide: a win by score, a walkover ("W"), a draw, or that the match doesn't count. */
export type TournamentDecision = WinnerCode | 'WA' | 'WB' | 'void';

export type TournamentStanding = Procedures['tournament_standings']['Returns'][number];

/** Whom the member still has to play, with the hour and the court once they are fixed. */
export type TournamentOpponentRow = Omit<
  Procedures['my_tournament_opponents']['Returns'][number],
  'image_url' | 'my_status' | 'opp_status' | 'scheduled_at' | 'venue'
> & {
  image_url: string | null;
  my_status: EntryStatus;
  opp_status: EntryStatus;
  scheduled_at: string | null;
  venue: string | null;
};

/** Everything that a tournament's page shows. */
export interface TournamentBundle {
  tournament: Tournament;
  /** The oldest first. */
  entries: TournamentEntry[];
  matches: TournamentMatch[];
  standings: TournamentStanding[];
}

/** A tournament in a list, with the number of its places that are taken. */
export type TournamentListItem = Tournament & {taken: number};
