import {plainLetters} from './plainLetters';

/** Whether the name contains what was typed, with or without the letters of a Turkish keyboard. */
export const matchesSearch = (name: string, query: string): boolean =>
  plainLetters(name).includes(plainLetters(query).trim());
