import {grouped} from '@/kit/grouped';
import type {EntryStatus, Tournament, TournamentFormat} from './tournamentRecords';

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
