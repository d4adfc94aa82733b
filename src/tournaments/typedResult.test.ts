import type {SetRow} from '@/matches/scoreEntry';
import {typedResult} from './typedResult';

const NO_WINNER = 'Kazanan belli değil; eleme maçı bir kazananla bitmeli.';

// The fields as typed, "_" for an empty one; then what is sent in a group, and in the tree.
test.each<[typed: string, inGroup: string, inTree: string]>([
  ['_-_ _-_', 'En az bir set gir.', 'En az bir set gir.'],
  ['6-_', 'En az bir set gir.', 'En az bir set gir.'],
  ['6-4 3-6 10-8', 'A 6-4 3-6 10-8', 'A 6-4 3-6 10-8'],
  ['4-6 06-7 3-_', 'B 4-6 6-7', 'B 4-6 6-7'],
  ['6-4 3-6', 'D 6-4 3-6', NO_WINNER],
  ['6-4 1-5', 'D 6-4 1-5 (yarıda)', NO_WINNER],
  ['31-4', 'Skorları kontrol et.', 'Skorları kontrol et.'],
])('%s', (typed, inGroup, inTree) => {
  const rows = typed.split(' ').map(set => set.replaceAll('_', '').split('-') as SetRow);
  const sent = [true, false].map(allowDraw => {
    const {winner, score, problem} = typedResult(rows, allowDraw);
    return problem ?? `${winner} ${score}`;
  });
  expect(sent).toEqual([inGroup, inTree]);
});
