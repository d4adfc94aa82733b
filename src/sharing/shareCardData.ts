import {timeRange} from '@/kit/timeRange';
import type {MatchResult, Side} from '@/matches/matchRecords';
import type {Player} from '@/matches/players';

export type ShareCardShape = 'square' | 'photo' | 'story';

/** Cards are always drawn in this size, and only scaled for the screen or the file. */
export const CARD_WIDTH = 360;
export const CARD_HEIGHTS: Record<ShareCardShape, number> = {square: 360, photo: 450, story: 640};

/** One match as a picture to share shows it. */
export interface ShareCardData {
  /** In capitals: the format, or the stage and the tournament. */
  label: string;
  /** At most two players each. */
  teamA: ShareCardPlayer[];
  teamB: ShareCardPlayer[];
  /** Team A's games first, set by set; remarks between them are passed over. */
  score: string | null;
  /** "D" is a draw; null stands for a match without a result. */
  winner: Side | 'D' | null;
  date: string;
  venue: string;
}

export interface ShareCardPlayer {
  name: string;
  avatar: string | null;
  /** What the match did to the player's points. */
  change: number | null;
  /** The match did not count for this player. */
  unranked?: boolean;
  points?: number | null;
  /** "Kadıköy #3" */
  rank?: string | null;
}

/** The card of a result that counts. */
export function shareDataFromResult(result: MatchResult): ShareCardData {
  const {reporter_id, partner_id, winner_id, post} = result;
  const player = (id: string | null, profile: MatchResult['reporter'], teamChange: number | null) => {
    if (!id) return [];
    const unranked = result.unranked_ids?.includes(id) ?? false;
    const change = unranked ? 0 : (result.changes?.[id] ?? teamChange ?? null);
    return [{name: profile?.full_name || 'Oyuncu', avatar: profile?.avatar_url ?? null, change, unranked}];
  };
  return {
    label: LABELS[result.format] ?? 'ÇİFTLER',
    teamA: [
      ...player(reporter_id, result.reporter, result.reporter_change),
      ...player(partner_id, result.partner, result.reporter_change),
    ],
    teamB: [
      ...player(result.opponent_id, result.opponent, result.opponent_change),
      ...player(result.opponent2_id, result.opponent2, result.opponent_change),
    ],
    score: result.score,
    winner: !winner_id ? 'D' : winner_id === reporter_id || winner_id === partner_id ? 'A' : 'B',
    date: post ? `${post.match_date} ${timeRange(post.match_time)}` : '',
    venue: post?.venue ?? '',
  };
}

const LABELS: Record<string, string> = {Tekler: 'TEKLER', 'Karma çiftler': 'KARMA ÇİFTLER'};

/** A member's points and their place in their district, which they share with whoever has as many points. */
export function playerStanding(
  players: Pick<Player, 'id' | 'district' | 'points'>[],
  id: string | null | undefined,
): {points: number | null; rank: string | null} {
  const player = players.find(other => other.id === id);
  if (!id || !player) return {points: null, rank: null};
  const {points, district} = player;
  const ahead = players.filter(other => other.district === district && other.points > points).length;
  return {points, rank: district ? `${district} #${ahead + 1}` : null};
}

/** The games of team A and team B in each set. */
export const parseSets = (score: string | null | undefined): [number, number][] =>
  [...(score ?? '').matchAll(/(\d+)\s*[-–]\s*(\d+)/g)].map(([, a, b]) => [Number(a), Number(b)]);

/** "Elif Su Yıldız" is "Elif Y." */
export function shortName(name: string): string {
  const words = name.trim().split(/\s+/);
  const last = words.length > 1 && words.at(-1);
  return last ? `${words[0]} ${[...last][0]}.` : name;
}
