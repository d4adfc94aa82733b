import {
  ageProblem,
  emailProblem,
  nameProblem,
  namesWith,
  onlyCode,
  suggestUsername,
  usernameProblem,
} from './accountRules';

test.each([
  ['Şeker Ağaç  Üzüm', 'seker.agac.uzum'],
  ['  IŞIL İNCİ ', 'isil.inci'],
  ['Âdil Hâkî Sûfî', 'adil.haki.sufi'],
  ["Ali-Can O'Brien", 'alican.obrien'],
  ['Muhammet Abdurrahman Yılmaz', 'muhammet.abdurrahman.yil'],
  ['Анна Ким', ''],
])('the suggested username of %j is %j', (name, username) => expect(suggestUsername(name)).toBe(username));

test('each answer is refused at its own border', () => {
  const refused = (problem: (answer: never) => string | null, answers: (string | number)[]) =>
    answers.filter(answer => problem(answer as never) !== null);
  expect(refused(nameProblem, ['', 'Elif', 'A B', ' A B ', 'Al B', 'A   B', 'Elif Kaya'])).toEqual([
    '',
    'Elif',
    'A B',
    ' A B ',
  ]);
  expect(refused(ageProblem, [Number.NaN, 0, 12, 13, 99, 100])).toEqual([Number.NaN, 0, 12, 100]);
  expect(refused(usernameProblem, ['ab', 'abc', 'a.b_9', 'şeker', 'Elif', 'a'.repeat(24), 'a'.repeat(25)])).toEqual([
    'ab',
    'şeker',
    'Elif',
    'a'.repeat(25),
  ]);
  expect(refused(emailProblem, [' a@b.co ', 'a b@c.de', 'a@b', '@b.co', 'a@.c'])).toEqual([
    'a b@c.de',
    'a@b',
    '@b.co',
    'a@.c',
  ]);
});

test('only a child is told that the app is not for children', () => {
  expect([-3, 12, 0, 120].map(age => ageProblem(age)?.includes('13'))).toEqual([true, true, false, false]);
});

test.each([
  ['ab-12 c9x', 'AB12C9'],
  ['şifre1', 'IFRE1'],
])('the invite code keeps of %j %j', (text, code) => expect(onlyCode(text)).toBe(code));

const cities = ['Iğdır', 'İstanbul', 'İzmir', 'Muğla'];
test.each([
  ['', cities],
  ['İSTAN', ['İstanbul']],
  ['ı', ['Iğdır']],
  ['ISTAN', ['İstanbul']],
  ['mugla ', ['Muğla']],
  ['paris', []],
])('the search for %j finds %j', (text, found) => expect(namesWith(text, cities)).toEqual(found));
