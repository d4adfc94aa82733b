import {redirectSystemPath} from './redirectSystemPath';

const site = 'https://pelto.example';

test.each([
  [`${site}/ilan/?anket=p1&id=l1`, '/poll/p1'],
  [`${site}/ilan/?id=a b`, '/ilan/a%20b'],
  [`${site}/ilan/l1`, '/ilan/l1'],
  [`${site}/ilan/l1?id=`, '/matches'],
  [`${site}/ilanlar/l1`, '/matches'],
  [`${site}/`, `${site}/`],
  ['ilan?anket=p1', '/poll/p1'],
  ['/ilan', '/matches'],
  ['ilanlar', 'ilanlar'],
  ['pelto://reset-password', 'pelto://reset-password'],
  [`${site}/ilan/%E0%A4%A`, `${site}/ilan/%E0%A4%A`],
])('%s leads to %s', (path, route) => expect(redirectSystemPath({path, initial: false})).toBe(route));
