import {MESSAGE_EDIT_MINUTES} from '@/social/inboxRules';
import {momentText} from './chatTimes';

/** A message of a direct chat, wherever it is kept. */
export interface ShownMessage {
  id: string;
  text: string;
  sentAt: string;
  mine: boolean;
  read: boolean;
  /** Kept on this device alone. */
  local: boolean;
  edited: boolean;
}

/** The line under the text: the time, and what became of the message. */
export function footOf({sentAt, mine, read, local, edited}: Omit<ShownMessage, 'id' | 'text'>, now: number): string {
  const state = local ? ' · cihazda' : !mine ? '' : read ? ' · görüldü ✓✓' : ' · ✓ iletildi';
  return `${momentText(sentAt, now)}${edited ? ' · düzenlendi' : ''}${state}`;
}

export const canEdit = ({mine, sentAt}: ShownMessage, moment: number) =>
  mine && moment - Date.parse(sentAt) < MESSAGE_EDIT_MINUTES * 60_000;

export const EDIT_WINDOW = `Mesajlar sadece ilk ${MESSAGE_EDIT_MINUTES} dakika içinde düzenlenebilir.`;
