import type {MatchResult} from './matchRecords';
import {resultTeams} from './resultTeams';

const person = (full_name: string) => ({full_name}) as MatchResult['reporter'];
const result = {
  reporter_id: 'ada',
  reporter: person('Ada Ak'),
  partner_id: 'can',
  partner: person('Can Cem'),
  opponent_id: 'ece',
  opponent: person('Ece Er'),
  opponent2_id: 'ali',
  opponent2: null,
  winner_id: 'ece',
  status: 'pending',
  score: '1-6 2–6 (yarıda)',
  reporter_change: -30,
  opponent_change: 30,
  changes: {ada: -28},
  unranked_ids: ['ali'],
} as unknown as MatchResult;

test.each([
  [
    'ada',
    {
      mySide: 'A',
      iWon: false,
      score: '1-6 2–6 (yarıda)',
      myChange: -28,
      otherSideName: 'Ece Er & Oyuncu',
      canConfirm: false,
    },
  ],
  ['can', {mySide: 'A', iWon: false, myChange: -30, canConfirm: false}],
  [
    'ece',
    {
      mySide: 'B',
      iWon: true,
      score: '6-1 6–2 (yarıda)',
      myChange: 30,
      otherSideName: 'Ada Ak & Can Cem',
      canConfirm: true,
    },
  ],
  ['ali', {mySide: 'B', iWon: true, myChange: 0, myUnranked: true, canConfirm: true}],
  ['bora', {mySide: null, iWon: false, myChange: null, otherSideName: 'Ece Er & Oyuncu', canConfirm: false}],
])('as %s sees it', (viewer, view) => expect(resultTeams(result, viewer)).toMatchObject(view));

test('a draw has no winner', () =>
  expect(resultTeams({...result, winner_id: null}, 'ece')).toMatchObject({draw: true, aWon: false, iWon: false}));
