import {useRef, useState} from 'react';
import {newSendKey} from '@/backend/repeated';
import {cutText} from './cutText';
import {showAlert} from './showAlert';
import {useLeftBehind} from './useLeftBehind';

export interface DraftOptions {
  /** Which chat it is for, and whose. */
  name: string;
  /** The most characters that one message may have. */
  longest: number;
  /** What stands in the field at first. */
  first?: string;
  /**
   * Resolves to null when the message has arrived, else to a sentence for the member. An answer can get lost on its way: a
   * message that is sent again has the same key, by which the backend knows it.
   */
  send(body: string, key: string): Promise<string | null>;
  /** Shows the sentence; an alert does if nothing is given. */
  onFailure?(sentence: string): void;
}

const alertFailure = (sentence: string) => showAlert('Gönderilemedi', sentence);

const NOTHING = {body: '', key: ''};

/**
 * What a member writes to others. It goes out once and leaves room at once for what is typed next; if it fails, it is back in
 * the field.
 */
export function useDraft({name, longest, first = '', send, onFailure = alertFailure}: DraftOptions) {
  const {found, isOpen, leave} = useLeftBehind<{typed: string; failed: typeof NOTHING}>(name);
  const [text, setText] = useState(found?.typed ?? first);
  const [sending, setSending] = useState(false);
  const underway = useRef(false); // a second press may come before the button is drawn again
  const failed = useRef(found?.failed ?? NOTHING);

  function change(next: string) {
    if (!next) failed.current = NOTHING; // given up: the same words later are a new message
    setText(next);
  }

  /** Sends what was typed, or a ready text, which leaves the field alone. */
  async function submit(ready?: string) {
    const body = cutText((ready ?? text).trim(), longest);
    if (!body || underway.current) return;
    const typed = ready === undefined ? text : '';
    const key = failed.current.body === body ? failed.current.key : newSendKey();
    underway.current = true;
    setSending(true);
    if (typed) setText(typed.trim().slice(body.length)); // what is too long for one message is left for the next

    const failure = await send(body, key);
    underway.current = false;
    failed.current = failure === null ? NOTHING : {body, key};
    setSending(false);
    if (failure === null) return;
    if (typed && isOpen()) setText(now => (now ? `${body}\n${now}` : typed));
    else if (typed) leave({typed, failed: failed.current});
    (isOpen() ? onFailure : alertFailure)(failure);
  }
  return {text, change, sending, submit};
}
