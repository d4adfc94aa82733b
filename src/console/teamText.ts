import type {MatchResult} from '@/matches/matchRecords';

/** "Ada Ak & Can Cem" */
export const teamText = (names: (string | null | undefined)[], nobody = ''): string =>
  names.filter(Boolean).join(' & ') || nobody;

export const teamsText = ({reporter, partner, opponent, opponent2}: MatchResult, nobody = '') => ({
  A: teamText([reporter?.full_name, partner?.full_name], nobody),
  B: teamText([opponent?.full_name, opponent2?.full_name], nobody),
});

/** What operators decide on a result. */
export type Decision = 'A' | 'B' | 'D' | 'void';

/** Who won, null for a draw. */
export const sideThatWon = ({winner_id, reporter_id}: MatchResult): 'A' | 'B' | 'D' =>
  winner_id === null ? 'D' : winner_id === reporter_id ? 'A' : 'B';
