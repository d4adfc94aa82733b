import {render, screen} from '@testing-library/react-native';
import {ShareCard} from './ShareCard';
import type {ShareCardData, ShareCardPlayer} from './shareCardData';

const player = (name: string, more: Partial<ShareCardPlayer> = {}): ShareCardPlayer => ({
  name,
  avatar: null,
  change: null,
  ...more,
});
const card = (changed: Partial<ShareCardData>): ShareCardData => ({
  label: 'TEKLER',
  teamA: [player('Elif Yıldız', {change: 12, points: 1250, rank: 'Kadıköy #3'})],
  teamB: [player('Ada Er', {change: -12})],
  score: '6-4 6-3',
  winner: 'A',
  date: '',
  venue: '',
  ...changed,
});
const pair = [player('Can Cem', {change: 8, unranked: true, points: 900}), player('Ece Su Er')];

test.each<[string, Partial<ShareCardData>, string[], string[]]>([
  ['the winner', {}, ['Elif Yıldız', '1.250 PELTO puanı  ·  Kadıköy #3'], ['MAÇ SONUCU']],
  ['a winning pair, unranked', {teamA: pair}, ['Can C.\nEce E.', '900 PELTO puanı'], ['+8 puan']],
  ['a draw', {winner: 'D'}, ['MAÇ SONUCU', 'Berabere!'], ['1.250 PELTO puanı  ·  Kadıköy #3']],
  ['a match without a result', {winner: null, score: null}, ['Maç bitti!'], ['6']],
])('a story begins with %s', (_, changed, present, absent) => {
  render(<ShareCard data={card(changed)} shape="story" />);
  for (const text of present) expect(screen.queryAllByText(text)).not.toEqual([]);
  for (const text of absent) expect(screen.queryAllByText(text)).toEqual([]);
});

test.each<[Partial<ShareCardData>, string[], string[]]>([
  [{}, ['+12', '-12', /KAZANDI/ as never], ['VS', 'BERABERE']],
  [{winner: 'D', teamA: pair}, ['BERABERE', 'Puansız', 'Can C.\nEce E.'], []],
  [{winner: null, score: ''}, ['VS'], ['BERABERE']],
])('a square card of %j', (changed, present, absent) => {
  render(<ShareCard data={card(changed)} shape="square" />);
  for (const text of present) expect(screen.queryAllByText(text)).not.toEqual([]);
  for (const text of absent) expect(screen.queryAllByText(text)).toEqual([]);
});
