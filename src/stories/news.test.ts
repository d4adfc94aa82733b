import {titleParts} from './news';

test.each([
  ['Skoru gir, puanın hemen değişsin', ['Skoru gir,', 'puanın hemen değişsin']],
  ['  Yeni   sezon ', ['Yeni', 'sezon']],
  ['Duyuru', ['Duyuru', '']],
])('%j is shown as %j', (title, parts) => expect(titleParts(title)).toEqual(parts));
