import type {MatchItem} from '@/matches/matchItems';

export type Outcome = 'won' | 'drew' | 'lost';

export const outcomeOf = ({resultDraw, resultWon}: MatchItem): Outcome =>
  resultDraw ? 'drew' : resultWon ? 'won' : 'lost';

/** How an outcome is marked: G, B or M, on its colour. */
export const OUTCOMES: Record<Outcome, {letter: string; word: string; color: string}> = {
  won: {letter: 'G', word: 'Galibiyet', color: '#DDF400'},
  drew: {letter: 'B', word: 'Beraberlik', color: '#9A9DA1'},
  lost: {letter: 'M', word: 'Mağlubiyet', color: '#FF7A93'},
};

/** The moment that a timestamp or a day such as "05.12.2026" stands for; 0 for any other text. */
export function matchDateValue(text: string): number {
  if (/^\d{4}-\d\d-\d\d/.test(text)) return Date.parse(text) || 0;
  const [day, month, year] = text.split('.').map(Number);
  return day && month && year ? new Date(year, month - 1, day).getTime() : 0;
}

const momentOf = ({completedAt, date}: MatchItem) => matchDateValue(completedAt ?? date);

/** The matches that were played, the newest first. */
export const playedMatches = (matches: MatchItem[]): MatchItem[] =>
  matches.filter(({completed}) => completed).sort((a, b) => momentOf(b) - momentOf(a));

export interface Tally {
  won: number;
  drew: number;
  lost: number;
}

export function tallyOf(matches: MatchItem[]): Tally {
  const tally = {won: 0, drew: 0, lost: 0};
  for (const match of matches) tally[outcomeOf(match)] += 1;
  return tally;
}

/** The member's points before the first match and after each one. They end where the member stands now. */
export function pointsTrend(matches: MatchItem[], points: number) {
  const changes = playedMatches(matches).flatMap(({pointsChange}) => pointsChange ?? []);
  const net = changes.reduce((sum, change) => sum + change, 0);
  const values = [points];
  for (const change of changes) values.unshift((values[0] as number) - change);
  const gains = changes.filter(change => change > 0).reduce((sum, change) => sum + change, 0);
  return {values, net, gains, losses: net - gains, top: Math.max(...values)};
}

const MOST_RIVALS = 4;

export function statistics(matches: MatchItem[]) {
  const played = playedMatches(matches);
  const {won} = tallyOf(played);
  let [streak, longestStreak] = [0, 0];
  const rivals = new Map<string, MatchItem[]>();
  for (const match of [...played].reverse()) {
    streak = outcomeOf(match) === 'won' ? streak + 1 : 0;
    longestStreak = Math.max(longestStreak, streak);
    if (match.opponent) rivals.set(match.opponent, [...(rivals.get(match.opponent) ?? []), match]);
  }
  return {
    played,
    winRate: played.length ? Math.round((won / played.length) * 100) : 0,
    longestStreak,
    biggestGain: Math.max(0, ...played.map(({pointsChange = 0}) => pointsChange)),
    singles: tallyOf(played.filter(({format}) => format === 'Tekler')),
    doubles: tallyOf(played.filter(({format}) => format === 'Çiftler')),
    /** Whom the member met most often, the earliest first among equals. */
    rivals: [...rivals]
      .sort(([, a], [, b]) => b.length - a.length)
      .slice(0, MOST_RIVALS)
      .map(([name, met]) => ({name, ...tallyOf(met)})),
  };
}

/** "2G · 1B · 3M" */
export const tallyText = ({won, drew, lost}: Tally, separator = ' · '): string =>
  [`${won}G`, drew > 0 && `${drew}B`, `${lost}M`].filter(Boolean).join(separator);
