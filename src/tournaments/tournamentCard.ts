import {upper} from '@/kit/upper';
import type {Player} from '@/matches/players';
import {playerStanding, type ShareCardData} from '@/sharing/shareCardData';
import type {TournamentEntry, TournamentMatch} from './tournamentRecords';
import {matchTitle, placeOf, type TournamentView} from './tournamentView';

const day = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'long', year: 'numeric'});

/** A played match as the card that members share. */
export function tournamentCard(match: TournamentMatch, view: TournamentView, players: Player[]): ShareCardData {
  const {tournament, entriesById} = view;
  const {entry_a, entry_b, winner_entry, score, played_at, changes} = match;
  const team = (entry: TournamentEntry | undefined) =>
    [entry?.player, entry?.partner].flatMap(player =>
      player
        ? {
            name: player.full_name ?? 'Oyuncu',
            avatar: player.avatar_url,
            change: changes?.[player.id] ?? null,
            ...playerStanding(players, player.id),
          }
        : [],
    );
  return {
    label: `${matchTitle(match, view)} · ${upper(tournament.title)}`,
    teamA: team(entriesById.get(entry_a ?? '')),
    teamB: team(entriesById.get(entry_b ?? '')),
    score,
    winner: winner_entry ? (winner_entry === entry_a ? 'A' : 'B') : null,
    date: played_at ? day.format(new Date(played_at)) : '',
    venue: tournament.venue || placeOf(tournament),
  };
}
