export interface MatchResult {
  status: string;
  opponent_id: string;
  opponent2_id: string | null;
}

/** A result as one member sees it. */
export function resultTeams({status, opponent_id, opponent2_id}: MatchResult, viewerId: string) {
  return {canConfirm: status === 'pending' && (opponent_id === viewerId || opponent2_id === viewerId)};
}
