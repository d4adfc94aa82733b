import {atTime, locative} from './locative';

test.each([
  ['Kadıköy', "Kadıköy'de"],
  ['Beşiktaş', "Beşiktaş'ta"],
  ['Üsküdar', "Üsküdar'da"],
  ['Etimesgut', "Etimesgut'ta"],
  ['Şişli', "Şişli'de"],
  ['IĞDIR', "IĞDIR'da"],
])('in %s: %s', (place, expected) => expect(locative(place)).toBe(expected));

test.each([
  ["'da", ['00:00', '06:00', '09:00', '10:00', '16:00', '19:00', '12:06', '12:09', '12:10', '12:30', '23:59']],
  ["'de", ['01:00', '02:00', '07:00', '08:00', '20:00', '22:00', '15:01', '15:02', '15:07', '15:08', '15:20', '15:50']],
  ["'te", ['03:00', '04:00', '05:00', '15:00', '23:00', '20:03', '20:04', '09:05', '20:45']],
  ["'ta", ['20:40', '5 Kasım 20:40']],
])('%s follows %j', (ending, times) => expect(times.map(atTime)).toEqual(times.map(time => time + ending)));
