import type {MatchPerson, MatchResult, Side} from './matchRecords';

export interface ResultPlayer {
  id: string;
  person: MatchPerson | null;
}

/** A result as one member sees it. */
export interface ResultView {
  teamA: ResultPlayer[];
  teamB: ResultPlayer[];
  mySide: Side | null;
  draw: boolean;
  aWon: boolean;
  teamAName: string;
  teamBName: string;
  iWon: boolean;
  /** The match counts for the viewer, but moved no points. */
  myUnranked: boolean;
  myChange: number | null;
  otherSideName: string;
  /** The viewer's games first. */
  score: string | null;
  canConfirm: boolean;
}

export function resultTeams(result: MatchResult, viewerId: string | null | undefined): ResultView {
  const team = (...players: [id: string | null, person: MatchPerson | null][]) =>
    players.flatMap(([id, person]) => (id ? {id, person} : []));
  const teamA = team([result.reporter_id, result.reporter], [result.partner_id, result.partner]);
  const teamB = team([result.opponent_id, result.opponent], [result.opponent2_id, result.opponent2]);
  const isIn = (players: ResultPlayer[]) => players.some(({id}) => id === viewerId);
  const mySide = isIn(teamA) ? 'A' : isIn(teamB) ? 'B' : null;

  const draw = result.winner_id === null;
  const aWon = result.winner_id === result.reporter_id;
  const teamAName = namesOf(teamA);
  const teamBName = namesOf(teamB);
  const myUnranked = Boolean(viewerId && result.unranked_ids?.includes(viewerId));
  const sideChange = {A: result.reporter_change, B: result.opponent_change};
  return {
    teamA,
    teamB,
    mySide,
    draw,
    aWon,
    teamAName,
    teamBName,
    iWon: !draw && mySide !== null && aWon === (mySide === 'A'),
    myUnranked,
    myChange: myUnranked ? 0 : (result.changes?.[viewerId ?? ''] ?? (mySide && sideChange[mySide])),
    otherSideName: mySide === 'B' ? teamAName : teamBName,
    score: (mySide === 'B' && result.score?.replace(/(\d+)(\s*[-–]\s*)(\d+)/g, '$3$2$1')) || result.score,
    // An opponent, and whoever was put into the match by others
    canConfirm: result.status === 'pending' && (result.awaiting_ids?.includes(viewerId ?? '') ?? mySide === 'B'),
  };
}

const namesOf = (players: ResultPlayer[]) => players.map(({person}) => person?.full_name ?? 'Oyuncu').join(' & ');
