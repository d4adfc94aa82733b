import type {Tournament} from '@/tournaments/tournamentRecords';

type Draw = Pick<Tournament, 'draw_started_at' | 'draw_reveal' | 'draw_step'>;

export interface DrawPhaseState {
  phase: 'none' | 'countdown' | 'revealing' | 'done';
  /** How many entries have been shown. */
  revealed: number;
  secondsToStart: number;
}

/** When the draw is over and the matches begin. The backend reckons by the same rule (`private.draw_end`). */
export function drawEndMs({draw_started_at, draw_reveal, draw_step}: Draw): number | null {
  if (!draw_started_at) return null;
  return Date.parse(draw_started_at) + ((draw_reveal?.length ?? 0) * draw_step + 3) * 1000;
}

/** How far a draw has been revealed. It follows from the clock alone, so that everybody sees the same at the same moment. */
export function drawPhase(draw: Draw, now: number): DrawPhaseState {
  const end = drawEndMs(draw);
  if (end === null || !draw.draw_started_at || !draw.draw_reveal) {
    return {phase: 'none', revealed: 0, secondsToStart: 0};
  }
  const passed = now - Date.parse(draw.draw_started_at);
  if (passed < 0) return {phase: 'countdown', revealed: 0, secondsToStart: Math.ceil(-passed / 1000)};
  const revealed = Math.min(draw.draw_reveal.length, Math.floor(passed / (draw.draw_step * 1000)) + 1);
  return {phase: now >= end ? 'done' : 'revealing', revealed, secondsToStart: 0};
}
