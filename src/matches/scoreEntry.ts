import {decideMatch, type MatchDecision, type SetScore} from './decideMatch';
import type {Side} from './matchRecords';

/** What stands in the two boxes of a set. */
export type SetRow = [a: string, b: string];

export const EMPTY_SETS: SetRow[] = [
  ['', ''],
  ['', ''],
  ['', ''],
];

/** The rows after something was typed into one box (0 is side A's): at most two digits stay. */
export function typeGames(rows: SetRow[], row: number, box: number, text: string): SetRow[] {
  const games = text.replace(/\D/g, '').slice(0, 2);
  return rows.map((set, index) => (index !== row ? set : box === 0 ? [games, set[1]] : [set[0], games]));
}

export const isComplete = (row: SetRow) => row.every(text => text.trim() !== '');

export interface ScoreEntry {
  decision: MatchDecision;
  /** "6-4 3-6 10-8", with " (yarıda)" behind when a set was left unfinished; empty while no set is complete. */
  score: string;
  winner: Side | null;
  draw: boolean;
  /** Indices of the rows that count as unfinished. */
  unfinishedRows: number[];
}

/** What the typed sets mean. A row with an empty box is no set yet. */
export function readScore(rows: SetRow[]): ScoreEntry {
  const complete = rows.flatMap((row, index) => (isComplete(row) ? [{index, set: row.map(Number) as SetScore}] : []));
  const sets = complete.map(({set}) => set);
  const decision = decideMatch(sets);
  const text = sets.map(([a, b]) => `${a}-${b}`).join(' ');
  return {
    decision,
    score: decision.unfinished.length ? `${text} (yarıda)` : text,
    winner: sets.length ? decision.winner : null,
    draw: sets.length > 0 && !decision.winner,
    unfinishedRows: decision.unfinished.map(number => complete[number - 1]?.index ?? -1),
  };
}

/** Why it is so, for whoever typed the score: the first line without the winner's names, then what needs a word. */
export function verdictOf({winner, reason, bySets, unfinished, ...counts}: MatchDecision): {
  by: string;
  note: string | null;
} {
  const {setsA, setsB, gamesA, gamesB} = counts;
  const games = (a = gamesA, b = gamesB) => `toplam oyun ${a}–${b}`;
  const by = winner
    ? bySets
      ? `${Math.max(setsA, setsB)}–${Math.min(setsA, setsB)} set`
      : games(Math.max(gamesA, gamesB), Math.min(gamesA, gamesB))
    : reason === 'overtaken'
      ? `set ${setsA}–${setsB} ama ${games()}`
      : setsA + setsB > 0
        ? `setler ${setsA}–${setsB}`
        : games();
  const because =
    reason === 'sets'
      ? 'Tamamlanan setlerde önde olan kazandı; rakip toplam oyunda öne geçmedi.'
      : reason === 'overtaken'
        ? 'Seti alan önde ama rakip toplam oyunda öne geçti: berabere.'
        : setsA + setsB > 0
          ? 'Tamamlanan setler eşit: berabere.'
          : 'Tamamlanan set yok: toplam oyuna bakıldı.';
  const note = unfinished.length ? `${unfinished.join(' ve ')}. set yarıda kaldı (kort süresi vb.). ${because}` : null;
  return {by, note};
}
