import type {TournamentBundle, TournamentEntry} from '@/tournaments/tournamentRecords';

/** Whom each entry still has to play. In a league that is everybody it has not met, also before the draw. */
export function owedMatches({tournament, entries, matches}: TournamentBundle) {
  const eligible = entries.filter(({status}) => status === 'confirmed' || status === 'pending_payment');
  const league = tournament.format === 'league';
  const counts = league ? ['played', 'walkover'] : ['pending', 'disputed'];
  const met = new Set(
    matches.flatMap(({status, entry_a, entry_b}) =>
      entry_a && entry_b && counts.includes(status) ? [`${entry_a} ${entry_b}`, `${entry_b} ${entry_a}`] : [],
    ),
  );
  const owed = (entry: TournamentEntry, other: TournamentEntry) =>
    entry.id !== other.id && met.has(`${entry.id} ${other.id}`) !== league;
  return {
    eligible,
    first: eligible.filter(entry => eligible.some(other => owed(entry, other))),
    opponentsOf: (entry: TournamentEntry) => eligible.filter(other => owed(entry, other)),
  };
}
