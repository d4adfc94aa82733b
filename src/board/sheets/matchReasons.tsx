import {useMemberId} from '@/account/useMemberId';
import {markNotPlayed, objectNoShow, objectResult, reportNoShow} from '@/board/matchActions';
import {type BoardTicket, opponentsOf} from '@/board/rows/BoardTicket';
import {NOT_PLAYED_REASONS} from '@/board/rows/listingTicket';
import {ReasonSheet} from './ReasonSheet';

interface Props {
  card: BoardTicket;
  onClose: () => void;
}

const texts = (...reasons: string[]) => reasons.map(label => ({label, value: label}));

const NO_SHOW_OBJECTION_REASONS = texts('Maça geldim', 'Maç iptal edilmişti', 'Saat ya da kort değişmişti', 'Diğer');
const RESULT_OBJECTION_REASONS = texts('Skor yanlış', 'Kazanan yanlış', 'Maç oynanmadı', 'Diğer');

export function NotPlayedSheet({card, onClose}: Props) {
  const me = useMemberId();
  return (
    <ReasonSheet
      title="Maç oynanmadı"
      body="Sebebini seç. Maç puana sayılmaz, diğer oyunculara bildirim gider."
      reasons={texts(...NOT_PLAYED_REASONS)}
      confirm="Oynanmadı olarak işaretle"
      onPick={reason => markNotPlayed(me, card, reason)}
      onClose={onClose}
    />
  );
}

export function NoShowSheet({card, onClose}: Props) {
  const me = useMemberId();
  return (
    <ReasonSheet
      danger
      title="Rakip gelmedi"
      body="Gelmeyeni seç. Takımın puansız hükmen galibiyet alır; gelmeyene −20 puan ve 1 ihtar verilir. Gelmeyen 3 gün içinde itiraz edebilir, yönetici karar verir. Yanlış bildirim ceza gerektirir."
      reasons={absentChoices(card)}
      confirm="Gelmedi olarak bildir"
      onPick={ids => reportNoShow(me, card, ids)}
      onClose={onClose}
    />
  );
}

/** Each choice carries the members themselves: two of them may have the same name. */
export function absentChoices(card: Pick<BoardTicket, 'teamA' | 'teamB'>): {label: string; value: string[]}[] {
  const opponents = opponentsOf(card).map(({person}) => person);
  const names = opponents.map(({name}) => name);
  const choices = opponents.map(({id, name}, place) => ({
    label: names.indexOf(name) === names.lastIndexOf(name) ? name : `${name} (${place + 1})`,
    value: [id],
  }));
  const all = {label: 'Rakiplerin ikisi de gelmedi', value: opponents.map(({id}) => id)};
  return opponents.length > 1 ? [...choices, all] : choices;
}

export function ObjectNoShowSheet({card, onClose}: Props) {
  const me = useMemberId();
  return (
    <ReasonSheet
      title="Gelmedi bildirimine itiraz"
      body="İtiraz edince −20 puan ve ihtar hemen geri alınır; yönetici iki tarafı dinleyip karar verir."
      reasons={NO_SHOW_OBJECTION_REASONS}
      confirm="İtiraz et"
      onPick={reason => objectNoShow(me, card, reason)}
      onClose={onClose}
    />
  );
}

export function ObjectResultSheet({card, onClose}: Props) {
  const me = useMemberId();
  return (
    <ReasonSheet
      danger
      title="Skora itiraz et"
      body="İtiraz edince herkesin bu maçtan aldığı puan geri alınır ve maç yönetici incelemesine düşer."
      reasons={RESULT_OBJECTION_REASONS}
      confirm="İtiraz et"
      onPick={reason => objectResult(me, card, reason)}
      onClose={onClose}
    />
  );
}
