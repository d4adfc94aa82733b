import {lower} from './lower';

const PLAIN: Record<string, string> = {ı: 'i', ğ: 'g', ü: 'u', ş: 's', ö: 'o', ç: 'c', â: 'a', î: 'i', û: 'u'};

/** In lower case and without the letters that only a Turkish keyboard has. */
export const plainLetters = (text: string): string =>
  lower(text).replace(/[ığüşöçâîû]/g, letter => PLAIN[letter] ?? letter);
