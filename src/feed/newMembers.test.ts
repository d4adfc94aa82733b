import {joinAge, joinedTitle} from './newMembers';

const joins = [{full_name: 'Defne Arı'}, {full_name: 'Alp Yücel'}, {full_name: 'Ceyda Tan'}];

test.each([
  [joins, 12, 'Defne, Alp ve 10 kişi'],
  [joins, 2, 'Defne ve Alp'],
  [joins, 0, 'Defne ve Alp'],
  [joins.slice(0, 1), 1, 'Defne'],
  [[{full_name: null}], 1, 'Oyuncu'],
])('%j and %i in the week: %s', (members, week, title) => expect(joinedTitle(members, week)).toBe(title));

test.each([
  [-1, 'az önce'],
  [59 / 60, 'az önce'],
  [23.99, '23 saat önce'],
  [47, '1 gün önce'],
])('%d hours ago is %j', (hours, text) =>
  expect(joinAge(new Date(1e12 - hours * 3_600_000).toISOString(), 1e12)).toBe(text),
);
