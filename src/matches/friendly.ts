import {NO_NETWORK} from '@/backend/memberText';

/** Sentences of the backend's own that members read as they are, whatever else stands in them. */
const RULES = [
  'en az 24 saat',
  '13 saat',
  'tarihi veya saati',
  'kadro',
  'oyuncu seçmelisin',
  'değiştirilemez',
  'sadece rakip',
  'zaten işlenmiş',
  'itiraz edilemez',
];

const TECHNICAL =
  /relation|column|function|syntax|permission denied|null value|constraint|jwt|schema|uuid|operator|does not exist|pgrst/;

/** What a member reads when the backend refused a match operation; `sentence` says which one. */
export function friendly(message: string, sentence: string): string {
  const text = message.toLowerCase();
  if (text.includes('row-level security') || text.includes('violates')) {
    return `${sentence} Bu işlem için yetkin yok ya da koşullar sağlanmıyor.`;
  }
  if (text.includes('duplicate key')) return 'Bu maç için zaten bir sonuç girilmiş.';
  if (RULES.some(rule => text.includes(rule))) return message;
  if (text.includes('network') || text.includes('fetch')) return NO_NETWORK;
  return TECHNICAL.test(text) || message.trim().length <= 3 ? sentence : message;
}
