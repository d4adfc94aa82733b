import type {TournamentMatch} from './tournamentRecords';

export interface BracketRounds {
  /** 0 while there is no tree. */
  total: number;
  /** The matches of each round from the first to the final, from top to bottom. */
  rounds: TournamentMatch[][];
}

export function bracketRounds(matches: TournamentMatch[]): BracketRounds {
  const tree = matches.filter(({stage}) => stage === 'ko').sort((a, b) => a.slot - b.slot);
  const total = Math.max(0, ...tree.map(({round}) => round));
  const rounds = Array.from({length: total}, (_, index) => tree.filter(({round}) => round === index + 1));
  return {total, rounds};
}
