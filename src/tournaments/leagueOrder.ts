import type {TournamentEntry, TournamentStanding} from './tournamentRecords';
import {holdsPlace} from './tournamentView';

export interface LeaguePlace {
  entry: TournamentEntry;
  /** None before the first match was drawn. */
  standing: TournamentStanding | undefined;
}

/** A league's table from the first to the last: by points, sets and games; who is level stands as they entered, paid ones first. */
export function leagueOrder(entries: TournamentEntry[], standings: TournamentStanding[]): LeaguePlace[] {
  const byEntry = new Map(standings.map(standing => [standing.entry_id, standing]));
  const ranks = ({entry, standing}: LeaguePlace) => [
    -(standing?.points ?? 0),
    -(standing?.set_diff ?? 0),
    -(standing?.game_diff ?? 0),
    entry.status === 'confirmed' ? 0 : 1,
    Date.parse(entry.created_at),
  ];
  return entries
    .filter(holdsPlace)
    .map(entry => ({entry, standing: byEntry.get(entry.id)}))
    .sort((a, b) => {
      const other = ranks(b);
      return ranks(a).reduce((order, value, index) => order || value - (other[index] ?? 0), 0);
    });
}

/** Whoever waits for a place, the longest first. */
export const waitingList = (entries: TournamentEntry[]): TournamentEntry[] =>
  entries
    .filter(({status}) => status === 'waitlist')
    .sort((a, b) => Date.parse(a.created_at) - Date.parse(b.created_at));
