import {profileKey} from '@/account/profile';
import {within} from '@/account/within';
import type {Outcome} from '@/backend/Outcome';
import {queryClient} from '@/backend/queryClient';
import {serverNow} from '@/backend/serverTime';
import {type BoardTicket, isDemo} from '@/board/rows/BoardTicket';
import {ask} from '@/kit/ask';
import {showAlert} from '@/kit/showAlert';
import {DAY_MS} from '@/matches/leagueSeason';
import {type MatchOperations, matchOperations} from '@/matches/matchOperations';
import {submitTournamentResult} from '@/tournaments/tournamentOperations';
import type {WinnerCode} from '@/tournaments/tournamentRecords';

/** Does it, says how it went, and answers whether it succeeded. What it says may depend on the backend's answer. */
async function runAction<Data>(
  me: string | null,
  {postId}: BoardTicket,
  action: (operations: MatchOperations) => Outcome<Data>,
  done: string | ((answer?: Data | null) => string),
): Promise<boolean> {
  if (!me || isDemo(postId)) {
    showAlert('Maç', 'Bunun için giriş yap.');
    return false;
  }
  const {error, data} = await action(matchOperations(me));
  showAlert('Maç', error ?? (typeof done === 'string' ? done : done(data)));
  if (!error) queryClient.refetchQueries({queryKey: profileKey(me)}); // it may have moved points
  return !error;
}

export function submitScore(me: string | null, card: BoardTicket, winner: WinnerCode, score: string) {
  if (card.tournament) {
    return runAction(
      me,
      card,
      () => submitTournamentResult(card.postId.slice('t-'.length), winner, score),
      'Skor kaydedildi, turnuva tablosu ve puanlar işlendi. Rakibin 24 saat içinde itiraz edebilir.',
    );
  }
  return runAction(
    me,
    card,
    operations => operations.submitResult(card.postId, winner, score),
    awaited =>
      awaited
        ? `Skor kaydedildi. Önce şu oyuncuların onayı bekleniyor: ${awaited}. Onaylanınca puanlar işlenir.`
        : 'Skor kaydedildi, puanlar işlendi. Oyuncular 3 gün içinde itiraz edebilir.',
  );
}

export const markNotPlayed = (me: string | null, card: BoardTicket, reason: string) =>
  runAction(
    me,
    card,
    operations => operations.markNotPlayed(card.postId, reason),
    'Maç "oynanmadı" olarak işaretlendi, puana sayılmayacak.',
  );

export const reportNoShow = (me: string | null, card: BoardTicket, absentIds: string[]) =>
  runAction(
    me,
    card,
    operations => operations.reportNoShow(card.postId, absentIds),
    'Bildirildi. Hükmen galibiyet işlendi (puansız); gelmeyene −20 puan ve 1 ihtar.',
  );

export const objectNoShow = (me: string | null, card: BoardTicket, reason: string) =>
  runAction(
    me,
    card,
    operations => operations.objectNoShow(card.postId, reason),
    'İtirazın alındı. Ceza geri alındı; yönetici inceleyip karar verecek.',
  );

export const objectResult = (me: string | null, card: BoardTicket, reason: string) =>
  runAction(
    me,
    card,
    operations => operations.objectResult(card.resultId ?? '', reason),
    'İtirazın alındı. Puanlar geri alındı, maç yönetici incelemesinde.',
  );

/** `onSure` runs before the listing goes. */
export function askToDeleteListing(me: string | null, {postId, stage}: BoardTicket, onSure?: () => void) {
  async function remove() {
    onSure?.();
    const {error} = await matchOperations(me).cancelPost(postId);
    if (error) showAlert('İlan', error);
  }
  ask(
    'İlanı sil',
    stage === 'open'
      ? 'İlan kaldırılacak ve katılmak isteyenler artık göremeyecek. Emin misin?'
      : 'Maç iptal edilecek ve oyunculara bildirim gidecek. Emin misin?',
    'Sil',
    remove,
  );
}

/** The match of which the backend has yet to answer what leaving costs, or whether it went through. */
let underway: string | null = null;

/**
 * Leaving is free until a day before the match, and then for whoever did not agree to it as it is. While nobody knows, the
 * question names the price; it comes only if the match is still in front by then.
 */
export async function askToLeaveMatch(me: string | null, card: BoardTicket, isInFront: () => boolean) {
  if (underway === card.postId) return;
  underway = card.postId;
  const late =
    card.matchAt - serverNow() < DAY_MS &&
    (await within(800, matchOperations(me).leavingCosts(card.postId)))?.data !== false;
  underway = null;
  if (!isInFront()) return;
  async function leave() {
    underway = card.postId;
    const left = runAction(
      me,
      card,
      operations => operations.leave(card.postId),
      punished => (punished ? 'Maçtan ayrıldın. −10 puan ve 1 ihtar uygulandı.' : 'Maçtan ayrıldın.'),
    );
    await within(10_000, left);
    underway = null;
  }
  ask(
    'Maçtan ayrıl',
    late
      ? 'Maça 24 saatten az kaldı: ayrılırsan −10 puan ve 1 ihtar alırsın (90 günde 3 ihtarda 7 gün askı). Emin misin?'
      : 'Kadrodan çıkarsın; ilan yeniden açılır ve diğer oyunculara bildirim gider. Ceza yok.',
    'Ayrıl',
    leave,
  );
}
