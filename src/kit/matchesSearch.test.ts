import {matchesSearch} from './matchesSearch';

test.each([
  ['İzmir', 'izmir', true],
  ['İzmir', 'IZMIR', true],
  ['Beşiktaş', ' besiktas ', true],
  ['Kadıköy', 'KOY', true],
  ['Kadıköy', '  ', true],
  ['Kadıköy', 'kadi koy', false],
])('%j is found by %j: %s', (name, query, found) => expect(matchesSearch(name, query)).toBe(found));
