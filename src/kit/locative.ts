/** A place with the ending for "in": "Kadıköy'de", "Beşiktaş'ta". */
export function locative(place: string): string {
  const word = place.toLocaleLowerCase('tr');
  const lastVowel = word.match(/[aeıioöuüâî]/g)?.at(-1) ?? 'e';
  const hard = /[fstkçşhp]$/.test(word);
  return `${place}'${hard ? 't' : 'd'}${'aıouâ'.includes(lastVowel) ? 'a' : 'e'}`;
}
