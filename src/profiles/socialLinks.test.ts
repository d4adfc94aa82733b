import {readSocialLinks} from './socialLinks';

test.each([
  ['+90 (532) 123-45-67', '905321234567'],
  ['0532 123 45 67', '905321234567'],
  ['532 123 45 67', '905321234567'],
  ['2121234567', '2121234567'],
  ['0044 7911 123456', '447911123456'],
  ['  ', null],
])('the number %j is stored as %j', (text, whatsapp) =>
  expect(readSocialLinks(text, '').links?.whatsapp).toBe(whatsapp),
);

test.each([
  ['@elif.yildiz', 'elif.yildiz'],
  ['https://www.Instagram.com/Elif_Yildiz/?hl=tr', 'Elif_Yildiz'],
  ['instagram.com/elif', 'elif'],
  ['x'.repeat(30), 'x'.repeat(30)],
  ['', null],
])('the name %j is stored as %j', (text, instagram) =>
  expect(readSocialLinks('', text).links?.instagram).toBe(instagram),
);

test.each([
  ['123456789', '', 'WhatsApp'],
  ['1'.repeat(16), '', 'WhatsApp'],
  ['yok', '@', 'WhatsApp'],
  ['', '@', 'Instagram'],
  ['', 'elif-yildiz', 'Instagram'],
  ['', 'elif yıldız', 'Instagram'],
  ['', 'x'.repeat(31), 'Instagram'],
])('%j and %j are refused for the %s', (number, handle, named) =>
  expect(readSocialLinks(number, handle).error).toMatch(new RegExp(`^${named} .* geçersiz`)),
);
