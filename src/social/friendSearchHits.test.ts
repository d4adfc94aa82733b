import type {Player} from '@/matches/players';
import {friendSearchHits} from './friendSearchHits';

const player = (name: string, username: string | null, isMe = false) => ({name, username, isMe}) as Player;
const players = [
  player('İrem Şahin', 'irem.sahin'),
  player('Irmak Su', null),
  player('İrem Ben', 'ben', true),
  ...Array.from({length: 9}, (_, index) => player(`Can ${index}`, `can${index}`)),
];

test.each([
  ['i', []],
  [' i ', []],
  ['İRE', ['İrem Şahin']],
  ['IR', ['Irmak Su']],
  ['@irem', ['İrem Şahin']],
  ['can', Array.from({length: 8}, (_, index) => `Can ${index}`)],
])('%j finds %j', (text, names) => expect(friendSearchHits(players, text).map(({name}) => name)).toEqual(names));
