import {PELTO_INSTAGRAM_URL} from '@/sharing/shareRewards';
import {formatPrice, productOrderUrl} from './market';

test.each([
  [0, 'Ücretsiz'],
  [5, '5 ₺'],
  [9_999_999, '9.999.999 ₺'],
])('%i reads %j', (price, text) => expect(formatPrice(price)).toBe(text));

test.each([
  ['https://', PELTO_INSTAGRAM_URL],
  ['http://magaza.example', PELTO_INSTAGRAM_URL],
  ['https://magaza.example/top', 'https://magaza.example/top'],
])('%j is ordered at %j', (buy_url, url) => expect(productOrderUrl({buy_url})).toBe(url));
