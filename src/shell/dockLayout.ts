/** The dock's measures: the space at each end of its row, the middle slot, the ball in it and how high the ball jumps. */
export const PAD = 6;
export const MID = 72;
export const BALL = 54;
export const JUMP = 12;

/** The width of one tab's slot in a dock of this width. */
export function slotWidth(width: number): number {
  'worklet';
  return (width - 2 * PAD - MID) / 4;
}

/** Where the four tabs have their middles. */
export function tabCenters(width: number): [number, number, number, number] {
  'worklet';
  const slot = slotWidth(width);
  return [PAD + slot / 2, PAD + 1.5 * slot, PAD + 2.5 * slot + MID, PAD + 3.5 * slot + MID];
}

/** The tab whose middle is nearest to `x`; halfway between two it is the left one. */
export function nearestTab(width: number, x: number): number {
  'worklet';
  const distances = tabCenters(width).map(center => Math.abs(center - x));
  return distances.indexOf(Math.min(...distances));
}
