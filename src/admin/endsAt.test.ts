import {endsAtFrom, endsText} from './endsAt';

const now = new Date(2026, 11, 30, 14, 5).getTime();

test.each([
  [endsAtFrom(1, now), '', ' · 31.12.2026 14:05 tarihine kadar'],
  [endsAtFrom(0, now), '', ' · Süresi doldu'],
  [endsAtFrom(null, now), ' · Süresiz', ' · Süresiz'],
  [undefined, undefined, ''],
])('an end at %j reads %3$j', (endsAt, fallback, text) => expect(endsText(endsAt, fallback, now)).toBe(text));
