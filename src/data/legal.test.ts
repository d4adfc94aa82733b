import {LEGAL, privacySections, termsSections} from './legal';

test('the legal texts follow the settings, and say so where one is missing', () => {
  const texts = () =>
    [privacySections(), termsSections()].map(sections => sections.flatMap(s => s.paragraphs).join('\n'));
  const saved = {...LEGAL};
  Object.assign(LEGAL, {controller: '', contactEmail: '', updatedAt: '1 Ocak 2027'});
  const [privacy, terms] = texts();
  expect(privacy?.match(/\[.+? eklenecek\]/g)).toEqual([
    '[veri sorumlusunun adı eklenecek]',
    '[iletişim e-postası eklenecek]',
    '[iletişim e-postası eklenecek]',
  ]);
  expect(terms).toContain('[iletişim e-postası eklenecek]');
  for (const text of [privacy, terms]) expect(text).toMatch(/Son güncelleme: 1 Ocak 2027\.$/);

  Object.assign(LEGAL, saved);
  expect(texts().join()).not.toContain('eklenecek');
});
