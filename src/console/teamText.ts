import type {MatchResult} from '@/matches/matchRecords';

type Person = {full_name: string | null} | null;

/** "Ada Ak & Can Cem" */
export const teamText = (players: Person[], nobody = ''): string =>
  players
    .map(player => player?.full_name)
    .filter(Boolean)
    .join(' & ') || nobody;

export const teamsText = ({reporter, partner, opponent, opponent2}: MatchResult, nobody = '') => ({
  A: teamText([reporter, partner], nobody),
  B: teamText([opponent, opponent2], nobody),
});

/** What operators decide on a result. */
export type Decision = 'A' | 'B' | 'D' | 'void';

/** Who won, null for a draw. */
export const sideThatWon = ({winner_id, reporter_id}: MatchResult): 'A' | 'B' | 'D' =>
  winner_id === null ? 'D' : winner_id === reporter_id ? 'A' : 'B';
