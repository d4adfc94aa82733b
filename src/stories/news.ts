import {useQuery} from '@tanstack/react-query';
import type {Href} from 'expo-router';
import {supabase} from '@/backend/client';
import {openExternal} from '@/kit/openExternal';
import {openPage} from '@/kit/openPage';

export interface NewsEntry {
  id: string;
  category: string;
  title: string;
  body: string;
  actionLabel: string | null;
  /** A path of the app, or a web address. */
  actionRoute: string | null;
  /** The ground of the article's cover. */
  color: string;
  imageUrl: string | null;
}

const WELCOME: NewsEntry = {
  id: 'hos-geldin',
  category: 'HOŞ GELDİN',
  title: 'Semtindeki rakibini bul, ilk maçını ayarla',
  body: 'Kendi ilanını açabilir ya da semtindeki ilanlara katılabilirsin. Maçtan sonra skoru gir; puanın ve sıralaman hemen güncellensin.',
  actionLabel: 'Maç bul',
  actionRoute: '/map-selection?mode=match',
  color: '#262A30',
  imageUrl: null,
};

/** What is there without any news of the operators'. */
export const DEFAULT_NEWS: NewsEntry[] = [
  WELCOME,
  {
    id: 'nasil',
    category: 'NASIL OYNANIR',
    title: 'Skoru gir, puanın hemen değişsin',
    body: 'Maçtan sonra oyunculardan biri skoru girer ve puanlar hemen işlenir; yanlış bir skora 3 gün içinde itiraz edebilirsin. Senden güçlü birini yenersen daha çok puan kazanırsın. Çiftlerde iki takımın ortalama puanına bakılır.',
    actionLabel: 'Sık sorulanlar',
    actionRoute: '/faq',
    color: '#2D3034',
    imageUrl: null,
  },
];

/** The newest news; the welcome until there are any. */
export function useNews(): NewsEntry[] {
  const {data} = useQuery({queryKey: ['news'], enabled: supabase !== null, queryFn: loadNews});
  return data?.length ? data : [WELCOME];
}

async function loadNews(): Promise<NewsEntry[]> {
  const answer = await supabase
    ?.from('news_items')
    .select('*')
    .eq('published', true) // operators may read the others too, and what is over
    .or('ends_at.is.null,ends_at.gt.now')
    .order('sort', {ascending: false})
    .order('created_at', {ascending: false})
    .limit(8)
    .throwOnError();
  return (answer?.data ?? []).map(({id, category, title, body, color, ...row}) => ({
    id,
    category,
    title,
    body,
    color,
    actionLabel: row.action_label,
    actionRoute: row.action_route,
    imageUrl: row.image_url,
  }));
}

export function openNewsAction(route: string | null) {
  if (!route) return;
  if (/^https:\/\//i.test(route)) openExternal(route);
  else openPage(route as Href);
}

/** A title in two parts, the second one the longer by a word if need be. */
export function titleParts(title: string): [string, string] {
  const words = title.trim().split(/\s+/);
  if (words.length < 2) return [title, ''];
  const first = Math.floor(words.length / 2);
  return [words.slice(0, first).join(' '), words.slice(first).join(' ')];
}
