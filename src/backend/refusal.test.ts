import {refusal} from './refusal';

test.each([
  ['P0001', 'Kadro kesinleşti, column değiştirilemez.', 'Kadro kesinleşti, column değiştirilemez.'],
  ['', 'TypeError: Failed to fetch', 'İnternet bağlantısı yok gibi görünüyor.'],
  [
    '42501',
    'new row violates row-level security policy',
    'Olmadı. Bu işlem için yetkin yok ya da koşullar sağlanmıyor.',
  ],
  ['23505', 'duplicate key value violates unique constraint', 'Zaten var.'],
  ['PGRST202', 'Could not find the function', 'Bu özellik henüz sunucuda kurulu değil.'],
  ['57014', 'canceling statement due to statement timeout', 'Olmadı.'],
])('%s %j reads %j', (code, message, text) =>
  expect(refusal({code, message}, 'Olmadı.', {duplicate: 'Zaten var.'})).toBe(text),
);
