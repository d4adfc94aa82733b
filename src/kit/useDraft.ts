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

/**
 * What a member writes to others. It goes out once and leaves room at once for what is typed next; if it fails, it is back in
 * the field.
 */
export function useDraft({name, longest, first = '', send, onFailure = alertFailure}: DraftOptions) {
  const {found, isOpen, leave} = useLeftBehind<{typed: string; failed: Map<string, string>}>(name);
  const [text, setText] = useState(found?.typed ?? first);
  const [sending, setSending] = useState(false);
  const underway = useRef(false); // a second press may come before the button is drawn again
  const failed = useRef(found?.failed ?? new Map<string, string>()); // the keys of messages, by their text

  function change(next: string) {
    if (!next) failed.current.clear(); // given up: the same words later are a new message
    setText(next);
  }

  /** What failed may have arrived: the same text has the same key again. */
  async function deliver(body: string) {
    const key = failed.current.get(body) ?? newSendKey();
    const failure = await send(body, key);
    if (failure === null) failed.current.delete(body);
    else failed.current.set(body, key);
    return failure;
  }

  /** Sends what was typed, or a ready text, which leaves the field alone. */
  async function submit(ready?: string) {
    const whole = (ready ?? text).trim();
    if (!whole || underway.current) return;
    const typed = ready === undefined ? text : '';
    const again = [...failed.current.keys()].find(body => whole.startsWith(`${body}\n`));
    const rest = whole.slice(again?.length).trim();
    const body = cutText(rest, longest);
    const unsent = again ? [again, body] : [body]; // what was typed after a failed message is one of its own
    underway.current = true;
    setSending(true);
    if (typed) setText(rest.slice(body.length)); // what is too long for one message is left for the next

    let failure: string | null = null;
    while (unsent[0] && failure === null) {
      failure = await deliver(unsent[0]);
      if (failure === null) unsent.shift();
    }
    underway.current = false;
    setSending(false);
    if (failure === null) {
      if (typed) failed.current.clear(); // what failed may have been changed since
      return;
    }
    const left = again ? unsent.join('\n') : typed;
    if (typed && isOpen()) setText(now => (now ? [...unsent, now].join('\n') : left));
    else if (typed) leave({typed: left, failed: failed.current});
    (isOpen() ? onFailure : alertFailure)(failure);
  }
  return {text, change, sending, submit};
}
