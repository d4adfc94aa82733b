import type {MatchItem} from '@/matches/matchItems';
import {matchDateValue, playedMatches, pointsTrend, statistics, tallyText} from './matchRecord';

/** One letter a match, the oldest first: G, B or M. */
const matches = (outcomes: string, fields: Partial<MatchItem>[] = []) =>
  [...outcomes].map(
    (letter, place) =>
      ({
        id: `${place}`,
        completed: true,
        completedAt: `2026-11-${10 + place}T12:00:00Z`,
        resultWon: letter === 'G',
        resultDraw: letter === 'B',
        pointsChange: {G: 20, B: 1, M: -15}[letter],
        format: 'Tekler',
        opponent: 'Bora',
        ...fields[place],
      }) as MatchItem,
  );

test.each([
  ['GGBG', 2, 75],
  ['MGGG', 3, 75],
  ['GMMMMMMM', 1, 13],
  ['BB', 0, 0],
  ['', 0, 0],
])('%s has a streak of %i and a win rate of %i', (outcomes, longestStreak, winRate) =>
  expect(statistics(matches(outcomes))).toMatchObject({longestStreak, winRate}),
);

test('rivals come by how often they were met, then by who came first', () => {
  const names = ['A', 'B', 'C', 'D', 'D', 'C', 'B', 'E', 'B'];
  const {rivals} = statistics(
    matches(
      'GGGGGGGGM',
      names.map(opponent => ({opponent})),
    ),
  );
  expect(rivals.map(({name}) => name)).toEqual(['B', 'C', 'D', 'A']);
  expect(rivals[0] && tallyText(rivals[0])).toBe('2G · 1M');
});

test('the trend ends where the member stands, whatever moved their points before', () =>
  expect(pointsTrend(matches('GMM'), 1000)).toEqual({
    values: [1010, 1030, 1015, 1000],
    net: -10,
    gains: 20,
    losses: -30,
    top: 1030,
  }));

test('a match without a moment is placed by its day, and one without either comes last', () => {
  const [day, none, newest] = matches('GGG', [
    {completedAt: undefined, date: '05.11.2026'},
    {completedAt: undefined, date: ''},
  ]);
  expect(playedMatches([none, day, newest] as MatchItem[]).map(({id}) => id)).toEqual(['2', '0', '1']);
  expect(matchDateValue('05.11.2026')).toBe(new Date(2026, 10, 5).getTime());
});
