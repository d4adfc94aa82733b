import {supabase} from '@/backend/client';
import type {Outcome} from '@/backend/Outcome';
import {queryClient} from '@/backend/queryClient';
import {NO_BACKEND} from '@/backend/refusal';

/** How well, in which format and when a member plays. */
export interface PlayStyle {
  level: PlayLevel | null;
  play_format: PlayFormat | null;
  play_times: PlayTime[];
}

export const LEVELS = [
  {value: 'baslangic', label: 'Yeni başlıyorum', detail: 'Topu karşıya atabiliyorum, oyunu öğreniyorum.'},
  {value: 'orta', label: 'Orta', detail: 'Ralli yapabiliyorum, düzenli maç oynuyorum.'},
  {value: 'ileri', label: 'İleri', detail: 'Sert ve isabetli vuruşlar, maç taktiği.'},
  {value: 'turnuva', label: 'Turnuva oyuncusu', detail: 'Lisanslıyım ya da turnuvalarda oynuyorum.'},
] as const;
export type PlayLevel = (typeof LEVELS)[number]['value'];

export const FORMATS = [
  {value: 'tekler', label: 'Tekler'},
  {value: 'ciftler', label: 'Çiftler'},
  {value: 'ikisi', label: 'İkisi de'},
] as const;
export type PlayFormat = (typeof FORMATS)[number]['value'];

export const TIMES = [
  {value: 'hafta_ici_sabah', label: 'Hafta içi sabah', detail: 'İşten / okuldan önce'},
  {value: 'hafta_ici_aksam', label: 'Hafta içi akşam', detail: 'Akşam saatleri'},
  {value: 'hafta_sonu', label: 'Hafta sonu', detail: 'Cumartesi – Pazar'},
] as const;
export type PlayTime = (typeof TIMES)[number]['value'];

const labelIn = (table: readonly {value: string; label: string}[], value?: string | null) =>
  table.find(entry => entry.value === value)?.label ?? null;

export const levelLabel = (value?: string | null) => labelIn(LEVELS, value);
export const formatLabel = (value?: string | null) => labelIn(FORMATS, value);

/** "Hafta içi sabah, Hafta sonu", in the table's order; null for none. */
export function timesLabel(values?: readonly string[] | null): string | null {
  if (!values?.length) return null;
  return TIMES.flatMap(({value, label}) => (values.includes(value) ? label : [])).join(', ');
}

export const isEmptyStyle = ({level, play_format, play_times}: PlayStyle) =>
  !level && !play_format && !play_times?.length;

/** Null when nothing could be read, which says nothing about the member. */
export async function fetchPlayStyle(userId: string): Promise<PlayStyle | null> {
  const answer = await supabase
    ?.from('profiles')
    .select('level, play_format, play_times')
    .eq('id', userId)
    .maybeSingle();
  return answer?.data ?? null;
}

export async function savePlayStyle(userId: string, patch: Partial<PlayStyle>): Outcome {
  if (!supabase) return {error: NO_BACKEND};
  const {error} = await supabase.from('profiles').update(patch).eq('id', userId);
  if (!error) notifyPlayStyleChanged();
  return {error: error && 'Kaydedilemedi. Lütfen tekrar dene.'};
}

/** Everything that shows a play style looks again, the players' list with its filters too. */
export function notifyPlayStyleChanged(): void {
  for (const shown of ['play-style', 'players']) queryClient.invalidateQueries({queryKey: [shown]});
}
