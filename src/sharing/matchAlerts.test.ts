import type {Notification} from '@/social/NotificationsProvider';
import {alertOf, listingIn, nextAlert} from './matchAlerts';

const ID = '0a1b2c3d-0000-4000-8000-00000000000f';
const NOW = Date.parse('2027-03-01T12:00:00Z');
const note = (id: number, hoursAgo: number, changed: Partial<Notification> = {}): Notification => ({
  id,
  actor_id: null,
  kind: 'match_reminder',
  title: 'Maçına 2 saat kaldı',
  body: '',
  link: '/matches',
  created_at: new Date(NOW - hoursAgo * 3_600_000).toISOString(),
  read_at: null,
  ...changed,
});

const never = () => false;

test('the newest comes first, until it is read, put aside or three days old', () => {
  const items = [
    note(1, -1),
    note(2, 1, {kind: 'like'}),
    note(3, 2, {read_at: 'now'}),
    note(4, 71),
    note(5, 72),
    note(6, 3, {created_at: 'gestern'}),
  ];
  const next = (...dismissed: number[]) => nextAlert(items, dismissed, never, never, NOW)?.id;
  expect([next(), next(1), next(1, 4)]).toEqual([1, 4, undefined]);
});

test('before a match only its newest news steps in front, and none once it has begun', () => {
  const about = (id: string) => ({link: `/matches?post=${id}`});
  const [first, second] = [ID, ID.replace('0a', '0b')];
  const items = [
    note(1, 1, {...about(first), read_at: 'now'}),
    note(2, 2, {...about(first), kind: 'match_roster'}),
    note(3, 3, {...about(first), kind: 'rate_prompt'}),
    note(4, 4, {...about(second), kind: 'match_pick'}),
    note(5, 5, {kind: 'match_roster', title: 'Bora senin yerine oynamıyor'}),
  ];
  const next = (begun: string, ...dismissed: number[]) =>
    nextAlert(items, dismissed, id => id === begun, never, NOW)?.id;
  expect([next(''), next('', 3), next(second, 3)]).toEqual([3, 4, 5]);
});

test('nobody is called to a match that was called off, until it is settled anew', () => {
  const [settled, off, reminded] = [
    note(3, 1, {link: `/matches?post=${ID}`, kind: 'match_roster'}),
    note(2, 2, {link: `/matches?post=${ID}`, kind: 'match_not_played'}),
    note(1, 3, {link: `/matches?post=${ID}`}),
  ];
  const next = (...items: Notification[]) => nextAlert(items, [], never, never, NOW)?.id;
  expect([next(reminded), next(off, reminded), next(settled, off, reminded)]).toEqual([1, undefined, 3]);
});

test('the score is asked for only while the match waits for one', () => {
  const about = (id: string) => ({link: `/matches?post=${id}`});
  const [entered, told, waiting] = [ID, ID.replace('0a', '0b'), ID.replace('0a', '0c')];
  const items = [
    note(1, 1, {...about(told), kind: 'result_confirmed', read_at: 'now'}),
    ...[entered, told, waiting].map((id, place) => note(2 + place, 2, {...about(id), kind: 'score_reminder'})),
    note(5, 3, {...about(waiting), kind: 'result_pending'}), // withdrawn since
    note(6, 4, {kind: 'score_reminder', link: '/matches?post='}), // of a tournament
  ];
  const next = (...dismissed: number[]) => nextAlert(items, dismissed, never, id => id === entered, NOW)?.id;
  expect([next(), next(4)]).toEqual([4, 6]);
});

test.each([
  ['/roster-request/7', 'Bora seni maçtan çıkarmak istiyor', 'KADRO DEĞİŞİKLİĞİ', 'Yanıtla'],
  ['/matches', 'Bora maçtan çıkmayı KABUL ETMEDİ', 'KADRO DEĞİŞİKLİĞİ', 'Maçlara git'],
  ['/matches', 'Maça dahil oldun', 'MAÇ ONAYLANDI', 'Maça git'],
])('a roster notification to %s, "%s"', (link, title, eyebrow, action) =>
  expect(alertOf({kind: 'match_roster', title, link})).toMatchObject({eyebrow, action}),
);

test.each([
  [`/matches?post=${ID}`, ID],
  [`/matches?a=1&post=${ID}&b=2`, ID],
  [`/matches?post=${ID.toUpperCase()}`, null],
  [`/matches?repost=${ID}`, null],
  [null, null],
])('the listing in %s', (link, id) => expect(listingIn(link)).toBe(id));
