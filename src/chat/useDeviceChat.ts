import {useEffect, useState} from 'react';
import {readItem, writeItem} from '@/kit/storage';
import type {ShownMessage} from './shownMessage';

interface Entry {
  id: string;
  text: string;
  sentAt: string;
  editedAt?: string;
}

const itemOf = (otherId: string) => `pelto-chat-${otherId}`;

/** The chat of someone who is not signed in: their own messages, on this device only. Null keeps it idle. */
export function useDeviceChat(otherId: string | null) {
  // With whom the entries are, so that they never land in another chat
  const [chat, setChat] = useState<{otherId: string; entries: Entry[]} | null>(null);
  useEffect(() => {
    if (!otherId) return;
    let left = false;
    readItem(itemOf(otherId)).then(stored => {
      if (!left) setChat({otherId, entries: entriesOf(stored)});
    });
    return () => {
      left = true;
    };
  }, [otherId]);

  const known = chat?.otherId === otherId ? chat : null;
  function change(entries: Entry[]) {
    if (!known) return;
    setChat({...known, entries});
    writeItem(itemOf(known.otherId), JSON.stringify(entries));
  }
  const now = () => new Date().toISOString();
  return {
    ready: known !== null,
    messages: (known?.entries ?? []).map(shownEntry),
    add: (text: string) => known && change([...known.entries, {id: String(Date.now()), text, sentAt: now()}]),
    edit: (id: string, text: string) =>
      known && change(known.entries.map(entry => (entry.id === id ? {...entry, text, editedAt: now()} : entry))),
  };
}

export type DeviceChat = ReturnType<typeof useDeviceChat>;

const shownEntry = ({id, text, sentAt, editedAt}: Entry): ShownMessage => ({
  id,
  text,
  sentAt,
  mine: true,
  read: false,
  local: true,
  edited: Boolean(editedAt),
});

function entriesOf(stored: string | null): Entry[] {
  try {
    const entries = JSON.parse(stored ?? '[]');
    return Array.isArray(entries) ? entries.filter(entry => typeof entry?.text === 'string') : [];
  } catch {
    return [];
  }
}
