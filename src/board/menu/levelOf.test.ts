import {levelOf} from './levelOf';

test.each([
  [700, 'Gelişen oyuncu', 3],
  [1000, 'Başlangıç seviyesi', 33],
  [1100, 'Orta seviye', 3],
  [1300, 'İleri seviye', 33],
  [1700, 'Elit', 100],
])('%i points: %s, %i%%', (points, label, percent) => expect(levelOf(points)).toMatchObject({label, percent}));
