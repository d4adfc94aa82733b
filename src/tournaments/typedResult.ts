import {readScore, type SetRow} from '@/matches/scoreEntry';
import type {WinnerCode} from './tournamentRecords';

/** More games than any set has. */
const MOST_GAMES = 30;

export interface TypedResult {
  /** Null while the score can't be saved; then `problem` says why. */
  winner: WinnerCode | null;
  score: string;
  problem: string | null;
}

/** What the typed sets of a tournament match mean. Only groups and leagues know a draw. */
export function typedResult(rows: SetRow[], allowDraw: boolean): TypedResult {
  const {score, winner, draw} = readScore(rows);
  const refused = (problem: string): TypedResult => ({winner: null, score, problem});
  if (!score) return refused('En az bir set gir.');
  if (score.match(/\d+/g)?.some(games => Number(games) > MOST_GAMES)) return refused('Skorları kontrol et.');
  if (draw && !allowDraw) return refused('Kazanan belli değil; eleme maçı bir kazananla bitmeli.');
  return {winner: winner ?? 'D', score, problem: null};
}
