import {linkSegments} from './linkSegments';

/** Links stand in brackets. */
const marked = (text: string) =>
  linkSegments(text)
    .map(({text, link}) => (link ? `[${text}]` : text))
    .join('');

test.each([
  ['Kort burada: https://kort.example/3?a=1&b=2.', 'Kort burada: [https://kort.example/3?a=1&b=2].'],
  ['(www.pelto.example), HTTP://X.Y!?', '([www.pelto.example]), [HTTP://X.Y]!?'],
  ['pelto.com.tr/maç ve Pelto.COM', '[pelto.com.tr/maç] ve [Pelto.COM]'],
  ['pelto.comda, pelto.com’da', '[pelto.com]da, [pelto.com]’da'],
  ['kort.co.uk', '[kort.co].uk'],
  ['elif@pelto.app', 'elif@[pelto.app]'],
  ['maç.şehir.com', 'maç.ş[ehir.com]'],
  ['Saat 5.30, vb. yarın', 'Saat 5.30, vb. yarın'],
  ['"https://a.b"<https://c.d>', '"[https://a.b]"<[https://c.d]>'],
  ['javascript:alert(1)//x.com', 'javascript:alert(1)//[x.com]'],
  ['Selam', 'Selam'],
])('%j shows as %j', (text, shown) => expect(marked(text)).toBe(shown));

test('an empty text has no piece, and a long one without a link is searched at once', () => {
  expect(linkSegments('')).toEqual([]);
  const start = performance.now();
  for (const part of ['a', 'a-', 'a.']) expect(linkSegments(part.repeat(1000))).toHaveLength(1);
  expect(performance.now() - start).toBeLessThan(500);
});
