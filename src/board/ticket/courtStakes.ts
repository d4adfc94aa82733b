import {formatProjection, projectElo} from '@/matches/projectElo';

type WithPoints = {points: number | null};

const pointsOf = (players: WithPoints[]) => players.flatMap(({points}) => points ?? []);

/**
 * "+18 / −22": what a player would win and lose beside `mates` against `others`. In doubles a single opponent stands for
 * both. Null while nothing can be said.
 */
export function courtStakes(
  points: number | null,
  mates: WithPoints[],
  others: WithPoints[],
  doubles: boolean,
): string | null {
  if (points === null) return null;
  const teammates = doubles ? pointsOf(mates) : [];
  const opponents = pointsOf(others);
  const alone = doubles && !teammates.length && opponents.length === 1;
  const stakes = projectElo(points, teammates, alone ? [...opponents, ...opponents] : opponents);
  return stakes && formatProjection(stakes);
}

/** The same for who has a place or waits for one: while nobody is on the other side, against somebody of equal strength. */
export function ownStakes(
  player: WithPoints,
  mates: WithPoints[],
  others: WithPoints[],
  doubles: boolean,
): string | null {
  return courtStakes(player.points, mates, pointsOf(others).length ? others : [player], doubles);
}
