import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {foundRow} from '@/backend/foundRow';
import type {Outcome} from '@/backend/Outcome';
import {type BackendError, refusal} from '@/backend/refusal';
import type {Json} from '@/backend/schema';
import {waitingFirst} from '@/backend/waitingFirst';
import {grouped} from '@/kit/grouped';
import type {IconName} from '@/kit/Ic';
import type {
  CoachApplication,
  CoachApplicationInput,
  CoachListing,
  CoachListingInput,
  ReceivedApplication,
} from './lessonRecords';
import {sampleLessons} from './sampleLessons';

export type LessonType = CoachListing['lesson_type'];
export const LESSON_TYPES: Record<LessonType, {label: string; icon: IconName}> = {
  ozel: {label: 'Özel ders', icon: 'person'},
  grup: {label: 'Grup dersi', icon: 'people'},
  cocuk: {label: 'Çocuk dersi', icon: 'happy'},
  kondisyon: {label: 'Kondisyon', icon: 'barbell'},
};

type LessonLevel = CoachListing['levels'][number];
export const LEVEL_LABEL: Record<LessonLevel, string> = {baslangic: 'Başlangıç', orta: 'Orta', ileri: 'İleri'};

/** The accent of everything about lessons, and the text on it. */
export const SKY = '#7FD3FF';
export const SKY_TEXT = '#121418';

export const levelsText = (levels: LessonLevel[]): string =>
  levels.length === 0 || levels.length >= 3 ? 'Her seviye' : levels.map(level => LEVEL_LABEL[level]).join(', ');

export const priceText = ({price, duration_min}: Pick<CoachListing, 'price' | 'duration_min'>): string =>
  price > 0 ? `${grouped(price)} TL / ${duration_min} dk` : `Ücret görüşülür · ${duration_min} dk`;

/** "1.500" and "1500,50" are 1500. What no price can be stays too much for the backend, which says so. */
export const wholeLira = (typed: string): number => Math.min(Number(typed.replace(/,.*|\D/g, '')), 1e9);

const text = (error: BackendError, sentence: string) =>
  refusal(error, sentence, {
    missing: 'Ders al bölümü henüz sunucuda kurulu değil.',
    offline: 'İnternet bağlantını kontrol edip tekrar dene.',
  });

const COLUMNS =
  '*, coach:profiles!coach_listings_coach_id_fkey(id, full_name, avatar_url, points, city, district)' as const;

/** What the coaches offer, the newest first. */
export const useLessons = () => useQuery({queryKey: ['lessons', 'open'], queryFn: fetchLessons, staleTime: 0});

async function fetchLessons(): Promise<CoachListing[]> {
  if (!supabase) return sampleLessons;
  const {data, error} = await supabase
    .from('coach_listings')
    .select(COLUMNS)
    .eq('active', true)
    .order('created_at', {ascending: false})
    .limit(200);
  if (error) throw new Error(text(error, 'Ders ilanları yüklenemedi.'));
  return data;
}

export const useLesson = (id: string | undefined) =>
  useQuery({
    queryKey: ['lessons', id],
    enabled: id !== undefined,
    queryFn: () => fetchLesson(id as string),
    staleTime: 0,
  });

async function fetchLesson(id: string): Promise<CoachListing> {
  const answer = supabase
    ? await supabase.from('coach_listings').select(COLUMNS).eq('id', id).maybeSingle()
    : {data: sampleLessons.find(lesson => lesson.id === id) ?? null, error: null};
  return foundRow(answer, 'İlan bulunamadı ya da kaldırıldı.', error => text(error, 'İlan yüklenemedi.'));
}

export async function saveLesson(lesson: CoachListingInput, id?: string): Outcome {
  if (!supabase) return {error: 'İlan vermek için giriş yapmalısın.'};
  const {error} = await supabase.rpc('save_coach_listing', {p: lesson as Json, p_id: id});
  return {error: error && text(error, 'İlan kaydedilemedi.')};
}

export async function closeLesson(id: string): Outcome {
  if (!supabase) return {error: 'Giriş yapmalısın.'};
  const {error} = await supabase.rpc('close_coach_listing', {p_id: id});
  return {error: error && text(error, 'İlan kaldırılamadı.')};
}

/** Whether the operators have approved this member as a coach. */
export async function fetchIsCoach(memberId: string): Promise<boolean> {
  const answer = await supabase?.from('profiles').select('is_coach').eq('id', memberId).maybeSingle().throwOnError();
  return answer?.data?.is_coach === true;
}

export const applicationKey = (memberId: string | null) => ['coach-application', memberId];

/** The member's newest application; null for none. */
export const useMyCoachApplication = (memberId: string | null) =>
  useQuery({
    queryKey: applicationKey(memberId),
    enabled: memberId !== null,
    queryFn: () => fetchMyCoachApplication(memberId as string),
    staleTime: 0,
  });

async function fetchMyCoachApplication(memberId: string): Promise<CoachApplication | null> {
  if (!supabase) return null;
  const {data, error} = await supabase
    .from('coach_applications')
    .select('*')
    .eq('user_id', memberId)
    .order('created_at', {ascending: false})
    .limit(1)
    .maybeSingle();
  if (error) throw new Error(text(error, 'Başvuru yüklenemedi.'));
  return data;
}

export async function applyCoach(application: CoachApplicationInput): Outcome {
  if (!supabase) return {error: 'Başvuru için giriş yapmalısın.'};
  const {error} = await supabase.rpc('apply_coach', {p: application as Json});
  return {error: error && text(error, 'Başvuru gönderilemedi.')};
}

export async function withdrawCoachApplication(id: string): Outcome {
  if (!supabase) return {error: 'Giriş yapmalısın.'};
  const {error} = await supabase.rpc('withdraw_coach_application', {p_id: id});
  return {error: error && text(error, 'Başvuru geri çekilemedi.')};
}

/** The operators' queue: what waits for a decision first. */
export async function fetchCoachApplications(): Promise<ReceivedApplication[]> {
  const backend = supabase;
  if (!backend) return [];
  const newest = () =>
    backend
      .from('coach_applications')
      .select('*, user:profiles!coach_applications_user_id_fkey(id, full_name, avatar_url, points)')
      .order('created_at', {ascending: false});
  const {data, error} = await waitingFirst(newest, 80);
  if (error) throw new Error(text(error, 'Başvurular yüklenemedi.'));
  return data ?? [];
}

export async function adminDecideCoach(id: string, decision: 'approved' | 'rejected', note: string): Outcome {
  if (!supabase) return {error: 'Giriş yapmalısın.'};
  const {error} = await supabase.rpc('admin_decide_coach_application', {
    p_id: id,
    p_decision: decision,
    p_note: note,
  });
  return {error: error && text(error, 'Karar kaydedilemedi.')};
}
