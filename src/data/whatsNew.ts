import type {IconName} from '@/kit/Ic';

interface WhatsNewItem {
  icon: IconName;
  title: string;
  text: string;
}

/** What this build brought. Members whose account is younger than `since` know nothing older and are spared it. */
export const WHATS_NEW = {
  id: '2026-12-01-1.0.4',
  label: 'PELTO 1.0.4',
  since: '2026-12-01T12:00:00+03:00',
  title: 'PELTO yenilendi',
  items: [
    {
      icon: 'color-palette',
      title: 'Yeni simge, yeni görünüm',
      text: 'Siyah ve neon PELTO. Alt menü cam gibi; sayfayı kaydırınca küçülür, MAÇ YAP topu zıplar.',
    },
    {
      icon: 'grid',
      title: 'Yeni MAÇ YAP menüsü',
      text: 'PELTO Ligi, Şampiyona, Turnuva, Antrenman ve Ders al tek ekranda. Topa dokun, menü açılsın.',
    },
    {
      icon: 'calendar',
      title: 'Daha hızlı maç kur',
      text: 'Günü şeritten, saati haplardan seç; bütün seçimler parmakla kaydırılır.',
    },
    {
      icon: 'podium',
      title: 'Yeni sıralama ve maç kartları',
      text: 'İlk üç oyuncu podyumda; biten maçlar sade skor tabelası gibi.',
    },
    {
      icon: 'moon',
      title: 'Gece rahat uyu',
      text: '23:00 ile 09:00 arası bildirimler telefonuna gelmez, sabah toplu gelir.',
    },
  ] satisfies WhatsNewItem[],
};
