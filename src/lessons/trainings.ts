import {queryOptions, useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {foundRow} from '@/backend/foundRow';
import type {Outcome} from '@/backend/Outcome';
import {type BackendError, refusal} from '@/backend/refusal';
import type {Json} from '@/backend/schema';
import type {IconName} from '@/kit/Ic';
import type {NewTraining, Training} from './lessonRecords';
import {sampleTrainings} from './sampleTrainings';

interface TrainingKind {
  value: Training['kind'];
  label: string;
  icon: IconName;
  detail: string;
  /** Only approved coaches may offer it. */
  coachOnly: boolean;
}

export const TRAINING_KINDS: [TrainingKind, ...TrainingKind[]] = [
  {value: 'ralli', label: 'Ralli', icon: 'repeat', detail: 'Karşılıklı ralli, ritim ve kontrol', coachOnly: false},
  {
    value: 'servis',
    label: 'Servis ve karşılama',
    icon: 'flash',
    detail: 'Servis çalış, partnerin karşılasın',
    coachOnly: false,
  },
  {value: 'mac_provasi', label: 'Maç provası', icon: 'git-compare', detail: 'Puansız set oyunu', coachOnly: false},
  {value: 'kondisyon', label: 'Kondisyon', icon: 'barbell', detail: 'Ayak hareketi ve dayanıklılık', coachOnly: false},
  {value: 'ders', label: 'Ders', icon: 'school', detail: 'Koç eşliğinde', coachOnly: true},
];

export const kindOf = (kind: string): TrainingKind =>
  TRAINING_KINDS.find(({value}) => value === kind) ?? TRAINING_KINDS[0];

type Band = Pick<Training, 'min_points' | 'max_points'>;

export function levelText({min_points: min, max_points: max}: Band): string {
  if (min === null) return max === null ? 'Her seviye' : `En fazla ${max} puan`;
  return max === null ? `${min}+ puan` : `${min}–${max} puan`;
}

/** Why a member with these points may not join. */
export function levelProblem({min_points: min, max_points: max}: Band, points: number): string | null {
  if (min !== null && points < min) return `Bu antrenman ${min} puan ve üstü için.`;
  if (max !== null && points > max) return `Bu antrenman en fazla ${max} puan için.`;
  return null;
}

const when = new Intl.DateTimeFormat('tr-TR', {
  weekday: 'short',
  day: 'numeric',
  month: 'long',
  hour: '2-digit',
  minute: '2-digit',
});
export const formatWhen = (time: string): string => when.format(new Date(time));

export const placesLeft = ({capacity, training_joins}: Training) => Math.max(0, capacity - training_joins.length);

export const hasJoined = ({training_joins}: Training, me: string | null) =>
  training_joins.some(({user_id}) => user_id === me);

const PLAYER = 'id, full_name, avatar_url, points, district, city, is_coach';
const COLUMNS =
  `*, owner:profiles!trainings_owner_id_fkey(${PLAYER}), training_joins(user_id, created_at, user:profiles!training_joins_user_id_fkey(${PLAYER}))` as const;

const text = (error: BackendError, sentence: string) =>
  refusal(error, sentence, {
    missing: 'Antrenman ilanları henüz sunucuda kurulu değil.',
    offline: 'İnternet bağlantını kontrol edip tekrar dene.',
  });

/** The open trainings, the next one first. */
export const trainingsQuery = queryOptions({
  queryKey: ['trainings', 'open'],
  queryFn: fetchTrainings,
  staleTime: 5000,
});
export const useTrainings = () => useQuery(trainingsQuery);

async function fetchTrainings(): Promise<Training[]> {
  if (!supabase) return sampleTrainings;
  const {data, error} = await supabase.rpc('open_trainings', {}, {get: true}).select(COLUMNS);
  if (error) throw new Error(text(error, 'Antrenmanlar yüklenemedi.'));
  return data as Training[];
}

/** One training, also a cancelled one. */
export function useTraining(id: string) {
  return useQuery({queryKey: ['trainings', id], queryFn: () => fetchTraining(id), staleTime: 0});
}

async function fetchTraining(id: string): Promise<Training> {
  const answer = supabase
    ? await supabase.from('trainings').select(COLUMNS).eq('id', id).maybeSingle()
    : {data: sampleTrainings.find(training => training.id === id) ?? null, error: null};
  return foundRow(answer, 'İlan bulunamadı.', error => text(error, 'İlan yüklenemedi.')) as Training;
}

const DEMO = 'Demo modunda antrenman ilanı açılamaz; giriş yapmalısın.';

export async function createTraining(training: NewTraining): Promise<{id: string | null; error: string | null}> {
  if (!supabase) return {id: null, error: DEMO};
  const {data, error} = await supabase.rpc('create_training', {p: training as Json});
  return {id: data?.id ?? null, error: error && text(error, 'İlan açılamadı.')};
}

async function change(
  name: 'join_training' | 'leave_training' | 'cancel_training',
  id: string,
  sentence: string,
): Outcome {
  if (!supabase) return {error: DEMO};
  const {error} = await supabase.rpc(name, {p_id: id});
  return {error: error && text(error, sentence)};
}
export const joinTraining = (id: string) => change('join_training', id, 'Katılınamadı.');
export const leaveTraining = (id: string) => change('leave_training', id, 'Ayrılınamadı.');
export const cancelTraining = (id: string) => change('cancel_training', id, 'İptal edilemedi.');
