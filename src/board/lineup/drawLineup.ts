import {type LineupJoiner, type LineupSlot, type PairLimit, pairWarning, teamOf} from './lineup';

/** How often a lineup that would bring no points is drawn again. */
const MOST_REDRAWS = 30;

export type Drawn = Partial<Record<LineupSlot, string>>;

/** Each order is as likely as any other (Fisher and Yates). */
function shuffled<Item>(items: Item[], random: () => number): Item[] {
  const mixed = [...items];
  for (let last = mixed.length - 1; last > 0; last--) {
    const other = Math.floor(random() * (last + 1));
    [mixed[last], mixed[other]] = [mixed[other] as Item, mixed[last] as Item];
  }
  return mixed;
}

/** A joiner for each place: first those who asked for its team, then those who don't mind, then anybody. */
export function drawOnce(slots: LineupSlot[], joiners: LineupJoiner[], random = Math.random): Drawn {
  const left = shuffled(joiners, random);
  const drawn: Drawn = {};
  const fill = (suits: (joiner: LineupJoiner, slot: LineupSlot) => boolean) => {
    for (const slot of slots) {
      const found = drawn[slot] ? -1 : left.findIndex(joiner => suits(joiner, slot));
      if (found >= 0) drawn[slot] = left.splice(found, 1)[0]?.id;
    }
  };
  fill(({want}, slot) => want === teamOf(slot));
  fill(({want}) => want === null);
  fill(() => true);
  return drawn;
}

interface Rules {
  /** The owner's id while the owner plays. */
  owner: string | null;
  limits: PairLimit[];
}

/** Draws until the match can bring points, or for long enough. */
export function drawLineup(slots: LineupSlot[], joiners: LineupJoiner[], {owner, limits}: Rules, random = Math.random) {
  const team = (drawn: Drawn, side: 'A' | 'B') =>
    slots.filter(slot => teamOf(slot) === side).flatMap(slot => (drawn[slot] ? [{id: drawn[slot]}] : []));
  const breaksLimit = (drawn: Drawn) => {
    const teams = {A: [...(owner ? [{id: owner}] : []), ...team(drawn, 'A')], B: team(drawn, 'B')};
    return pairWarning(teams, limits, String) !== null;
  };
  let drawn = drawOnce(slots, joiners, random);
  for (let again = 0; again < MOST_REDRAWS && breaksLimit(drawn); again++) drawn = drawOnce(slots, joiners, random);
  return drawn;
}

/** A moment of the reveal, in ms from its start: a face passes over a place, its player lands there, or all is over. */
export type RevealStep = {at: number} & ({roll: LineupSlot; face: number} | {land: LineupSlot} | {over: true});

/** The faces of all joiners pass over one place after another, slower and slower, until its player lands. */
export function revealSteps(slots: LineupSlot[], joiners: number): RevealStep[] {
  const steps: RevealStep[] = [];
  let start = 250;
  for (const [place, slot] of slots.entries()) {
    const frames = 9 + 2 * place;
    const at = (frame: number) => start + 55 * frame + 3 * frame * (frame - 1);
    for (let frame = 0; frame < frames; frame++) {
      steps.push({at: at(frame), roll: slot, face: (frame + 3 * place) % joiners});
    }
    steps.push({at: at(frames), land: slot});
    start = at(frames) + 380;
  }
  return [...steps, {at: start + 300, over: true}];
}
