const PLAIN: Record<string, string> = {ı: 'i', ğ: 'g', ü: 'u', ş: 's', ö: 'o', ç: 'c', â: 'a'};

const folded = (text: string) =>
  text
    .toLocaleLowerCase('tr')
    .replace(/[ığüşöçâ]/g, letter => PLAIN[letter] ?? letter)
    .trim();

/** Whether the name contains what was typed, with or without the letters of a Turkish keyboard. */
export const matchesSearch = (name: string, query: string): boolean => folded(name).includes(folded(query));
