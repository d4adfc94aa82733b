import {kindOf, levelProblem, levelText} from './trainings';

test.each([
  [null, null, 'Her seviye', null, null],
  [null, 1200, 'En fazla 1200 puan', null, 'Bu antrenman en fazla 1200 puan için.'],
  [1000, null, '1000+ puan', 'Bu antrenman 1000 puan ve üstü için.', null],
  [950, 1150, '950–1150 puan', 'Bu antrenman 950 puan ve üstü için.', 'Bu antrenman en fazla 1150 puan için.'],
])('a band of %j to %j reads %j', (min_points, max_points, text, low, high) => {
  const band = {min_points, max_points};
  expect(levelText(band)).toBe(text);
  expect(levelProblem(band, (min_points ?? 1) - 1)).toBe(low);
  expect(levelProblem(band, (max_points ?? 5000) + 1)).toBe(high);
  expect(levelProblem(band, min_points ?? max_points ?? 0)).toBeNull(); // the bounds belong to the band
});

test('an unknown kind looks like the first one', () => expect(kindOf('yoga').label).toBe('Ralli'));
