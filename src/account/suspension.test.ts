import {suspensionText} from './suspension';

const now = Date.parse('2026-12-30T12:00:00Z');

test.each([
  [null, null],
  ['', null],
  ['infinity', null],
  ['2026-12-30T11:59:00Z', null],
  ['2026-12-30T12:01:00Z', /^Hesabın 30 Aralık 2026 \d\d:\d\d tarihine kadar askıda\.$/],
  ['2899-06-01T00:00:00Z', /2899/],
  ['2999-01-01T00:00:00Z', /^Hesabın süresiz/],
])('until %s', (banned_until, text) => {
  const told = suspensionText({banned_until}, now);
  if (text) expect(told).toMatch(text);
  else expect(told).toBeNull();
});
