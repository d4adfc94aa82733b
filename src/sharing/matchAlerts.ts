import {serverNow} from '@/backend/serverTime';
import type {IconName} from '@/kit/Ic';
import {lower} from '@/kit/lower';
import type {Notification} from '@/social/NotificationsProvider';
import {PELTO_INSTAGRAM} from './shareRewards';

/** How a notification about a match stands in front of the app. */
export interface MatchAlert {
  icon: IconName;
  /** A line in capitals above the title. */
  eyebrow: string;
  /** The main button. */
  action: string;
  /** In place of the notification's own. */
  title?: string;
  lead?: string;
  steps?: string[];
}

const ALERTS: Record<string, MatchAlert> = {
  match_roster: {icon: 'checkmark-done', eyebrow: 'MAÇ ONAYLANDI', action: 'Maça git'},
  match_pick: {icon: 'people', eyebrow: 'KADRONU SEÇ', action: 'Oyuncuları seç'},
  match_reminder: {icon: 'alarm', eyebrow: 'MAÇ YAKLAŞIYOR', action: 'Maça git'},
  score_reminder: {
    icon: 'trophy',
    eyebrow: 'MAÇ BİTTİ Mİ?',
    action: 'Skoru gir ve değerlendir',
    title: 'Maç nasıldı?',
    lead: 'Puanların işlensin diye skoru gir, sonra maçtaki oyuncuları değerlendir.',
    steps: [
      "Maçlar'da maçını aç, “SKORU GİR”e dokun",
      'Skor kaydedilince “Değerlendir” ile oyuncuları puanla',
      'Skor 3 gün içinde girilmezse maç sayılmaz',
    ],
  },
  rate_prompt: {
    icon: 'star',
    eyebrow: 'MAÇ BİTTİ',
    action: 'Oyuncuları değerlendir',
    title: 'Rakiplerini değerlendir, +1 puan',
    lead: 'Maçındaki oyuncuları yıldız ve etiketle değerlendir; hemen 1 PELTO puanı kazan. Değerlendirmeler anonimdir.',
  },
  // of a match that moved no points: rating it earns none
  'rate_prompt unranked': {
    icon: 'star',
    eyebrow: 'MAÇ BİTTİ',
    action: 'Oyuncuları değerlendir',
    title: 'Rakiplerini değerlendir',
    lead: 'Maçındaki oyuncuları yıldız ve etiketle değerlendir. Değerlendirmeler anonimdir.',
  },
  share_prompt: {
    icon: 'logo-instagram',
    eyebrow: 'MAÇINI PAYLAŞ',
    action: 'Maç kartını paylaş',
    title: 'Maçını paylaş, +3 puan',
    lead: `Maç kartını Instagram'da paylaş ve @${PELTO_INSTAGRAM} hesabını etiketle. Onaylanınca 3 PELTO puanı (ayda en fazla 10 maç).`,
  },
};

const ROSTER_CHANGE = {eyebrow: 'KADRO DEĞİŞİKLİĞİ'};
/** The backend tells a changed roster by these words in its titles. */
const CHANGES = ['çıkar', 'kabul etmedi', 'onayladı', 'ekledi', 'yerine'];

export function alertOf({kind, title, link}: Pick<Notification, 'kind' | 'title' | 'link'>): MatchAlert | undefined {
  if (kind === 'match_roster' && link?.startsWith('/roster-request/')) {
    return {...ROSTER_CHANGE, icon: 'swap-horizontal', action: 'Yanıtla'};
  }
  const words = lower(title);
  if (kind === 'match_roster' && CHANGES.some(change => words.includes(change))) {
    return {...ROSTER_CHANGE, icon: 'people', action: 'Maçlara git'};
  }
  return ALERTS[link?.includes('&unranked=') ? `${kind} unranked` : kind];
}

const FRESH = 72 * 3_600_000;

/** The newest unread notification that deserves an alert and was not put aside. */
export const nextAlert = (
  items: Notification[],
  dismissed: number[],
  hasBegun: (listingId: string) => boolean,
  hasOutcome: (listingId: string) => boolean,
  now = serverNow(),
): Notification | undefined =>
  items.find((item, place) => {
    const {id, kind, link, read_at, created_at} = item;
    const fresh = now - Date.parse(created_at) < FRESH;
    if (read_at || !(kind in ALERTS) || !fresh || dismissed.includes(id)) return false;
    const match = listingIn(link);
    const isNewest = (kinds: string[]) =>
      !items.slice(0, place).some(newer => kinds.includes(newer.kind) && listingIn(newer.link) === match);
    if (match && AHEAD.includes(kind)) return !hasBegun(match) && isNewest([...AHEAD, CALLED_OFF]);
    if (match && kind === 'score_reminder') return !hasOutcome(match) && isNewest(OUTCOMES);
    return true;
  });

/** They only prepare for the match: the newest one says it all, until the match begins or is called off. */
const AHEAD = ['match_roster', 'match_pick', 'match_reminder'];
const CALLED_OFF = 'match_not_played';
/** After one of these the match waits for no score. */
const OUTCOMES = ['result_pending', 'result_confirmed', 'result_disputed', CALLED_OFF];

/** The listing that a notification is about. */
export const listingIn = (link: string | null): string | null =>
  /[?&]post=([0-9a-f-]{36})/.exec(link ?? '')?.[1] ?? null;
