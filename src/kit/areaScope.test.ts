import {type AreaScope, isInArea} from './areaScope';

const home = {city: 'İSTANBUL', district: 'Kadıköy'};
test.each<[AreaScope, string, string | null, boolean]>([
  ['district', 'istanbul', 'kadıköy', true],
  ['district', 'istanbul', 'kadikoy', false],
  ['district', 'Ankara', 'Kadıköy', false],
  ['city', 'İstanbul', null, true],
  ['all', 'Ankara', null, true],
])('in the %s: %s, %s is %s', (scope, city, district, found) =>
  expect(isInArea({city, district}, home, scope)).toBe(found),
);
