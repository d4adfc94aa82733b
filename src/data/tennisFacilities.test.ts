import {tennisRegions} from './regions';
import {facilitiesIn, ibbTennisFacilities} from './tennisFacilities';

test('each facility has a name of its own and lies in a district that members can choose', () => {
  const districts = tennisRegions.find(({city}) => city === 'İstanbul')?.districts;
  expect(new Set(ibbTennisFacilities.map(({name}) => name)).size).toBe(19);
  for (const {district} of ibbTennisFacilities) expect(districts).toContain(district);
});

test.each([
  ['İstanbul', 'Pendik', ['Kaynarca Spor Tesisi', 'Pendik Çamlık Spor Tesisi', 'Pendik Sahil Tenis Kortları']],
  ['İstanbul', ' KÂĞITHANE ', ['Hasbahçe Tenis Kortları']],
  ['İstanbul', 'Beşiktaş', []],
  ['Kocaeli', 'Pendik', []],
])('in %s, %s: %j', (city, district, names) => {
  expect(facilitiesIn({city, district}).map(({name}) => name)).toEqual(names);
});
