// Cases of the two rules that the app and the backend share. The tests of both run them.
import type {EloProjection} from './projectElo.ts';

export const eloCases: {
  points: number;
  teammates?: number[];
  opponents: number[];
  gives: Pick<EloProjection, 'win' | 'loss' | 'draw'>;
}[] = [
  {points: 1000, opponents: [1000], gives: {win: 40, loss: -40, draw: 0}},
  {points: 1000, opponents: [1200], gives: {win: 50, loss: -30, draw: 10}},
  {points: 1200, opponents: [1000], gives: {win: 30, loss: -50, draw: -10}},
  {points: 3000, opponents: [100], gives: {win: 20, loss: -60, draw: -20}},
  {points: 1000, teammates: [1200], opponents: [1100, 1100], gives: {win: 32, loss: -28, draw: 2}},
  {points: 1200, teammates: [1000], opponents: [1100, 1100], gives: {win: 28, loss: -32, draw: -2}},
  {points: 1000, opponents: [1000, 1000], gives: {win: 30, loss: -30, draw: 0}},
  {points: 1000, teammates: [1000], opponents: [1000], gives: {win: 30, loss: -30, draw: 0}},
  // a loss stops at 0 points
  {points: 10, opponents: [1000], gives: {win: 60, loss: -10, draw: 20}},
  {points: 0, opponents: [1000], gives: {win: 60, loss: 0, draw: 20}},
  {points: 5, opponents: [0], gives: {win: 40, loss: -5, draw: 0}},
];

/** A score with the side that wins by it ("D" is a draw), and the sets that were left unfinished. */
export const scoreCases: [score: string, winner: 'A' | 'B' | 'D', unfinished?: number[]][] = [
  ['6-4 6-3', 'A'],
  ['3-6 6-4 6-7', 'B'],
  ['6-4 4-6 10-8', 'A'],
  ['6-4 4-6 9-11', 'B'],
  ['7-6 0-6 7-6', 'A'], // finished sets decide, not games
  ['6-4 4-6', 'D'],
  ['6-4 4-6 10-9', 'D', [3]],
  ['6-4 2-3', 'A', [2]],
  ['6-4 1-3', 'A', [2]], // games level
  ['6-4 0-5', 'D', [2]], // the loser of the set leads in games
  ['5-3', 'A', [1]],
  ['10-8', 'A', [1]], // only a third set is played to ten
  ['6-5', 'A', [1]],
  ['6-6', 'D', [1]],
  ['7-4 0-0', 'A', [1, 2]],
];

/** Who gets a place: the sides that members ask for in the order in which they join, and where each then stands (R waits). */
export const courtCases: [format: 'Tekler' | 'Çiftler', wishes: ('A' | 'B' | null)[], places: string][] = [
  ['Tekler', ['A', null, 'B'], 'RBR'],
  ['Çiftler', [null, null, null, null], 'BBAR'],
  ['Çiftler', ['A', 'A', 'B', null], 'ARBB'],
  ['Çiftler', ['B', 'B', 'B', null], 'BBRA'],
];
