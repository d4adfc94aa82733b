import {regionKey} from './regionKey';
import map from './regionShapes.json';
import {featuredTennisRegions, tennisRegions} from './regions';

test('the table names every place of the map, in the order of the Turkish alphabet', () => {
  const places = map.features.map(({properties}) => properties);
  const {compare} = new Intl.Collator('tr');
  const cities = places.filter(({kind}) => kind === 'city').map(({name}) => name);
  expect(tennisRegions).toEqual(
    cities.sort(compare).map(city => ({
      city,
      districts: places.flatMap(place => (place.city === city ? place.name : [])).sort(compare),
    })),
  );
  expect(tennisRegions).toHaveLength(81);
  expect(featuredTennisRegions.map(({city}) => city)).toEqual(['İstanbul', 'Ankara', 'İzmir', 'Bursa', 'Antalya']);
  expect(regionKey({district: 'Kadıköy', city: 'İstanbul'})).toBe('Kadıköy, İstanbul');
});
