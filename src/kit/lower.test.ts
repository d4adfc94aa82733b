import {lower} from './lower';
import {upper} from './upper';

test('every letter changes as by the Turkish rules of the system', () => {
  const letters = Array.from({length: 0xd800}, (_, code) => String.fromCharCode(code));
  expect(letters.filter(letter => lower(letter) !== letter.toLocaleLowerCase('tr'))).toEqual([]);
  expect(letters.filter(letter => upper(letter) !== letter.toLocaleUpperCase('tr'))).toEqual([]);
});
