import {useEffect, useRef, useState} from 'react';
import {useBlocks} from '@/account/BlocksProvider';
import {listenTo} from '@/backend/liveChannel';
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
  const line = useRef<ReturnType<typeof listenTo>>(undefined);
  const lastSent = useRef(0);

  useEffect(() => {
    if (!isLive || !myId || !otherId) return;
    let timer: ReturnType<typeof setTimeout>;
    const name = `typing-${[myId, otherId].sort().join('-')}`;
    line.current = listenTo<Signal>(
      name,
      {config: {private: true, broadcast: {self: false}}},
      (channel, hear) => {
        channel.on('broadcast', {event: 'typing'}, ({payload}: {payload: Signal}) => hear(payload));
      },
      {
        hear({userId, stopped}) {
          if (userId !== otherId) return;
          clearTimeout(timer);
          setOtherTyping(!stopped);
          if (!stopped) timer = setTimeout(() => setOtherTyping(false), SHOWN_MS);
        },
      },
    );
    return () => {
      clearTimeout(timer);
      setOtherTyping(false);
      lastSent.current = 0;
      line.current?.leave();
      line.current = undefined;
    };
  }, [isLive, myId, otherId]);

  const tell = (signal: Omit<Signal, 'userId'> = {}) =>
    line.current?.send({type: 'broadcast', event: 'typing', payload: {userId: myId, ...signal}});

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
