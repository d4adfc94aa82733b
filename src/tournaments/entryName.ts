import {shortName} from '@/sharing/shareCardData';
import type {TournamentEntry} from './tournamentRecords';

/** The player's name, or both names of a pair. */
export function entryName(entry: TournamentEntry | null | undefined, short = false): string {
  if (!entry) return '';
  const names = [entry.player?.full_name, entry.partner?.full_name].flatMap(name => name || []);
  return (short ? names.map(shortName) : names).join(' / ') || 'Oyuncu';
}

/** The ids of the members behind an entry. */
export const entryPlayers = (entry: TournamentEntry | null | undefined): string[] =>
  [entry?.player_id, entry?.partner_id].flatMap(id => id || []);

export const isMyEntry = (entry: TournamentEntry | null | undefined, memberId: string | null | undefined): boolean =>
  memberId != null && entryPlayers(entry).includes(memberId);
