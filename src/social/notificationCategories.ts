import type {IconName} from '@/kit/Ic';

export interface NotificationCategory {
  title: string;
  text: string;
  icon: IconName;
  /** The kinds of notifications that its switch mutes. */
  kinds: string[];
}

export const ADMIN_CATEGORY: NotificationCategory = {
  title: 'Yönetici bildirimleri',
  text: 'Yeni üyeler, turnuva kayıtları ve başvuruları, itirazlar, gelmeyen oyuncular, şikâyetler, destek mesajları, kort önerileri ve askıya alınan üyeler',
  icon: 'shield-checkmark-outline',
  kinds: ['admin'],
};

export const CATEGORIES: NotificationCategory[] = [
  {
    title: 'Semtinde yeni maç ilanı',
    text: 'Semtinde biri maç ilanı açınca (günde en fazla 3)',
    icon: 'megaphone-outline',
    kinds: ['match_nearby'],
  },
  {
    title: 'Maça katılım ve kadro',
    text: 'İlanına katılım, maça dahil olman, oyuncu seçme zamanı',
    icon: 'checkmark-done-outline',
    kinds: ['match_roster', 'match_join', 'match_pick', 'match_invite'],
  },
  {
    title: 'Maça 2 saat kala',
    text: 'Kadrodaysan maç saatinden 2 saat önce hatırlatma',
    icon: 'alarm-outline',
    kinds: ['match_reminder'],
  },
  {
    title: 'Skoru gir hatırlatması',
    text: 'Maç başladıktan 2 saat sonra skor girmen için',
    icon: 'create-outline',
    kinds: ['score_reminder'],
  },
  {
    title: 'Maç sonrası: değerlendir ve paylaş',
    text: 'Sonuç onaylanınca 1 saat sonra değerlendirme (+1), 12 saat sonra paylaşım (+3) hatırlatması',
    icon: 'star-outline',
    kinds: ['rate_prompt', 'share_prompt'],
  },
  {
    title: 'Mesajlar',
    text: 'Özel mesajlar ve maç sohbeti',
    icon: 'chatbubble-ellipses-outline',
    kinds: ['message', 'match_chat'],
  },
  {
    title: 'Arkadaşlık ve takip',
    text: 'Arkadaşlık isteği, kabul ve yeni takipçi',
    icon: 'people-outline',
    kinds: ['friend_request', 'friend_accept', 'follow'],
  },
  {
    title: 'Meydan okuma',
    text: 'Sana meydan okunduğunda ve cevaplarda',
    icon: 'flash-outline',
    kinds: ['challenge'],
  },
  {title: 'Akışta etiketlenme', text: 'Bir paylaşımda etiketlendiğinde', icon: 'pricetag-outline', kinds: ['tag']},
  {
    title: 'Canlı kura çekimi',
    text: 'Bölgendeki turnuvanın canlı kurası başlayınca',
    icon: 'shuffle-outline',
    kinds: ['tournament_draw'],
  },
  {title: 'Yeni turnuva', text: 'Bölgende yeni turnuva açılınca', icon: 'trophy-outline', kinds: ['tournament_new']},
  {
    title: 'Diğer',
    text: 'Beğeni, yorum, maç sonuçları, rozetler, turnuva ve antrenman gelişmeleri',
    icon: 'notifications-outline',
    kinds: [
      'like',
      'comment',
      'result_pending',
      'result_confirmed',
      'result_disputed',
      'match_not_played',
      'badge',
      'season',
      'tournament',
      'training',
      'invite',
      'court',
    ],
  },
];

/** A category is off only when each of its kinds is muted. */
export const isOn = ({kinds}: NotificationCategory, muted: string[]) => !kinds.every(kind => muted.includes(kind));

export function mutedAfter(muted: string[], {kinds}: NotificationCategory, on: boolean): string[] {
  return on ? muted.filter(kind => !kinds.includes(kind)) : [...new Set([...muted, ...kinds])];
}
