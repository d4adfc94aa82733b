import {matchClock, matchDay, matchTime} from '@/matches/matchTime';
import {choicesAt, courtRegion, listingOf, type NewMatch, problemOf, startingMatch} from './newMatch';

const NOW = matchTime('10.01.2027', '12:00');
const PENDIK = {city: 'İstanbul', district: 'Pendik'};
const ahead = (hours: number, minutes = 0) => {
  const start = NOW + (hours * 60 + minutes) * 60_000;
  return {date: matchDay(start), time: matchClock(start)};
};
const match = (changes: Partial<NewMatch> = {}): NewMatch => ({
  ...startingMatch({}, NOW),
  venue: 'Kaynarca Spor Tesisi',
  ...changes,
});
const problem = (changes: Partial<NewMatch>, region: typeof PENDIK | null = PENDIK) =>
  problemOf(match(changes), region, NOW);

test('a link fills the form; only a poll with a day and an hour fixes them', () => {
  expect(startingMatch({}, NOW)).toMatchObject({...ahead(72), time: '18:30', format: 'Tekler', friendly: false});
  expect(startingMatch({pollId: 'p', date: '14.01.2027', time: '20:00', format: 'Çiftler'}, NOW)).toMatchObject({
    date: '14.01.2027',
    time: '20:00',
    format: 'Çiftler',
  });
  expect(startingMatch({date: '14.01.2027', time: '20:00', format: 'Karma çiftler', friendly: '1'}, NOW)).toMatchObject(
    {time: '18:30', format: 'Tekler', friendly: true},
  );
});

test('a court lies where members can play, or nowhere', () => {
  expect(courtRegion(PENDIK)).toEqual(PENDIK);
  expect(courtRegion({...PENDIK, district: 'Pendik Merkez'})).toBeNull(); // as an operator may have typed it
});

test.each([
  [30, 24],
  [20, 12],
  [5, 24], // no time for either
])('a match that a poll set %i hours ahead has its roster settled %i hours before', (hours, expected) => {
  const poll = {pollId: 'p', ...ahead(hours)};
  expect(startingMatch(poll, NOW).confirmHours).toBe(expected);
});

test.each<[string, Partial<NewMatch>, string | null]>([
  ['no venue', {venue: '  '}, 'Kort bilgilerini doldur.'],
  ['a facility with both courts', {venue: 'Pendik Çamlık Spor Tesisi'}, 'Açık veya kapalı kort seç.'],
  ['a venue of one’s own', {ownVenue: true, venue: ''}, 'Açık veya kapalı kort seç.'],
  ['an impossible day', {date: '31.02.2027'}, 'Tarihi GG.AA.YYYY biçiminde gir.'],
  ['an hour that is none', {time: '24:00'}, 'Saati 24 saat biçiminde gir (örn. 18:30).'],
  ['30 minutes ahead', ahead(0, 30), 'Maç saati en az 30 dakika sonra olmalı.'],
  ['31 minutes ahead', ahead(0, 31), null],
  [
    'picking the players too late',
    {...ahead(12, 59), pickMode: 'manual', confirmHours: 12},
    'Maça 13 saatten az kaldığı için sadece "İlk katılanlar" seçilebilir.',
  ],
  ['picking them in time', {...ahead(13), pickMode: 'manual', confirmHours: 12}, null],
  [
    'a roster that would be settled at once',
    ahead(20),
    'Kadro, ilan açıldıktan en az 1 saat sonra kesinleşmeli. Daha kısa bir süre seç ya da maç tarihini ileri al.',
  ],
])('%s: %j', (_name, changes, expected) => expect(problem(changes)).toBe(expected));

test('a listing needs a district', () => {
  expect(problem({}, null)).toBe('Profilinden bir aktif semt seç.');
});

test.each([
  [24, 56, [12, 24]],
  [12, 55, [12]],
  [12, 54, []],
])('%i hours %i minutes ahead the roster can be settled %j hours before', (hours, minutes, leads) => {
  expect(choicesAt(match(ahead(hours, minutes)), NOW).leads).toEqual(leads);
});

test.each<[Partial<NewMatch>, string]>([
  [{}, 'Kaynarca Spor Tesisi (Açık kort)'],
  [{venue: 'Pendik Çamlık Spor Tesisi', court: 'Kapalı'}, 'Pendik Çamlık Spor Tesisi (Kapalı kort)'],
  [{venue: ' Bizim kort ', ownVenue: true, court: 'Açık'}, 'Bizim kort (Açık kort)'],
  [{venue: 'Florya Spor Tesisi'}, 'Florya Spor Tesisi'], // in another district
])('%j is played at %s', (changes, venue) => {
  expect(listingOf(match(changes), PENDIK, NOW).venue).toBe(venue);
});

test('a roster with no time for a lead is settled when it is full', () => {
  const late = listingOf(match(ahead(5)), PENDIK, NOW, 'poll');
  expect(late).toMatchObject({region: 'Pendik, İstanbul', pickMode: 'first', pollId: 'poll'});
  expect(late).not.toHaveProperty('confirmAt');
  const {confirmHours, confirmAt, expiresAt} = listingOf(match(ahead(48)), PENDIK, NOW);
  expect([confirmHours, Date.parse(expiresAt) - Date.parse(confirmAt as string)]).toEqual([24, 24 * 3_600_000]);
});
