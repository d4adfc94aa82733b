import type {CoachListing} from './lessonRecords';
import {levelsText, priceText, wholeLira} from './lessons';

test.each<[CoachListing['levels'], string]>([
  [[], 'Her seviye'],
  [['ileri', 'orta', 'baslangic'], 'Her seviye'],
  [['orta', 'baslangic'], 'Orta, Başlangıç'],
])('levels %j read %j', (levels, text) => expect(levelsText(levels)).toBe(text));

test.each([
  [2200, 60, '2.200 TL / 60 dk'],
  [0, 45, 'Ücret görüşülür · 45 dk'],
])('a price of %i for %i minutes reads %j', (price, duration_min, text) =>
  expect(priceText({price, duration_min})).toBe(text),
);

test.each([
  ['', 0],
  ['1.500', 1500],
  ['850,50 TL', 850],
  ['12345678901', 1e9],
])('a typed price of %j is %i', (typed, price) => expect(wholeLira(typed)).toBe(price));
