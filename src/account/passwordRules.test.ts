import {onlyDigits, passwordProblem} from './passwordRules';

test.each([
  ['24681', 'Şifre 6 haneli'],
  ['2468101', 'Şifre 6 haneli'],
  ['24681a', 'Şifre 6 haneli'],
  ['246810\n', 'Şifre 6 haneli'],
  ['٢٤٦٨١٠', 'Şifre 6 haneli'],
  ['999999', 'aynı rakamın tekrarı'],
  ['567890', 'sıralı olamaz'],
  ['098765', 'sıralı olamaz'],
  ['159753', 'çok bilinen'],
  ['678901', null], // runs on past the 0, so it is no plain sequence
  ['246810', null],
])('passwordProblem(%j) is %j', (password, problem) =>
  problem ? expect(passwordProblem(password)).toMatch(problem) : expect(passwordProblem(password)).toBeNull(),
);

test('a password field keeps the first six digits', () =>
  expect(['12-34 56 78', 'şifre', '１２٣4'].map(onlyDigits)).toEqual(['123456', '', '4']));
