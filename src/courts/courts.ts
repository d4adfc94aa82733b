import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {foundRow} from '@/backend/foundRow';
import type {Outcome} from '@/backend/Outcome';
import {type BackendError, refusal} from '@/backend/refusal';
import type {Database} from '@/backend/schema';
import {MAP_SEARCH_URL} from '@/backend/settings';
import {ibbTennisFacilities, type TennisFacility} from '@/data/tennisFacilities';
import {lower} from '@/kit/lower';

export type Court = Database['public']['Tables']['courts']['Row'];

/** As typed: the backend makes sense of blanks and figures. */
export type CourtFormValues = Record<
  'name' | 'city' | 'district' | 'address' | 'phone' | 'website' | 'maps_url' | 'price_note' | 'note' | 'court_count',
  string
> &
  Pick<Court, 'indoor' | 'surface' | 'lighting'>;

export const INDOOR_LABEL = {indoor: 'Kapalı', outdoor: 'Açık', both: 'Açık + kapalı'} as const;
export const SURFACE_LABEL = {
  hard: 'Sert zemin',
  clay: 'Toprak',
  grass: 'Çim',
  carpet: 'Halı',
  other: 'Diğer',
} as const;

const indoorOf: Partial<Record<TennisFacility['court'], Court['indoor']>> = {
  'Kapalı kort': 'indoor',
  'Açık kort': 'outdoor',
  'Açık + kapalı kort': 'both',
};

/** What the app shows of courts without a backend. */
export const sampleCourts: Court[] = ibbTennisFacilities.map(({name, district, court}, place) => ({
  id: `ibb-${place}`,
  name,
  district,
  city: 'İstanbul',
  indoor: indoorOf[court] ?? null,
  note: 'İBB Spor İstanbul tesisi',
  status: 'approved',
  created_at: new Date(0).toISOString(),
  address: null,
  phone: null,
  website: null,
  maps_url: null,
  surface: null,
  court_count: null,
  lighting: false,
  price_note: null,
  suggested_by: null,
}));

const text = (error: BackendError, sentence: string) =>
  refusal(error, sentence, {
    missing: 'Kort rehberi henüz sunucuda kurulu değil.',
    offline: 'İnternet bağlantını kontrol edip tekrar dene.',
  });

/** The directory by city, district and name. Operators also read what waits or was refused. */
export function useCourts(allStatuses = false) {
  return useQuery({queryKey: ['courts', {allStatuses}], queryFn: () => fetchCourts(allStatuses), staleTime: 0});
}

async function fetchCourts(allStatuses: boolean): Promise<Court[]> {
  if (!supabase) return sampleCourts;
  const courts = supabase.from('courts').select('*');
  const {data, error} = await (allStatuses ? courts : courts.eq('status', 'approved'))
    .order('city')
    .order('district')
    .order('name')
    .limit(500);
  if (error) throw new Error(text(error, 'Kortlar yüklenemedi.'));
  return data;
}

export const useCourt = (id: string) => useQuery({queryKey: ['courts', id], queryFn: () => fetchCourt(id)});

async function fetchCourt(id: string): Promise<Court> {
  const answer = supabase
    ? await supabase.from('courts').select('*').eq('id', id).maybeSingle()
    : {data: sampleCourts.find(court => court.id === id) ?? null, error: null};
  return foundRow(answer, 'Kort bulunamadı.', error => text(error, 'Kort yüklenemedi.'));
}

/** How many matches were played there; undefined while nobody knows. */
export function useCourtMatchCount({name, district}: Court): number | undefined {
  const {data} = useQuery({
    queryKey: ['court-matches', name, district],
    enabled: supabase !== null,
    queryFn: async () =>
      (await supabase?.rpc('court_match_count', {p_name: name, p_district: district}).throwOnError())?.data ?? null,
  });
  return data ?? undefined;
}

const DEMO = 'Demo modunda kort önerilemez; giriş yapmalısın.';

export async function suggestCourt(p: CourtFormValues): Outcome {
  if (!supabase) return {error: DEMO};
  const {error} = await supabase.rpc('suggest_court', {p});
  return {error: error && text(error, 'Öneri gönderilemedi.')};
}

/** Publishes or refuses an entry; without an id it is a new one. What is not sent stays as it was. */
export async function adminSaveCourt(
  p: Partial<CourtFormValues>,
  id: string | undefined,
  status: 'approved' | 'rejected',
): Outcome {
  if (!supabase) return {error: DEMO};
  const {error} = await supabase.rpc('admin_save_court', {p, p_id: id, p_status: status});
  return {error: error && text(error, 'Kort kaydedilemedi.')};
}

export async function adminDeleteCourt(id: string): Outcome {
  if (!supabase) return {error: DEMO};
  const {error} = await supabase.rpc('admin_delete_court', {p_id: id});
  return {error: error && text(error, 'Kort silinemedi.')};
}

/** The way there: the court's own link, or a search for it on a map. */
export function mapsUrl({maps_url, name, address, district, city}: Court): string {
  if (maps_url) return maps_url;
  const place = [name, address, district, city].filter(Boolean).join(', ');
  return `${MAP_SEARCH_URL}?api=1&query=${encodeURIComponent(place)}`;
}

/** What is sought in, kept: a search goes through thousands of courts at each letter. */
const searched = new WeakMap<Court, string>();

/** Whether its name or place holds the text. Capitals don't count, accents do. */
export function isFound(court: Court, search: string): boolean {
  const {name, district, city} = court;
  const text = searched.get(court) ?? lower(`${name} ${district} ${city}`);
  searched.set(court, text);
  return text.includes(lower(search.trim()));
}
