/** The games of side A and of side B in one set. */
export type SetScore = [a: number, b: number];

export interface MatchDecision {
  /** Null is a draw. */
  winner: 'A' | 'B' | null;
  /** By finished sets; drawn because the side behind in sets leads in games; by games alone; or level. */
  reason: 'sets' | 'overtaken' | 'games' | 'level';
  setsA: number;
  setsB: number;
  gamesA: number;
  gamesB: number;
  /** Numbers of the sets that were left unfinished, from 1. */
  unfinished: number[];
  bySets: boolean;
}

/** The set rule, also for matches that ran out of court time. The backend judges by the same one (`private.judge_score`). */
export function decideMatch(sets: SetScore[]): MatchDecision {
  const unfinished = sets.flatMap((set, index) => (isFinished(set, index + 1) ? [] : [index + 1]));
  const finished = sets.filter((_, index) => !unfinished.includes(index + 1));
  const setsA = finished.filter(([a, b]) => a > b).length;
  const setsB = finished.length - setsA;
  const gamesA = sets.reduce((sum, [a]) => sum + a, 0);
  const gamesB = sets.reduce((sum, [, b]) => sum + b, 0);

  const setLeader = leader(setsA, setsB);
  const gameLeader = leader(gamesA, gamesB);
  const overtaken = unfinished.length > 0 && gameLeader !== null && gameLeader !== setLeader;
  const decide = (winner: MatchDecision['winner'], reason: MatchDecision['reason']): MatchDecision => ({
    winner,
    reason,
    setsA,
    setsB,
    gamesA,
    gamesB,
    unfinished,
    bySets: reason === 'sets',
  });
  if (setLeader) return overtaken ? decide(null, 'overtaken') : decide(setLeader, 'sets');
  if (finished.length === 0 && gameLeader) return decide(gameLeader, 'games');
  return decide(null, 'level');
}

/** Six games with a lead of two, 7-5 or 7-6; a third set may also be a tie-break to ten. */
function isFinished([a, b]: SetScore, setNumber: number): boolean {
  const [high, low] = [Math.max(a, b), Math.min(a, b)];
  return (
    (high === 6 && high - low >= 2) ||
    (high === 7 && (low === 5 || low === 6)) ||
    (setNumber === 3 && high >= 10 && high - low >= 2)
  );
}

const leader = (a: number, b: number) => (a === b ? null : a > b ? 'A' : 'B');
