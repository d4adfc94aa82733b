import {friendly} from './friendly';

test.each([
  ['new row violates row-level security policy', 'Olmadı. Bu işlem için yetkin yok ya da koşullar sağlanmıyor.'],
  ['duplicate key', 'Bu maç için zaten bir sonuç girilmiş.'],
  ['Kadro kesinleşti, column değiştirilemez.', 'Kadro kesinleşti, column değiştirilemez.'],
  ['TypeError: Failed to fetch', 'İnternet bağlantısı yok gibi görünüyor.'],
  ['JWT expired', 'Olmadı.'],
  [' no ', 'Olmadı.'],
  ['Maça katılmak için profil fotoğrafı eklemelisin.', 'Maça katılmak için profil fotoğrafı eklemelisin.'],
])('%j reads %j', (message, text) => expect(friendly(message, 'Olmadı.')).toBe(text));
