import type {MatchResult} from '@/matches/matchRecords';
import {matchTime} from '@/matches/matchTime';
import {recentResults, tickerPlayerName} from './tickerItems';

const NOW = matchTime('05.11.2026', '20:00');
const player = (full_name: string) => ({full_name});
const result = (more: object) =>
  ({
    id: 'r',
    status: 'confirmed',
    format: 'Çiftler',
    reporter_id: 'a',
    winner_id: 'b',
    reporter: player('Elif Su Yıldız'),
    partner: player('Onur'),
    opponent: player('Tolga Şen'),
    opponent2: null,
    score: '6-4, 7–5',
    created_at: new Date(NOW - 60_000).toISOString(),
    post: {match_date: '05.11.2026', match_time: '18:30'},
    ...more,
  }) as unknown as MatchResult;

test('a result is told in short', () => {
  expect(recentResults([result({})], NOW)).toEqual([
    {
      key: 'r',
      ago: '2 sa önce',
      label: 'ÇİFTLER',
      teamA: 'E. Su Yıldız & Onur',
      teamB: 'T. Şen',
      sets: [
        [6, 4],
        [7, 5],
      ],
      winner: 'B',
    },
  ]);
});

const at = (match_date: string, match_time: string) => ({post: {match_date, match_time}});
test.each([
  ['a day ago', at('04.11.2026', '20:00'), undefined],
  ['almost a day ago', at('04.11.2026', '20:01'), '24 sa önce'],
  ['later today', at('05.11.2026', '21:00'), undefined],
  ['just now', at('05.11.2026', '20:00'), '1 dk önce'],
  ['59 minutes ago', at('05.11.2026', '19:01'), '59 dk önce'],
  ['89 minutes ago', at('05.11.2026', '18:31'), '1 sa önce'],
  ['without an hour: when it was entered', at('05.11.2026', ''), '1 dk önce'],
  ['not confirmed', {status: 'pending'}, undefined],
])('%s', (_, more, ago) => expect(recentResults([result(more)], NOW)[0]?.ago).toBe(ago));

test('a name of one word stays whole', () => expect(tickerPlayerName('Pelé')).toBe('Pelé'));
