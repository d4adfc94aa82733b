import {readScore, type SetRow, verdictOf} from './scoreEntry';

const LEVEL = 'Tamamlanan setler eşit: berabere.';
const NO_SET = 'Tamamlanan set yok: toplam oyuna bakıldı.';
const left = (sets: string, because: string) => `${sets}. set yarıda kaldı (kort süresi vb.). ${because}`;

// The boxes as typed, "_" for an empty one; then what is sent, who wins by it and what the member reads.
test.each([
  ['6-4 6-3', '6-4 6-3', 'A', '2–0 set', null],
  ['4-6 3-6', '4-6 3-6', 'B', '2–0 set', null],
  ['06-4', '6-4', 'A', '1–0 set', null],
  ['6-4 4-6', '6-4 4-6', 'D', 'setler 1–1', null],
  ['6-4 4-6 10-9', '6-4 4-6 10-9 (yarıda)', 'D', 'setler 1–1', left('3', LEVEL)],
  ['6-4 0-5', '6-4 0-5 (yarıda)', 'D', 'set 1–0 ama toplam oyun 6–9', expect.stringContaining('öne geçti')],
  ['6-4 2-3', '6-4 2-3 (yarıda)', 'A', '1–0 set', expect.stringContaining('öne geçmedi')],
  ['3-5', '3-5 (yarıda)', 'B', 'toplam oyun 5–3', left('1', NO_SET)],
  ['6-6', '6-6 (yarıda)', 'D', 'toplam oyun 6–6', left('1', NO_SET)],
  ['5-5 2-1', '5-5 2-1 (yarıda)', 'A', 'toplam oyun 7–6', left('1 ve 2', NO_SET)],
  ['6-4 _-_ 10-8', '6-4 10-8 (yarıda)', 'A', '1–0 set', expect.stringMatching(/^2\. set/)], // only a third set is played to ten
])('%s', (typed, score, code, by, note) => {
  const rows = typed.split(' ').map(set => set.replaceAll('_', '').split('-') as SetRow);
  const entry = readScore(rows);
  expect(entry).toMatchObject({score, winner: code === 'D' ? null : code, draw: code === 'D'});
  expect(verdictOf(entry.decision)).toEqual({by, note});
});

test('a row with an empty box is no set, and the unfinished one is marked where it stands', () => {
  expect(
    readScore([
      ['6', ''],
      ['', ''],
      ['', ''],
    ]),
  ).toMatchObject({score: '', winner: null, draw: false});
  expect(
    readScore([
      ['6', '4'],
      ['', ''],
      ['5', '5'],
    ]).unfinishedRows,
  ).toEqual([2]);
});
