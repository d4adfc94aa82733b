import type {RegionFeature} from '@/data/regionShapes';
import {drawRegions} from './mapDrawing';
import {mapPage, tapOf} from './mapPage';

const square = (name: string, west: number, city?: string): RegionFeature => ({
  type: 'Feature',
  properties: city ? {kind: 'district', name, city} : {kind: 'city', name},
  geometry: {
    type: 'Polygon',
    coordinates: [
      [
        [west, 0],
        [west + 1, 0],
        [west + 1, 1],
        [west, 1],
        [west, 0],
      ],
    ],
  },
});
const features = [square('Ağrı', 0), square('Van', 1), square('Merkez', 0, 'Ağrı')];

test('neighbours touch, and the smaller of two figures that would gives way', () => {
  const {regions, labels} = drawRegions(features, null, {Ağrı: 1, Van: 5});
  expect(regions.map(({name}) => name)).toEqual(['Ağrı', 'Van']);
  expect(labels.map(({count}) => count)).toEqual([5, 1]);
  const close = [square('A', 0), square('B', 0.01), square('C', 30)];
  expect(drawRegions(close, null, {A: 1, B: 2, C: 3}).labels.map(({count}) => count)).toEqual([3, 2]);
});

test('a province shows its own districts, whatever the case of its name', () =>
  expect(drawRegions(features, 'AĞRI', {}).regions.map(({name}) => name)).toEqual(['Merkez']));

test('a name that came with a link stays a name', () => {
  const selectedCity = '</script><script>alert(1)</script>';
  const page = mapPage([square('"><b>', 0, selectedCity)], {selectedCity, selectedDistrict: null, playerCounts: {}});
  expect(page.match(/<script/g)).toHaveLength(1);
  expect(page).not.toContain('<b>');
});

test.each([
  ['{"kind":"city","name":"Van"}', {kind: 'city', name: 'Van'}],
  ['{"kind":"planet"}', null],
  ['setImmediate$0.1', null],
  [{}, null],
])('the message %j is the tap %j', (message, tap) => expect(tapOf(message)).toEqual(tap));
