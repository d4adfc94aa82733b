import {parseSets} from '@/sharing/shareCardData';

/** The games of one side in every set of a score, which has side A's in front. */
export const setGames = (score: string | null, side: 'A' | 'B'): number[] =>
  parseSets(score).map(([a, b]) => (side === 'A' ? a : b));
