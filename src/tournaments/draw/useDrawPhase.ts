import {useAsOf} from '@/kit/useNow';
import type {Tournament} from '@/tournaments/tournamentRecords';
import {type DrawPhaseState, drawPhase} from './drawPhase';

/** How often the clock is looked at: on every phone at the same moments, so that all turn over together. */
const TICK_MS = 250;

/** How far the draw is; draws the caller again when a second of the countdown has passed or the next entry shows. */
export function useDrawPhase(draw: Pick<Tournament, 'draw_started_at' | 'draw_reveal' | 'draw_step'>): DrawPhaseState {
  return JSON.parse(useAsOf(now => JSON.stringify(drawPhase(draw, now)), TICK_MS));
}
