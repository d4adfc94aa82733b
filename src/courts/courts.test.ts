import {type Court, isFound, mapsUrl, sampleCourts} from './courts';

const court: Court = {...(sampleCourts[0] as Court), name: 'Kort', address: null, district: '', city: 'İstanbul'};

test.each([
  ['istanbul', true],
  [' KORT ', true],
  ['  ', true],
  ['ISTANBUL', false], // a dotless I is another letter
])('a search for %j finds the court: %s', (search, found) => expect(isFound(court, search)).toBe(found));

test('the way to a court is its own link, or a search for what is known of it', () => {
  expect(mapsUrl(court)).toMatch(/\/maps\/search\/\?api=1&query=Kort%2C%20%C4%B0stanbul$/);
  expect(mapsUrl({...court, maps_url: 'https://harita.example/1'})).toBe('https://harita.example/1');
});
