import {profileKey} from '@/account/profile';
import {supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {type BackendError, refusal} from '@/backend/refusal';
import {serverNow} from '@/backend/serverTime';
import {type BoardTicket, isDemo} from '@/board/rows/BoardTicket';
import {ask} from '@/kit/ask';
import {showAlert} from '@/kit/showAlert';
import {DAY_MS} from '@/matches/leagueSeason';
import {reloadBoard} from './useBoard';

type Backend = NonNullable<typeof supabase>;
type Answer<Data> = PromiseLike<{data: Data; error: BackendError | null}>;

/**
 * Sends what a member does with a match, says how it went and loads everything again that it may have changed. Answers
 * whether it succeeded. What it says may depend on the backend's answer.
 */
async function runAction<Data>(
  me: string | null,
  {postId}: BoardTicket,
  write: (backend: Backend) => Answer<Data>,
  done: string | ((answer: Data) => string),
): Promise<boolean> {
  if (!supabase || !me || isDemo(postId)) {
    showAlert('Maç', 'Bunun için giriş yap.');
    return false;
  }
  const {data, error} = await write(supabase);
  if (error) {
    showAlert('Maç', refusal(error, 'İşlem tamamlanamadı.'));
    return false;
  }
  showAlert('Maç', typeof done === 'string' ? done : done(data));
  reloadBoard(me);
  queryClient.refetchQueries({queryKey: profileKey(me)});
  return true;
}

export type WinnerCode = 'A' | 'B' | 'D';

export function submitScore(me: string | null, card: BoardTicket, winner: WinnerCode, score: string) {
  const result = {p_winner: winner, p_score: score};
  if (card.tournament) {
    return runAction(
      me,
      card,
      backend => backend.rpc('submit_tournament_result', {p_match: card.postId.slice('t-'.length), ...result}),
      'Skor kaydedildi, turnuva tablosu ve puanlar işlendi. Rakibin 24 saat içinde itiraz edebilir.',
    );
  }
  return runAction(
    me,
    card,
    backend => backend.rpc('submit_match_result', {p_post: card.postId, ...result}),
    awaited =>
      awaited
        ? `Skor kaydedildi. Kadro ya da saat sonradan değiştiği için önce onay bekleniyor: ${awaited}. Onaylanınca puanlar işlenir.`
        : 'Skor kaydedildi, puanlar işlendi. Oyuncular 3 gün içinde itiraz edebilir.',
  );
}

export const markNotPlayed = (me: string | null, card: BoardTicket, reason: string) =>
  runAction(
    me,
    card,
    backend => backend.rpc('mark_match_not_played', {p_post: card.postId, reason}),
    'Maç "oynanmadı" olarak işaretlendi, puana sayılmayacak.',
  );

export const reportNoShow = (me: string | null, card: BoardTicket, absentIds: string[]) =>
  runAction(
    me,
    card,
    backend => backend.rpc('report_no_show', {p_post: card.postId, p_absent: absentIds}),
    'Bildirildi. Hükmen galibiyet işlendi (puansız); gelmeyene −20 puan ve 1 ihtar.',
  );

export const objectNoShow = (me: string | null, card: BoardTicket, reason: string) =>
  runAction(
    me,
    card,
    backend => backend.rpc('object_no_show', {p_post: card.postId, p_reason: reason}),
    'İtirazın alındı. Ceza geri alındı; yönetici inceleyip karar verecek.',
  );

export const objectResult = (me: string | null, card: BoardTicket, reason: string) =>
  runAction(
    me,
    card,
    backend => backend.rpc('object_match_result', {result_id: card.resultId ?? '', reason}),
    'İtirazın alındı. Puanlar geri alındı, maç yönetici incelemesinde.',
  );

/** Leaving is free until a day before the match. */
export function askToLeaveMatch(me: string | null, card: BoardTicket) {
  const late = card.matchAt - serverNow() < DAY_MS;
  const leave = () =>
    runAction(
      me,
      card,
      backend => backend.rpc('leave_confirmed_match', {p_post: card.postId}),
      punished => (punished ? 'Maçtan ayrıldın. −10 puan ve 1 ihtar uygulandı.' : 'Maçtan ayrıldın.'),
    );
  ask(
    'Maçtan ayrıl',
    late
      ? 'Maça 24 saatten az kaldı: ayrılırsan −10 puan ve 1 ihtar alırsın (90 günde 3 ihtarda 7 gün askı). Emin misin?'
      : 'Kadrodan çıkarsın; ilan yeniden açılır ve diğer oyunculara bildirim gider. Ceza yok.',
    'Ayrıl',
    leave,
  );
}
