import {upper} from '@/kit/upper';
import {DAY_MS} from '@/matches/leagueSeason';
import type {MatchItem} from '@/matches/matchItems';
import type {MatchResult, Side} from '@/matches/matchRecords';
import {matchTime} from '@/matches/matchTime';
import {completedMatches} from '@/matches/sampleMatches';
import {parseSets} from '@/sharing/shareCardData';

/** One finished match on the strip under the header. */
export interface TickerItem {
  key: string;
  /** "5 dk önce" */
  ago?: string;
  label: string;
  teamA: string;
  teamB: string;
  sets: [number, number][];
  /** Null is a draw. */
  winner: Side | null;
}

const MOST = 20;

/** The member's counted results of the last 24 hours, newest entered first. */
export function recentResults(results: MatchResult[], now: number): TickerItem[] {
  const recent = results.filter(result => {
    const age = now - playedAt(result);
    return result.status === 'confirmed' && age >= 0 && age < DAY_MS;
  });
  return recent.slice(0, MOST).map(result => ({
    key: result.id,
    ago: agoText(now - playedAt(result)),
    label: upper(result.format),
    teamA: names(result.reporter, result.partner),
    teamB: names(result.opponent, result.opponent2),
    sets: parseSets(result.score),
    winner: result.winner_id && (result.winner_id === result.reporter_id ? 'A' : 'B'),
  })) as TickerItem[];
}

function playedAt({post, confirmed_at, created_at}: MatchResult): number {
  const dated = post?.match_date.split('.').length === 3 && post.match_time.split(':').length === 2;
  return dated ? matchTime(post.match_date, post.match_time) : Date.parse(confirmed_at ?? created_at);
}

function agoText(age: number): string {
  const minutes = Math.max(1, Math.round(age / 60_000));
  return minutes < 60 ? `${minutes} dk önce` : `${Math.round(minutes / 60)} sa önce`;
}

const names = (...players: MatchResult['reporter'][]) =>
  players.flatMap(player => (player?.full_name ? [tickerPlayerName(player.full_name)] : [])).join(' & ');

/** "Elif Su Yıldız" is "E. Su Yıldız" */
export function tickerPlayerName(name: string): string {
  const [first = '', ...rest] = name.trim().split(/\s+/);
  return rest.length ? `${[...first][0]}. ${rest.join(' ')}` : name;
}

/** Without a backend: sample matches, then those that the member scored on this device. */
export function demoResults(matches: MatchItem[]): TickerItem[] {
  const samples = completedMatches.map(({eyebrow, teams, score}, index) => ({
    key: `demo-${index}`,
    label: eyebrow.split('·').at(-1)?.trim() ?? '',
    teamA: teams[0]?.join(' & ') ?? '',
    teamB: teams[1]?.join(' & ') ?? '',
    sets: parseSets(score),
    winner: 'A' as const,
  }));
  const own = matches
    .filter(({completed}) => completed)
    .map(({id, format, ownerName, opponent, resultDraw, resultWon}) => ({
      key: id,
      label: upper(format),
      teamA: tickerPlayerName(ownerName),
      teamB: opponent ? tickerPlayerName(opponent) : 'Rakip',
      sets: [],
      winner: resultDraw ? null : resultWon ? ('A' as const) : ('B' as const),
    }));
  return [...samples, ...own];
}
