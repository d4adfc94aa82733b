export const START_POINTS = 1000;
export const CHALLENGE_BONUS = 10;
export const SINGLES_POOL = {base: 20, span: 40};
export const DOUBLES_POOL = {base: 15, span: 30};

export interface EloProjection {
  /** Points gained on a win. */
  win: number;
  /** Points lost on a loss, at most 0 and never more than the player has. */
  loss: number;
  draw: number;
  /** The chance of winning, from 0 to 1. */
  chance: number;
}

/**
 * What a match would bring one player: the rule by which the backend moves the points (`private.project_elo`).
 * Null without opponents.
 */
export function projectElo(points: number, teammates: number[], opponents: number[]): EloProjection | null {
  if (opponents.length === 0) return null;
  const doubles = teammates.length > 0 || opponents.length > 1;
  const {base, span} = doubles ? DOUBLES_POOL : SINGLES_POOL;
  const rating = doubles ? (points + mean([points, ...teammates])) / 2 : points;
  const chance = 1 / (1 + 10 ** ((mean(opponents) - rating) / 400));
  return {
    win: rounded(base + span * (1 - chance)),
    loss: atMostAll(points, -rounded(base + span * chance)),
    draw: atMostAll(points, rounded(span * (0.5 - chance))),
    chance,
  };
}

/** The change of a finished match; in doubles both opponents count with the same points. */
export function calculateMatchPointChange(match: {
  playerPoints: number;
  opponentPoints: number;
  teammatePoints?: number;
  won: boolean;
}): number {
  const {playerPoints, opponentPoints, teammatePoints, won} = match;
  const projection =
    teammatePoints === undefined
      ? projectElo(playerPoints, [], [opponentPoints])
      : projectElo(playerPoints, [teammatePoints], [opponentPoints, opponentPoints]);
  return projection ? projection[won ? 'win' : 'loss'] : 0;
}

/** "+50", "−30" with a real minus sign, or "0" */
export const signed = (change: number) => `${change > 0 ? '+' : change < 0 ? '−' : ''}${Math.abs(change)}`;

/** "+50 / −30" */
export const formatProjection = ({win, loss}: Pick<EloProjection, 'win' | 'loss'>) =>
  `${signed(win)} / ${signed(loss)}`;

const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;

/** To the nearest whole number, halves away from zero. */
const rounded = (value: number) => Math.sign(value) * Math.floor(Math.abs(value) + 0.5) + 0;

/** A player with few points loses no more than these. Adding 0 turns −0 into 0. */
const atMostAll = (points: number, change: number) => Math.max(-points, change) + 0;
