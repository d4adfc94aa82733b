import type {IconName} from '@/kit/Ic';

export interface HowToGuide {
  title: string;
  /** What the mode offers, in one sentence. */
  hook: string;
  accent: string;
  /** Text and icons on the accent. */
  accentText: string;
  steps: {icon: IconName; title: string; body: string}[];
  tips: string[];
}

/** The modes by their slots: the launcher's tiles and the mode screens count from here. Championship has no guide. */
export const HOW_TO_ORDER = ['league', 'championship', 'tournament', 'training', 'lesson'] as const;

export type HowToMode = Exclude<(typeof HOW_TO_ORDER)[number], 'championship'>;

/** How each mode works. The numbers are those of the rules that the backend keeps. */
export const HOW_TO: Record<HowToMode, HowToGuide> = {
  league: {
    title: 'PELTO Ligi',
    hook: 'Herkes 1.000 puanla başlar. Kortta kazan, semtinin zirvesine çık.',
    accent: '#DDF400',
    accentText: '#0C1014',
    steps: [
      {
        icon: 'search',
        title: 'Rakibini bul',
        body: 'Maç bul’dan semtindeki bir ilana katıl ya da kendi ilanını aç: gün, saat, kort ve tekler mi çiftler mi, sen seç.',
      },
      {
        icon: 'people',
        title: 'Kadroya gir',
        body: 'Kadro maçtan önce onaylanır, maçta olduğunu bildirimle öğrenirsin. Buluşmayı maç sohbetinde ayarlarsınız.',
      },
      {icon: 'tennisball', title: 'Maçını oyna', body: 'Korta çık, tarafını seç ve oyna.'},
      {
        icon: 'create',
        title: 'Skoru gir',
        body: 'Skoru maçtan sonra 3 gün içinde gir; puanlar hemen işler. Skor yanlışsa rakibin 3 gün içinde itiraz edebilir.',
      },
      {
        icon: 'trending-up',
        title: 'Sıralamada yüksel',
        body: 'Senden güçlü birini yenersen daha çok kazanırsın, teklerde en fazla +60. Semt, şehir ve Türkiye sıralamasında yerini al.',
      },
    ],
    tips: [
      'Aynı rakiple, çiftlerde aynı takım arkadaşıyla da, 30 günde en fazla 4 maç puan getirir. Bu sınırdayken bir ilana katılırsan seni uyarırız.',
      'Kadro onaylandıktan sonra, maça 24 saatten az kala ayrılırsan puan kaybedersin.',
    ],
  },
  tournament: {
    title: 'Turnuva',
    hook: 'Kaydol, kurayı canlı izle, kupayı kaldır.',
    accent: '#DDF400',
    accentText: '#16181D',
    steps: [
      {
        icon: 'list',
        title: 'Turnuvanı seç',
        body: 'Açık turnuvalara bak: eleme, gruplar ve eleme ya da lig usulü; tekler veya çiftler.',
      },
      {
        icon: 'create',
        title: 'Kaydını yap',
        body: 'Şehir, puan ve yaş koşullarına uyuyorsan kaydol. Turnuva doluysa yedek listeye girersin.',
      },
      {
        icon: 'shuffle',
        title: 'Kurayı izle',
        body: 'Seri başlarını puanlar, kalan yerleri kura belirler. Kura herkes için aynı anda, canlı çekilir.',
      },
      {
        icon: 'tennisball',
        title: 'Maçını oyna',
        body: 'Günü rakibinle kararlaştır, maçtan sonra skoru gir. Kazanan bir üst tura çıkar.',
      },
      {
        icon: 'trophy',
        title: 'Şampiyon ol',
        body: 'Turnuva maçları da puan getirir. Şampiyon +300 puan ve profilinde bir başarım kazanır.',
      },
    ],
    tips: [
      'Ücretli turnuvalarda ödeme uygulama dışında yapılır; ödemen onaylanınca yerin kesinleşir.',
      'Çiftlerde partnerin arkadaş listende olmalı.',
      'Skora 24 saat içinde itiraz edilebilir.',
      'Turnuva düzenlemek istersen turnuva başvurusu yap.',
    ],
  },
  training: {
    title: 'Antrenman',
    hook: 'Puanı düşünmeden oyna, ritmini koru.',
    accent: '#B6F26B',
    accentText: '#183300',
    steps: [
      {
        icon: 'add-circle',
        title: 'Antrenman aç',
        body: 'Türünü seç: ralli, servis, maç provası, kondisyon ya da ders. Sonra günü, süreyi ve kortu yaz.',
      },
      {
        icon: 'people',
        title: 'Antrenmana katıl',
        body: 'Semtindeki açık antrenmanlara katıl. Bir oyuncunun antrenmanı en fazla 3, bir koçunki en fazla 12 kişiliktir.',
      },
      {
        icon: 'barbell',
        title: 'Rahat ol',
        body: 'Antrenmanlar ve dostluk maçları ne puanını ne de sıralamadaki yerini değiştirir.',
      },
    ],
    tips: [
      'Dostluk maçı için ilan açarken puansız dostluk maçını seç.',
      'Bir koçun antrenmanı ücretliyse ödemeyi koça yaparsın.',
    ],
  },
  lesson: {
    title: 'Ders al',
    hook: 'Onaylı koçlarla oyununu bir üst seviyeye taşı.',
    accent: '#7FD3FF',
    accentText: '#121418',
    steps: [
      {
        icon: 'search',
        title: 'Koçunu bul',
        body: 'Semtindeki ve şehrindeki onaylı koçların ilanlarına bak: özel ders, grup dersi ve çocuk dersi.',
      },
      {
        icon: 'chatbubbles',
        title: 'Koça yaz',
        body: 'Ücret, süre ve seviye ilanda yazar. Günü ve saati koçla mesajlaşarak belirlersin.',
      },
      {icon: 'school', title: 'Derse başla', body: 'Randevu ve ödeme koçla aranızda ayarlanır.'},
    ],
    tips: ['Koç musun? Koç olarak başvur; onaylanınca koç rozetini alır, ders ilanı açabilirsin.'],
  },
};
