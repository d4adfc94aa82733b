export interface Rect {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** The slots of the match modes that have a tile; the numbers follow the order of the modes. */
export const LEAGUE = 0;
export const TOURNAMENT = 2;
export const LESSON = 4;
export type Slot = typeof LEAGUE | typeof TOURNAMENT | typeof LESSON;

const SIDE = 14;
const GAP = 10;

/** Where the launcher's three tiles stand: a large one for the league, the two others below share what is left. */
export function tileRects(
  window: {width: number; height: number},
  insets: {top: number; bottom: number},
): Record<Slot, Rect> {
  const top = insets.top + 84;
  const room = window.height - top - insets.bottom - 18;
  const hero = Math.round((room - 2 * GAP) * 0.44);
  const small = Math.round((room - hero - 2 * GAP) / 2);
  const tile = (from: number, height: number): Rect => ({
    left: SIDE,
    top: from,
    width: window.width - 2 * SIDE,
    height,
  });
  return {
    [LEAGUE]: tile(top, hero),
    [TOURNAMENT]: tile(top + hero + GAP, small),
    [LESSON]: tile(top + hero + GAP + small + GAP, small),
  };
}
