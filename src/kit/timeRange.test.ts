import {timeRange} from './timeRange';

test.each([
  ['9:30', 1, '09:30–10:30'],
  ['23:15', 1, '23:15–00:15'],
  [' 07:05 ', 2, '07:05–09:05'],
  ['10:30 (kort 2)', 1, '10:30–11:30'],
  ['akşam', 1, 'akşam'],
  ['', 1, ''],
  [null, 1, ''],
])('timeRange(%j, %i) is %j', (start, hours, expected) => expect(timeRange(start, hours)).toBe(expected));
