import {locative} from './locative';

test.each([
  ['Kadıköy', "Kadıköy'de"],
  ['Beşiktaş', "Beşiktaş'ta"],
  ['Üsküdar', "Üsküdar'da"],
  ['Etimesgut', "Etimesgut'ta"],
  ['Şişli', "Şişli'de"],
  ['IĞDIR', "IĞDIR'da"],
])('in %s: %s', (place, expected) => expect(locative(place)).toBe(expected));
