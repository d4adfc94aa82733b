import {rowFilter} from './rowFilter.ts';

const types = new Map(Object.entries({points: 'int4', city: 'text', at: 'timestamptz', seen: 'bool'}));
const row = {points: 9, city: 'İzmir, Urla', at: '2026-05-01T10:00:00+00:00', seen: false, district: null};

test.each([
  ['points=eq.9', true],
  ['points=lt.10', true], // as numbers, not as texts
  ['points=gt.10', false],
  ['points=lte.9', true],
  ['points=neq.9', false],
  ['points=eq.', false],
  ['points=in.(1, 9)', true],
  ['points=neq.many', false],
  ['city=eq.İzmir, Urla', true],
  ['city=neq.Ankara', true],
  ['at=gte.2026-05-01T13:00:00+03:00', true],
  ['seen=eq.false', true],
  ['district=neq.Kadıköy', false], // as in SQL, nothing compares with null
])('the filter %s: %s', (filter, expected) => expect(rowFilter(filter)?.accepts(row, types)).toBe(expected));

test.each(['points', 'points=9', 'points=like.9', 'points=in.9'])('%s is no filter', text =>
  expect(rowFilter(text)).toBeNull(),
);
