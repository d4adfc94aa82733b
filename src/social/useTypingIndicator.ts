import type {RealtimeChannel} from '@supabase/supabase-js';
import {useEffect, useRef, useState} from 'react';
import {useBlocks} from '@/account/BlocksProvider';
import {openChannel} from '@/backend/liveChannel';
import {useMessages} from './MessagesProvider';

const SHOWN_MS = 3500;
const PAUSE_MS = 2000;

interface Signal {
  userId: string;
  stopped?: true;
}

/** Whether the other member of a chat is typing, and the way to tell them that this one is. */
export function useTypingIndicator(partnerId?: string | null) {
  const {isLive, myId} = useMessages();
  const {isHidden} = useBlocks();
  const otherId = partnerId && !isHidden(partnerId) ? partnerId : null; // a block silences typing too
  const [otherTyping, setOtherTyping] = useState(false);
  const channel = useRef<RealtimeChannel | null>(null);
  const lastSent = useRef(0);

  useEffect(() => {
    if (!isLive || !myId || !otherId) return;
    let timer: ReturnType<typeof setTimeout>;
    const name = `typing-${[myId, otherId].sort().join('-')}`;
    const close = openChannel(name, {config: {private: true, broadcast: {self: false}}}, joined => {
      channel.current = joined;
      joined.on('broadcast', {event: 'typing'}, ({payload}: {payload: Signal}) => {
        if (payload.userId !== otherId) return;
        clearTimeout(timer);
        setOtherTyping(!payload.stopped);
        if (!payload.stopped) timer = setTimeout(() => setOtherTyping(false), SHOWN_MS);
      });
      joined.subscribe();
    });
    return () => {
      clearTimeout(timer);
      setOtherTyping(false);
      channel.current = null;
      lastSent.current = 0;
      close();
    };
  }, [isLive, myId, otherId]);

  function tell(signal: Omit<Signal, 'userId'> = {}) {
    if (channel.current?.state !== 'joined') return;
    const payload = {userId: myId, ...signal};
    channel.current.send({type: 'broadcast', event: 'typing', payload});
  }
  function stopTyping() {
    lastSent.current = 0;
    tell({stopped: true});
  }
  function notifyTyping(text: string) {
    if (!text.trim()) return stopTyping();
    const now = Date.now();
    if (now - lastSent.current < PAUSE_MS) return;
    lastSent.current = now;
    tell();
  }
  return {otherTyping, notifyTyping, stopTyping};
}
