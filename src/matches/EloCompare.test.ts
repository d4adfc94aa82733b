import {chanceText} from './EloCompare';

test.each([
  [0.009, "%1'den az"],
  [0.01, '%1'],
  [0.99, '%99'],
  [0.999, "%99'dan fazla"],
])('a chance of %d reads %s', (chance, text) => expect(chanceText(chance)).toBe(text));
