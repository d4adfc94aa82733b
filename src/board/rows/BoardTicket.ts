import type {MatchFormat, MatchPost, Side} from '@/matches/matchRecords';

/** A person as the board shows them. */
export interface BoardPerson {
  id: string;
  name: string;
  avatar: string | null;
  points: number | null;
  /** The member who looks at the board. */
  me: boolean;
}

/** One place on a ticket's team. */
export interface TicketPlayer {
  person: BoardPerson;
  /** What the match would bring: absent where nothing is at stake. */
  win?: number;
  loss?: number;
  draw?: number;
  /** What a counted result did to the points. */
  change?: number;
  /** The result left this player out of the points. */
  unranked?: boolean;
}

/** The sections of the board: a listing that takes players, a settled match ahead, the hour of play, and all after it. */
export type TicketStage = 'open' | 'upcoming' | 'playing' | 'played';

/**
 * What became of a match that was played: its score may still be entered, or no longer; it was marked as not played; it
 * counts; somebody objected. Friendly matches have none.
 */
export type TicketOutcome = 'awaiting' | 'expired' | 'not_played' | 'confirmed' | 'disputed';

export interface OpenSlots {
  /** Players wanted besides the owner. */
  need: number;
  /** Those who joined, waiting ones included, at most `need`. */
  joined: number;
}

/** What is said only of a listing that still takes players. */
export interface OpenListingInfo {
  /** "Kadıköy/İstanbul" */
  place: string;
  /** It is the viewer's own. */
  owner: boolean;
  courtBooked: boolean;
  courtFee: MatchPost['court_fee'];
  pickMode: MatchPost['pick_mode'];
  /** When the roster is settled; null when nothing is set. */
  confirmAt: string | null;
  full: boolean;
}

export interface TicketTournament {
  id: string;
  title: string;
}

/** One match on the board: an open listing, a settled one, a counted result or a match of a tournament. */
export interface BoardTicket {
  /** Unique on the board. */
  key: string;
  /** The listing: album, likes, ratings and chat go by it. For a tournament's match "t-" and its id. */
  postId: string;
  stage: TicketStage;
  outcome?: TicketOutcome;
  /** Why it was not played, why somebody objected, or "Hükmen". */
  note?: string | null;
  /** The last moment for the score or for an objection, in ms. */
  deadline?: number;
  format: MatchFormat;
  /** DD.MM.YYYY and HH:MM, in Türkiye's time as members read them. */
  date: string;
  time: string;
  venue: string;
  /** The start in ms. */
  matchAt: number;
  /** The owner's side, the reporter's, or entry A; the owner stands first. */
  teamA: TicketPlayer[];
  teamB: TicketPlayer[];
  /** Joiners without a place, by the side they asked for, in the order in which they joined. */
  reservesA?: BoardPerson[];
  reservesB?: BoardPerson[];
  reservesAny?: BoardPerson[];
  /** Those who said that they cannot play. */
  passers?: BoardPerson[];
  openSlots?: OpenSlots;
  open?: OpenListingInfo;
  /** Whether the viewer's side won; null for whoever doesn't play in it and for a draw. */
  won?: boolean | null;
  aWon?: boolean;
  draw?: boolean;
  score?: string | null;
  /** For objections. */
  resultId?: string;
  canScore: boolean;
  canObject: boolean;
  canAddPhoto: boolean;
  /** The viewer takes part. */
  mine: boolean;
  challenge?: boolean;
  /** Without score and points. */
  friendly?: boolean;
  /** The roster was drawn. */
  random?: boolean;
  ownerId?: string;
  /** Who manages the court: the host, else the owner. */
  managerId?: string;
  /** The side that won because the other one did not come. */
  walkover?: Side | null;
  /** Somebody reported the viewer as absent, and it can still be objected to. */
  noShowMe?: boolean;
  tournament?: TicketTournament;
}

export const HOUR_MS = 3_600_000;
/** How long a match that has started counts as live. */
export const LIVE_WINDOW_MS = HOUR_MS;
/** How long after that hour the score can be entered, and how long a counted result can be objected to. */
export const RESULT_WINDOW_MS = 259_200_000;

export const isDemo = (postId: string) => postId.startsWith('demo');

export const playersOf = ({teamA, teamB}: Pick<BoardTicket, 'teamA' | 'teamB'>) => [...teamA, ...teamB];

/** The side against the viewer's; side B for whoever doesn't play. */
export const opponentsOf = ({teamA, teamB}: Pick<BoardTicket, 'teamA' | 'teamB'>) =>
  teamB.some(({person}) => person.me) ? teamA : teamB;
