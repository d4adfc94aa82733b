import type {PlayerTraits} from '@/matches/playerDirectory';
import {activeFilterCount, EMPTY_FILTERS, matchesFilters, type RankingFilters} from './rankingFilters';

const member = {id: 'a', isMe: false, avatarUrl: null};
const traits: PlayerTraits = {age: 50, level: 'orta', play_format: 'ikisi', play_times: ['hafta_sonu'], gender: 'K'};

test.each<[Partial<RankingFilters>, boolean]>([
  [{}, true],
  [{format: 'tekler'}, true],
  [{age: '36-50', gender: 'K'}, true],
  [{age: '45+'}, true],
  [{age: '50+'}, false], // that band begins a year later
  [{level: 'ileri'}, false],
  [{time: 'hafta_ici_sabah'}, false],
  [{withPhoto: true}, false],
  [{following: true}, false],
])('%j lets the member through: %s', (filters, through) =>
  expect(matchesFilters(member, traits, {...EMPTY_FILTERS, ...filters}, () => false)).toBe(through),
);

test('the member stays in the list of those they follow, and who says nothing of themselves passes no choice', () => {
  expect(matchesFilters({...member, isMe: true}, traits, {...EMPTY_FILTERS, following: true}, () => false)).toBe(true);
  expect(matchesFilters(member, undefined, {...EMPTY_FILTERS, age: '13-25'}, () => false)).toBe(false);
});

test('every set filter counts once', () =>
  expect(activeFilterCount({...EMPTY_FILTERS, age: '45+', gender: 'K', withPhoto: true})).toBe(3));
