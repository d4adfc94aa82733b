import {makeDemoMemberCounts} from './communityFeed';

const regions = [
  {city: 'Adana', districts: ['Ceyhan', 'Kozan']},
  {city: 'Ankara', districts: []},
  {city: 'Antalya', districts: []},
];

test('the made-up members are spread by the names of the places, without a rest', () => {
  expect(makeDemoMemberCounts(null, regions)).toEqual({Türkiye: 1248, Adana: 271, Ankara: 471, Antalya: 506});
  const {Ceyhan = 0, Kozan = 0} = makeDemoMemberCounts('Adana', regions);
  expect(Ceyhan + Kozan).toBe(271);
  const {Türkiye, ...provinces} = makeDemoMemberCounts();
  expect(Object.values(provinces).reduce((sum, count) => sum + count)).toBe(Türkiye);
});
