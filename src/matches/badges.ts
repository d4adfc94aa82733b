import type {IconName} from '@/kit/Ic';

export interface Badge {
  code: string;
  title: string;
  /** The rule by which it is earned. */
  detail: string;
  icon: IconName;
  color: string;
}

const badge = (code: string, title: string, detail: string, icon: IconName, color: string): Badge => ({
  code,
  title,
  detail,
  icon,
  color,
});

/** Every badge, in the order in which they show. The backend awards them. */
export const BADGES: readonly Badge[] = [
  badge('ilk_mac', 'İlk maç', 'İlk puanlı maçını oyna', 'tennisball', '#DDF400'),
  badge('ilk_galibiyet', 'İlk galibiyet', 'İlk maçını kazan', 'trophy-outline', '#DDF400'),
  badge('mac_10', '10 maç', '10 puanlı maç oyna', 'calendar', '#5BB8FF'),
  badge('mac_50', '50 maç', '50 puanlı maç oyna', 'calendar', '#5BB8FF'),
  badge('mac_100', '100 maç', '100 puanlı maç oyna', 'calendar', '#5BB8FF'),
  badge('galibiyet_10', '10 galibiyet', '10 maç kazan', 'ribbon', '#DDF400'),
  badge('galibiyet_50', '50 galibiyet', '50 maç kazan', 'ribbon', '#DDF400'),
  badge('seri_3', '3 maçlık seri', 'Üst üste 3 maç kazan', 'flame', '#FF8A3D'),
  badge('seri_5', '5 maçlık seri', 'Üst üste 5 maç kazan', 'flame', '#FF5A3D'),
  badge('puan_1200', '1200 puan', '1200 puana ulaş', 'trending-up', '#DDF400'),
  badge('puan_1500', '1500 puan', '1500 puana ulaş', 'trending-up', '#DDF400'),
  badge('puan_1800', '1800 puan', '1800 puana ulaş', 'diamond', '#A5A8AC'),
  badge('semt_lideri', 'Semt lideri', 'Semtinde 1. ol (en az 5 maç)', 'podium', '#FFD54A'),
  badge('dev_avcisi', 'Dev avcısı', 'Senden en az 200 puan güçlü rakibi yen', 'flash', '#FF5A6E'),
  badge('meydan_okuma', 'Meydan okuyan', 'Bir meydan okumayı kazan', 'shield', '#DDF400'),
  badge('turnuva_sampiyonu', 'Turnuva şampiyonu', 'Bir turnuvayı kazan', 'trophy', '#FFD54A'),
  badge('sezon_sampiyonu', 'Sezon şampiyonu', 'Bir sezonu Türkiye 1.si olarak bitir', 'star', '#FFD54A'),
  badge('sezon_podyum', 'Sezon podyumu', "Bir sezonu Türkiye ilk 3'te bitir", 'podium', '#C0C7D6'),
  badge('centilmen', 'Centilmen', 'En az 10 değerlendirmede 4,5+ centilmenlik puanı', 'heart', '#A5A8AC'),
  badge(
    'sezon_semt_birincisi',
    'Semtin sezon birincisi',
    'Bir sezonu semtinde 1. bitir (en az 3 maç)',
    'home',
    '#DDF400',
  ),
];
