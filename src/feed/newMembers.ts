import type {NewMember} from './communityFeed';

const HOUR_MS = 3_600_000;

const sample = (full_name: string, id: string, hours: number, district: string, city = 'İstanbul'): NewMember => ({
  id,
  full_name,
  district,
  city,
  avatar_url: null,
  created_at: new Date(Date.now() - hours * HOUR_MS).toISOString(),
});

/** Whom the card shows without a backend, and to visitors. */
export const sampleJoins: NewMember[] = [
  sample('Defne Arı', 'defne-ari', 2, 'Kadıköy'),
  sample('Alp Yücel', 'alp-yucel', 9, 'Beşiktaş'),
  sample('Ceyda Tan', 'ceyda-tan', 30, 'Çankaya', 'Ankara'),
  sample('Rıza Okur', 'riza-okur', 50, 'Kadıköy'),
  sample('Mina Soy', 'mina-soy', 80, 'Kadıköy'),
];
export const SAMPLE_WEEK_JOINS = 12;

/** "Defne ve Alp", "Defne, Alp ve 10 kişi" */
export function joinedTitle(joins: Pick<NewMember, 'full_name'>[], weekJoins: number): string {
  const names = joins.slice(0, 2).map(({full_name}) => (full_name ?? 'Oyuncu').split(' ')[0]);
  const rest = weekJoins - names.length;
  return rest > 0 ? `${names.join(', ')} ve ${rest} kişi` : names.join(' ve ');
}

/** "az önce", "5 saat önce", "2 gün önce": whole hours and days that have passed. */
export function joinAge(iso: string, now: number): string {
  const hours = Math.max(0, Math.floor((now - Date.parse(iso)) / HOUR_MS));
  if (hours === 0) return 'az önce';
  return hours < 24 ? `${hours} saat önce` : `${Math.floor(hours / 24)} gün önce`;
}
