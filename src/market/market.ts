import ballPhoto from '@assets/images/ball-felt.jpg';
import racketPhoto from '@assets/images/match-layer-racket.jpg';
import shirtPhoto from '@assets/images/match-layer-singles.jpg';
import bandsPhoto from '@assets/images/match-layer-training.jpg';
import {useQuery} from '@tanstack/react-query';
import {uploadPostPhoto} from '@/account/uploadPhoto';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import type {Outcome} from '@/backend/Outcome';
import {queryClient} from '@/backend/queryClient';
import {NO_BACKEND, NOT_ALLOWED, refusal} from '@/backend/refusal';
import type {Database} from '@/backend/schema';
import {grouped} from '@/kit/grouped';
import {PELTO_INSTAGRAM_URL} from '@/sharing/shareRewards';

type Tables = Database['public']['Tables'];

/** One of the app's own goods. They are ordered outside the app. */
export type ShopProduct = Pick<
  Tables['shop_products']['Row'],
  'id' | 'title' | 'description' | 'price_label' | 'image_url' | 'buy_url'
> & {
  /** The picture of a sample, which comes with the app. */
  local?: number;
};

/** Second-hand gear that a member sells. */
export type MarketListing = Tables['market_listings']['Row'] & {
  seller: {full_name: string | null; avatar_url: string | null} | null;
};
export type NewMarketListing = Pick<
  MarketListing,
  'title' | 'description' | 'price' | 'category' | 'condition' | 'city' | 'district'
>;

export const CATEGORIES = {
  raket: 'Raket',
  top: 'Top',
  ayakkabi: 'Ayakkabı',
  canta: 'Çanta',
  giyim: 'Giyim',
  diger: 'Diğer',
} as const;
export const CONDITIONS = {yeni: 'Yeni', az: 'Az kullanılmış', kullanilmis: 'Kullanılmış'} as const;

export const formatPrice = (price: number): string => (price === 0 ? 'Ücretsiz' : `${grouped(price)} ₺`);

/** Where a product is ordered. */
export const productOrderUrl = ({buy_url}: Pick<ShopProduct, 'buy_url'>): string =>
  /^https:\/\/./.test(buy_url) ? buy_url : PELTO_INSTAGRAM_URL;

const sample = (id: string, local: number, title: string, description: string, price_label: string): ShopProduct => ({
  id,
  local,
  title,
  description,
  price_label,
  image_url: null,
  buy_url: PELTO_INSTAGRAM_URL,
});

/** What the shop window shows while nothing is sold. */
export const SAMPLE_PRODUCTS: ShopProduct[] = [
  sample('ornek-1', ballPhoto, 'PELTO Turnuva Topu (4’lü)', 'Sert kort için basınçlı top, PELTO logolu kutu.', '₺450'),
  sample('ornek-2', racketPhoto, 'PELTO Raket Çantası', '2 raketlik, termal bölmeli, neon fermuarlı.', '₺1.250'),
  sample('ornek-3', shirtPhoto, 'PELTO Maç Forması', 'Nefes alan kumaş, siyah ve neon iki renk.', '₺799'),
  sample('ornek-4', bandsPhoto, 'PELTO Bileklik Seti', 'Pamuklu ter bandı, 2 adet.', '₺199'),
];

const PRODUCT = 'id, title, description, price_label, image_url, buy_url';

/** The shop's products, in its order. Only members see the live ones. */
export function useProducts() {
  const isLive = useMemberId() !== null;
  const query = useQuery({queryKey: ['shop'], enabled: isLive, queryFn: fetchProducts});
  return {...query, isLive};
}

async function fetchProducts(): Promise<ShopProduct[]> {
  const answer = await supabase
    ?.from('shop_products')
    .select(PRODUCT)
    .eq('active', true) // operators may read the hidden ones too
    .order('sort_order')
    .order('created_at', {ascending: false})
    .throwOnError();
  return answer?.data ?? [];
}

/** One product; null when it is not sold any more. */
export function useProduct(id: string) {
  const packaged = SAMPLE_PRODUCTS.find(product => product.id === id);
  return useQuery({
    queryKey: ['shop', id],
    initialData: packaged,
    enabled: !packaged,
    queryFn: async (): Promise<ShopProduct | null> => {
      const answer = await supabase?.from('shop_products').select(PRODUCT).eq('id', id).maybeSingle();
      if (answer?.error && answer.error.code !== BROKEN_ID) throw answer.error;
      return answer?.data ?? null;
    },
  });
}

/** A link may carry anything: what is no id names no row. */
const BROKEN_ID = '22P02';

const LISTING =
  'id, seller_id, title, description, price, category, condition, city, district, image_url, status, created_at, seller:profiles!market_listings_seller_id_fkey(full_name, avatar_url)' as const;

const listingKey = (id: string) => ['market', id];

/** One listing, sold or not; null when there is none. */
export const useListing = (id: string) => useQuery({queryKey: listingKey(id), queryFn: () => fetchListing(id)});

async function fetchListing(id: string): Promise<MarketListing | null> {
  const answer = await supabase?.from('market_listings').select(LISTING).eq('id', id).maybeSingle();
  if (answer?.error && answer.error.code !== BROKEN_ID) throw answer.error;
  return answer?.data ?? null;
}

const FAILED = 'İlan yayınlanamadı. Bilgileri kontrol edip tekrar dene.';

/** Publishes a listing with its photo, a data URI. */
export async function createListing(
  sellerId: string,
  listing: NewMarketListing,
  photo: string | null,
): Promise<{id: string | null; error: string | null}> {
  if (!supabase) return {id: null, error: NO_BACKEND};
  const picture = photo ? await uploadPostPhoto(sellerId, photo) : null;
  if (picture?.error) return {id: null, error: picture.error};
  const {data, error} = await supabase
    .from('market_listings')
    .insert({
      ...listing,
      seller_id: sellerId,
      title: listing.title.trim(),
      description: listing.description?.trim() || null,
      image_url: picture?.url ?? null,
    })
    .select('id')
    .single();
  return {id: data?.id ?? null, error: error && refusal(error, FAILED)};
}

/** Shown at once; a failure puts it back. */
export async function markListingSold(id: string, sold: boolean): Outcome {
  const show = (status: MarketListing['status']) =>
    queryClient.setQueryData<MarketListing>(listingKey(id), known => known && {...known, status});
  show(sold ? 'sold' : 'active');
  const answer = await supabase
    ?.from('market_listings')
    .update({status: sold ? 'sold' : 'active'})
    .eq('id', id)
    .select('id');
  const error = answer?.error ?? (answer?.data?.length ? null : NOT_ALLOWED);
  if (error) show(sold ? 'active' : 'sold');
  return {error: error && refusal(error, 'İlanın durumu değiştirilemedi.')};
}

export async function deleteListing(id: string): Outcome {
  const answer = await supabase?.from('market_listings').delete().eq('id', id).select('id');
  const error = answer?.error ?? (answer?.data?.length ? null : NOT_ALLOWED);
  return {error: error && refusal(error, 'İlan silinemedi.')};
}
