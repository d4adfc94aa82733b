import {grouped} from '@/kit/grouped';
import type {EntryStatus, Tournament, TournamentFormat, TournamentMatch} from './tournamentRecords';

export const FORMAT_LABEL: Record<TournamentFormat, string> = {
  knockout: 'Eleme',
  groups: 'Grup + eleme',
  league: 'Sadece grup',
};

export const ENTRY_LABEL: Record<EntryStatus, string> = {
  pending_payment: 'Ödeme bekleniyor',
  confirmed: 'Kesin kayıt',
  waitlist: 'Yedek liste',
  withdrawn: 'Çekildi',
};

export const feeText = ({fee}: Pick<Tournament, 'fee'>): string => (fee > 0 ? `${grouped(fee)} TL` : 'Ücretsiz');

const ROUNDS = ['Final', 'Yarı final', 'Çeyrek final', 'Son 16', 'Son 32'];

/** What a round of the tree is called, by how many follow it. */
export const roundName = (round: number, rounds: number): string => ROUNDS[rounds - round] ?? `${round}. tur`;

/** What became of a match, or what it waits for. */
export function statusLabel({
  status,
  entry_a,
  entry_b,
}: Pick<TournamentMatch, 'status' | 'entry_a' | 'entry_b'>): string {
  if (status === 'pending') return entry_a && entry_b ? 'Oynanacak' : 'Rakip bekleniyor';
  return STATUS_LABEL[status];
}

const STATUS_LABEL: Record<Exclude<TournamentMatch['status'], 'pending'>, string> = {
  played: 'Oynandı',
  walkover: 'Hükmen',
  bye: 'Bay',
  disputed: 'İtirazlı · yönetici kararı bekleniyor',
  void: 'Geçersiz',
};

/** Whether a match should have been played by now. */
export const isOverdue = ({status, deadline}: Pick<TournamentMatch, 'status' | 'deadline'>, now: number): boolean =>
  status === 'pending' && deadline !== null && Date.parse(deadline) < now;

/** A difference of sets or games, with its sign. */
export const withSign = (difference: number): string => (difference > 0 ? `+${difference}` : String(difference));
