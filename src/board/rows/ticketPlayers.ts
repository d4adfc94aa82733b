import {CHALLENGE_BONUS, projectElo} from '@/matches/projectElo';
import type {BoardPerson, TicketPlayer} from './BoardTicket';
import type {PersonRow, Viewer} from './boardRows';

/** The viewer's points are the freshest ones; others' come with the row. */
export function personOf(
  id: string,
  row: PersonRow | null | undefined,
  viewer?: Pick<Viewer, 'me' | 'points'>,
): BoardPerson {
  const me = id === viewer?.me;
  return {
    id,
    name: row?.full_name ?? 'Oyuncu',
    avatar: row?.avatar_url ?? null,
    points: (me ? viewer.points : null) ?? row?.points ?? null,
    me,
  };
}

/** Two teams with what the match would bring each player. The owner of a challenge, the first of them, wins a little more. */
export function withStakes(
  teamA: BoardPerson[],
  teamB: BoardPerson[],
  challenge = false,
): Pick<{teamA: TicketPlayer[]; teamB: TicketPlayer[]}, 'teamA' | 'teamB'> {
  const points = (people: BoardPerson[]) => people.map(person => person.points ?? 0);
  const team = (own: BoardPerson[], others: BoardPerson[], bonus: number) =>
    own.map((person, place) => {
      const teammates = own.filter(mate => mate !== person);
      const stakes = projectElo(person.points ?? 0, points(teammates), points(others));
      if (!stakes) return {person};
      const {win, loss, draw} = stakes;
      return {person, win: place === 0 ? win + bonus : win, loss, draw};
    });
  return {teamA: team(teamA, teamB, challenge ? CHALLENGE_BONUS : 0), teamB: team(teamB, teamA, 0)};
}

export const withoutStakes = (people: BoardPerson[]): TicketPlayer[] => people.map(person => ({person}));
