import {lower} from './lower';

/** A place with the ending for "in": "Kadıköy'de", "Beşiktaş'ta". */
export function locative(place: string): string {
  const word = lower(place);
  const lastVowel = word.match(/[aeıioöuüâî]/g)?.at(-1) ?? 'e';
  const hard = /[fstkçşhp]$/.test(word);
  return `${place}'${hard ? 't' : 'd'}${'aıouâ'.includes(lastVowel) ? 'a' : 'e'}`;
}

// by the last number that is spoken: "bir" to "dokuz", and "sıfır", "on" to "elli"
const AFTER_ONES = ['', 'de', 'de', 'te', 'te', 'te', 'da', 'de', 'de', 'da'];
const AFTER_TENS = ['da', 'da', 'de', 'da', 'ta', 'de'];

/** A text that ends with a time, with the ending for "at": "20:00'de", "5 Kasım 10:30'da". */
export function atTime(text: string): string {
  const [hour = 0, minute = 0] = text.slice(-5).split(':').map(Number);
  const spoken = minute || hour;
  return `${text}'${spoken % 10 ? AFTER_ONES[spoken % 10] : AFTER_TENS[spoken / 10]}`;
}
